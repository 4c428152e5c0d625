// Texts of a server's reply that are shown or kept.
#pragma once

#include "session/json/json.h"

// Like `str`, but null counts as missing, where that gives "null".
inline const std::string& textOf(const JSON::Value& value) {
  static const std::string nothing;
  return value.exist() ? value.str() : nothing;
}
