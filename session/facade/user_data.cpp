/*
 * Fills and reads the parts of a profile that arrive packed into one text, the bound phone and the
 * flags.
 */
#include "session/facade/user_data.h"

void USERDATA::InitBindPhone(const std::string& tel) {
  const std::size_t cut = tel.find('_');
  if (cut == tel.npos) return;
  bind_code = tel.substr(0, cut);
  // Without a second '_' the length is huge and `substr` takes the rest: "86_555" gives "555".
  bind_phone = tel.substr(cut + 1, tel.find('_', cut + 1) - cut - 1);
}

void USERDATA::InitFlag(std::size_t index, char value) {
  if (index >= flags.size()) flags.resize(index + 1, '0');
  flags[index] = value;
}

int USERDATA::sales() const {
  const char tier = flag(salesTier);
  if (sales_int < 0) sales_int = tier >= '0' && tier <= '9' ? tier - '0' : 0;
  return sales_int;
}
