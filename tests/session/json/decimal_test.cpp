/*
 * Checks that decimal numbers are multiplied, rounded down and compared by value, without the
 * errors of binary fractions.
 */
#include "session/json/decimal.h"

#include <gtest/gtest.h>

namespace {

// The brackets are needed because JSON::Parse accepts no bare number.
Decimal read(const std::string& number) { return Decimal(JSON::Parse("[" + number + "]")[0]); }

TEST(Decimal, MultipliesExactly) {
  // floor goes down for negative numbers too, so -4.5 gives -5. Numbers too large for the type
  // stop at eighteen nines, and null counts as 0.
  const struct {
    const char *one, *other, *product;
    std::int64_t floor;
  } cases[] = {
      {"19.99", "100", "1999", 1999},
      {"0.05", "1001", "50.05", 50},
      {"16777217", "1.0", "16777217", 16777217},
      {"2.5e-3", "1E2", "0.25", 0},
      {"-1.5", "\"3\"", "-4.5", -5},
      {"0.0000434782608695652", "23000", "0.999999999999995", 0},  // its 19th decimal is cut
      {"1e400", "1e400", "999999999999999999", 999999999999999999},
      {"null", "7", "0", 0},
  };
  for (const auto& [one, other, product, floor] : cases) {
    EXPECT_EQ((read(one) * read(other)).json().str(), product);
    EXPECT_EQ((read(one) * read(other)).floor(), floor) << product;
  }
}

TEST(Decimal, ComparesValuesNotTheirSpelling) {
  EXPECT_EQ(read("10.50"), read("1.05e1"));
  EXPECT_LT(read("9.99"), 10);
  EXPECT_GT(read("0.1"), read("0.09999"));
}

}  // namespace
