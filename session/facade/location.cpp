/*
 * Splits the id at underscores: 1000_2_17 gives three parts, an empty one none.
 */
#include "session/facade/location.h"

#include <sstream>

Location Location::read(const JSON& record) {
  Location location{record["locate"].i(), {}};
  std::stringstream id(record["id"].str());
  for (std::string part; std::getline(id, part, '_');) location.parts.push_back(part);
  return location;
}
