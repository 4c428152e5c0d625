// The samples of this folder give their times in seconds from some moment of the service's clock.
#pragma once

#include <cstdint>

#include "session/json/json.h"

namespace practice {

// Makes a real time of that member, in each record of the list. 0 stays what it is: none.
inline void countFrom(double moment, const JSON::Value& list, const char* member) {
  for (const auto& [name, one] : list) {
    if (one[member].l() != 0) one[member] = static_cast<std::int64_t>(moment) + one[member].l();
  }
}

}  // namespace practice
