// Numbers, dates and texts with places to fill, written the same way on every device: always "," between groups of
// three digits and "." before the decimals.
//
// Money comes as double, and some games keep their wins in float. Only the digits that such a value really holds are
// written: it is first rounded to 15 significant digits (float: 7), then to its decimals, halves away from zero. So
// 1.005 with two decimals is 1.01, as a player expects, and a value that rounds to zero has no minus sign. Whole
// numbers are exact.
#pragma once

#include <array>
#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>
#include <span>
#include <string>
#include <string_view>
#include <variant>

// A number of any kind, or a text, which no format changes.
class Formatted {
public:
  template <std::integral Whole> Formatted(Whole value) : value_(static_cast<std::int64_t>(value)) {}
  Formatted(float value) : value_(value) {}
  Formatted(double value) : value_(value) {}
  template <std::convertible_to<std::string_view> Text> Formatted(const Text& text) : value_(std::string_view(text)) {}

  // Formats are
  //   "N2"      groups of three and that many decimals: 1,234.50
  //   "F2"      the same without groups: 1234.50
  //   "000"     at least that many digits: 007
  //   "0.0##"   decimals: as many as there are zeros, and up to the number of signs where they are needed
  // Any other, and none, gives the shortest text of the exact value.
  std::string text(std::string_view format = "") const;

private:
  std::variant<std::string_view, std::int64_t, float, double> value_;
};

inline std::string formatNumber(Formatted number, std::string_view format = "") { return number.text(format); }

// Fills the places {0}, {1:N0}, {2:000} of a text. A place without a value stays as it stands.
std::string fillText(std::string_view text, std::span<const Formatted> values);
template <class... Values>
std::string formatText(std::string_view text, const Values&... values) {
  return fillText(text, std::array<Formatted, sizeof...(values)>{Formatted(values)...});
}

// Writes a moment by a pattern such as "yyyy/MM/dd HH:mm:ss"; "hh" is the hour of a 12-hour clock. The moment counts in
// seconds since 1970; for local time add the offset first.
std::string formatTime(double seconds, std::string_view pattern);

// Rounds to 0 to 15 decimals with halves to the even neighbour, as the servers do with ratios of money.
double roundHalfToEven(double value, int decimals = 0);

// Cuts off the decimals. A value out of range gives the nearest whole number of the type, where a plain cast would be
// undefined.
template <std::integral Whole>
Whole toWhole(double value) {
  using Limits = std::numeric_limits<Whole>;
  const double above = std::ldexp(1.0, Limits::digits);  // the first value that no longer fits
  if (std::isnan(value)) return 0;
  if (value >= above) return Limits::max();
  if (value <= static_cast<double>(Limits::min())) return Limits::min();
  return static_cast<Whole>(value);
}
