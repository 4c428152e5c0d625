// Lists of keys as data write them: "0:0.8  0.3:1.05  0.4:1" is 0.8 at the time 0, 1.05 at 0.3 and 1 at 0.4.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct KeyText {
  double time;
  std::string value;
};

// Nothing when the text is malformed, empty or goes back in time.
std::optional<std::vector<KeyText>> parseKeys(std::string_view text);
