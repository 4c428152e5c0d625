// Compares a document with what an independent reader makes of the same text.
#pragma once

#include <nlohmann/json.hpp>

#include "session/json/json.h"

// Goes down both trees together, led by the type that the other reader found. A null there matches
// a value that doesn't exist here.
inline bool same(const JSON::Value& value, const nlohmann::json& expected) {
  switch (expected.type()) {
    case nlohmann::json::value_t::null: return !value.exist();
    case nlohmann::json::value_t::boolean: return value.str() == (expected.get<bool>() ? "true" : "false");
    case nlohmann::json::value_t::string: return value.str() == expected.get_ref<const std::string&>();
    case nlohmann::json::value_t::number_integer: return value.l() == expected.get<std::int64_t>();
    // The other reader keeps non-negative whole numbers as unsigned, so 7 comes here and -7 goes
    // above. As doubles, neighbours beyond 2^53 can count as equal.
    case nlohmann::json::value_t::number_unsigned:
    case nlohmann::json::value_t::number_float: return value.d() == expected.get<double>();
    case nlohmann::json::value_t::array:
      if (!value.isArray() || value.count() != static_cast<int>(expected.size())) return false;
      for (int i = 0; i < value.count(); ++i) {
        if (!same(value[i], expected[i])) return false;
      }
      return true;
    case nlohmann::json::value_t::object: {
      // Of members with the same name the other reader keeps one alone.
      if (!value.isObject() || value.count() < static_cast<int>(expected.size())) return false;
      nlohmann::json rest = expected;
      // Runs from the end because the other reader keeps the last of equal names. For
      // {"a":1,"a":2} the 2 is matched and erased from rest, and the 1 then finds no partner and
      // is passed over.
      for (int i = value.count() - 1; i >= 0; --i) {
        const auto& [name, member] = value.begin()[i];
        const auto found = rest.find(name);
        if (found == rest.end()) continue;
        if (!same(member, *found)) return false;
        rest.erase(found);
      }
      // Whatever is left was expected but not found.
      return rest.empty();
    }
    default: return false;
  }
}
