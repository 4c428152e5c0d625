// A price, a rate or a fee, exactly as the server wrote it. In `double`, 19.99 at the rate 100 would be 1998 gold.
//
//   (Decimal(product["price"]) * rate).floor()
//
// It holds 18 digits; further decimals are cut off. What is no number is 0.
#pragma once

#include <compare>
#include <cstdint>
#include <string>

#include "session/json/json.h"

class Decimal {
public:
  Decimal() = default;
  template <std::integral Whole> Decimal(Whole whole) : digits_(whole) {}
  explicit Decimal(const JSON::Value& number);

  friend Decimal operator*(const Decimal& one, const Decimal& other);
  friend std::strong_ordering operator<=>(const Decimal& one, const Decimal& other);
  friend bool operator==(const Decimal&, const Decimal&) = default;

  std::int64_t floor() const;
  std::int64_t ceil() const { return floor() + (decimals_ > 0); }
  std::int64_t timesIn(std::int64_t whole) const;  // how often it fits into that; 0 unless both are above 0
  int decimals() const { return decimals_; }  // without zeros at the end
  double toDouble() const;                    // for showing it
  std::string text() const;                   // "9.99", "100"
  JSON::Value json() const;                   // a number of that text

private:
  __extension__ using Wide = __int128;
  Decimal(Wide digits, int decimals);
  static Wide tenTo(int power);

  std::int64_t digits_ = 0;
  int decimals_ = 0;
};
