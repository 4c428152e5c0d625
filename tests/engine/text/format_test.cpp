/*
 * Pins down how numbers, texts and times become strings, mostly as tables of input and expected
 * output. Numbers go through formatNumber() alone or through the placeholders of formatText(),
 * which take the same patterns. The two rounding helpers at the end follow rules of their own, so
 * their results must not be expected from the formatter.
 */
#include "engine/text/format.h"

#include <gtest/gtest.h>

#include <cstdint>
#include <limits>

namespace {

TEST(Format, NumbersAreWrittenAsPlayersReadThem) {
  struct Case {
    Formatted value;
    const char *format, *text;
  };
  for (const auto& [value, format, text] : {
           // Halves go away from zero and are judged by the decimal digits, not the binary value:
           // 1.005 is stored slightly below itself and still gives 1.01. A float counts with seven
           // digits, so 12345678.0f becomes 12,345,680. A result of zero loses its minus sign, and
           // an unknown pattern such as "money" acts like an empty one.
           Case{1234567.891, "N0", "1,234,568"},
           Case{1234567.891, "N2", "1,234,567.89"},
           Case{1234567.891, "F2", "1234567.89"},
           Case{1234567.891, "", "1234567.891"},
           Case{5, "N2", "5.00"},
           Case{999.5, "N0", "1,000"},
           Case{-1234.5, "N0", "-1,235"},
           Case{-0.4, "N0", "0"},
           Case{0.5, "N0", "1"},
           Case{0.04, "N1", "0.0"},
           Case{0.125, "N2", "0.13"},
           Case{1.005, "N2", "1.01"},
           Case{0.1 + 0.2, "", "0.3"},
           Case{12345678.0f, "N0", "12,345,680"},
           Case{1234566.5f, "N0", "1,234,567"},
           Case{0.1f, "", "0.1"},
           Case{12345678, "N0", "12,345,678"},
           Case{std::numeric_limits<std::int64_t>::min(), "N0", "-9,223,372,036,854,775,808"},
           Case{1e21, "F0", "1000000000000000000000"},
           Case{0.00001, "", "0.00001"},
           Case{0.0, "", "0"},
           Case{7, "000", "007"},
           Case{1234, "00", "1234"},
           Case{12.5, "0.####", "12.5"},
           Case{12.34567, "0.####", "12.3457"},
           Case{12, "0.####", "12"},
           Case{2.5, "0.00#", "2.50"},
           Case{0.1, "N99", "0.100000000000000"},
           Case{1234.5, "money", "1234.5"},
           Case{"text", "N0", "text"},
       }) {
    EXPECT_EQ(formatNumber(value, format), text) << format;
  }
}

TEST(Format, TextsAreFilled) {
  EXPECT_EQ(formatText("Room {0}: {1:N0} of {0:000}", 7, 1234.5), "Room 7: 1,235 of 007");
  // Text that was filled in is not searched for placeholders again.
  EXPECT_EQ(formatText("{1}{0}", std::string("a"), "{0}"), "{0}a");
  // A placeholder without a matching argument, without a number or without its closing brace stays
  // as it is written.
  EXPECT_EQ(formatText("{0} {1} {x} {0", 1), "1 {1} {x} {0");
}

TEST(Format, MomentsFollowThePattern) {
  const double moment = 1'709'211'909;  // a leap day
  EXPECT_EQ(formatTime(moment, "yyyy/MM/dd HH:mm:ss"), "2024/02/29 13:05:09");
  EXPECT_EQ(formatTime(moment, "MM-dd hh:mm:ss"), "02-29 01:05:09");
  // Times before 1970 round down, so half a second before it belongs to 23:59:59 of the day
  // before.
  EXPECT_EQ(formatTime(-0.5, "yyyyMMdd HH:mm:ss"), "19691231 23:59:59");
  // Times too large for the calendar stop at the year 9999.
  EXPECT_EQ(formatTime(1e300, "yyyy"), "9999");
}

TEST(Format, HalvesOfRatiosGoToTheEvenNeighbour) {
  EXPECT_EQ(roundHalfToEven(1.5), 2);
  EXPECT_EQ(roundHalfToEven(2.5), 2);
  // 0.125 is exact in binary and thus a true half: here it goes to 0.12, while formatNumber()
  // writes 0.13.
  EXPECT_EQ(roundHalfToEven(0.125, 2), 0.12);
}

TEST(Format, WholeNumbersSaturate) {
  // The fraction is cut off towards zero. Values out of range end at the nearest limit, and NaN
  // becomes 0.
  EXPECT_EQ(toWhole<int>(-2.9), -2);
  EXPECT_EQ(toWhole<int>(3e9), std::numeric_limits<int>::max());
  EXPECT_EQ(toWhole<std::int64_t>(1e30), std::numeric_limits<std::int64_t>::max());
  EXPECT_EQ(toWhole<std::int64_t>(-1e30), std::numeric_limits<std::int64_t>::min());
  EXPECT_EQ(toWhole<unsigned>(-1), 0u);
  EXPECT_EQ(toWhole<int>(std::nan("")), 0);
}

}  // namespace
