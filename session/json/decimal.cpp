/*
 * Calculates with decimal numbers as a whole number of digits and a count of decimals, so 19.99 is
 * 1999 with 2. Results with a new scale pass through the private constructor, which brings them
 * into one normal form. Comparison and rounding rely on that form.
 */
#include "session/json/decimal.h"

#include <algorithm>
#include <cctype>
#include <cstdlib>

namespace {

// Two such numbers multiplied stay below 10^36, which `Wide` can hold.
constexpr std::int64_t largest = 999'999'999'999'999'999;
constexpr int mostDecimals = 18;
constexpr long farthestExponent = 100;

}  // namespace

// Normal form: no negative count of decimals, at most 18 of them, and no zeros at their end. So
// 1.50 becomes 15 with 1, and the defaulted == can compare field by field. What is still too large
// is clamped.
Decimal::Decimal(Wide digits, int decimals) {
  const auto isTooLong = [&] { return digits > largest || digits < -largest; };
  for (; decimals < 0 && !isTooLong(); ++decimals) digits *= 10;
  for (; decimals > 0 && (decimals > mostDecimals || isTooLong() || digits % 10 == 0); --decimals) digits /= 10;
  digits_ = static_cast<std::int64_t>(std::clamp<Wide>(digits, -largest, largest));
  decimals_ = std::max(decimals, 0);
}

Decimal::Decimal(const JSON::Value& number) {
  const char* sign = number.str().c_str();
  const bool isNegative = *sign == '-';
  if (isNegative) ++sign;
  Wide digits = 0;
  int decimals = 0;
  for (bool behindPoint = false; std::isdigit(static_cast<unsigned char>(*sign)) || *sign == '.'; ++sign) {
    if (*sign == '.') {
      behindPoint = true;
    } else if (digits <= largest) {
      digits = digits * 10 + (*sign - '0');
      if (behindPoint) ++decimals;
    } else if (!behindPoint) {
      // Digits past the capacity are dropped, but before the point each still counts as a factor
      // of ten.
      --decimals;
    }
  }
  if (*sign == 'e' || *sign == 'E') {
    // "1.5e3" is 15 with 1 - 3 = -2 decimals, hence 1500. The clamp keeps the constructor's loops
    // short.
    decimals -= static_cast<int>(std::clamp(std::strtol(sign + 1, nullptr, 10), -farthestExponent, farthestExponent));
  }
  *this = Decimal(isNegative ? -digits : digits, decimals);
}

Decimal::Wide Decimal::tenTo(int power) { return power == 0 ? 1 : 10 * tenTo(power - 1); }

Decimal operator*(const Decimal& one, const Decimal& other) {
  return {Decimal::Wide(one.digits_) * other.digits_, one.decimals_ + other.decimals_};
}

std::strong_ordering operator<=>(const Decimal& one, const Decimal& other) {
  return one.digits_ * Decimal::tenTo(other.decimals_) <=> other.digits_ * Decimal::tenTo(one.decimals_);
}

std::int64_t Decimal::floor() const {
  const auto cut = static_cast<std::int64_t>(digits_ / tenTo(decimals_));
  // Division cuts towards zero, so -1.5 gives -1 and needs one less. Decimals above 0 mean a real
  // fraction, as zeros at the end are gone.
  return digits_ < 0 && decimals_ > 0 ? cut - 1 : cut;
}

std::int64_t Decimal::timesIn(std::int64_t whole) const {
  if (digits_ <= 0 || whole <= 0) return 0;
  // Scaled first to stay exact: 2.5 fits into 10 as 10 * 10 / 25 = 4 times.
  return static_cast<std::int64_t>(std::min<Wide>(whole * tenTo(decimals_) / digits_, largest));
}

double Decimal::toDouble() const { return static_cast<double>(digits_) / static_cast<double>(tenTo(decimals_)); }

std::string Decimal::text() const {
  std::string digits = std::to_string(digits_ < 0 ? -digits_ : digits_);
  const auto behindPoint = static_cast<std::size_t>(decimals_);
  // Zeros in front leave a digit before the point: 5 with 2 decimals becomes "005", then "0.05".
  if (digits.size() <= behindPoint) digits.insert(0, behindPoint + 1 - digits.size(), '0');
  if (behindPoint > 0) digits.insert(digits.size() - behindPoint, ".");
  return digits_ < 0 ? "-" + digits : digits;
}

// Parsing makes it a number with exactly these characters; a Value made from the text would be a
// string.
JSON::Value Decimal::json() const { return JSON::Parse("[" + text() + "]")[0]; }
