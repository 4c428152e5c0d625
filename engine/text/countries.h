// The countries of the world.
#pragma once

#include <string>
#include <vector>

struct Country {
  std::string code;  // two capitals, such as "VN"
  std::string name;
};

// With their names in a language ("vi-vn"), and in its order.
std::vector<Country> countriesIn(const std::string& language);
