/*
 * Turns numbers into text by way of decimal digits, so that rounding happens on the digits
 * themselves and not in binary. Whole numbers and reals both become a Decimal; a format string is
 * read into a NumberFormat, and write() brings the two together. Templates and times build on
 * this: fillText() passes what follows the colon on as a format, and formatTime() writes its parts
 * with formats of zeros.
 */
#include "engine/text/format.h"

#include <algorithm>
#include <charconv>
#include <chrono>
#include <optional>

namespace {

constexpr int mostDecimals = 15;
constexpr int allDecimals = 10'000;  // more than any value has

// A number as people write it. The first `whole` digits stand before the point; a negative count means zeros behind it.
struct Decimal {
  bool negative = false;
  std::string digits;
  int whole = 0;

  // Keeps that many digits, counted from the first; halves go away from zero.
  void round(int keep) {
    // With `keep` at 0 the first digit still decides: 0.5 becomes 1. Below 0 the value is less
    // than a tenth of the last place kept, so nothing remains.
    if (keep >= static_cast<int>(digits.size())) return;
    const bool up = keep >= 0 && digits[static_cast<std::size_t>(keep)] >= '5';
    digits.resize(static_cast<std::size_t>(std::max(keep, 0)));
    if (!up) return;
    while (!digits.empty() && digits.back() == '9') digits.pop_back();
    if (!digits.empty()) {
      ++digits.back();
    } else {
      // All digits kept were nines, or none were kept: 9.99 to one digit leaves "1" with two whole
      // digits, which is 10.
      digits += '1';
      ++whole;
    }
  }

  // Places outside the stored digits read as zeros, so zeros at either end need not be stored.
  char digit(int place) const {
    return place >= 0 && place < static_cast<int>(digits.size()) ? digits[static_cast<std::size_t>(place)] : '0';
  }
};

Decimal decimalOf(std::int64_t value) {
  std::string digits = std::to_string(value);
  const bool negative = value < 0;
  // Takes the sign off the text and not off the number, as the lowest 64-bit value has no positive
  // counterpart.
  if (negative) digits.erase(0, 1);
  const int whole = static_cast<int>(digits.size());
  return {negative, std::move(digits), whole};
}

Decimal decimalOf(double value, int significantDigits) {
  // So many digits that the exact value, not an already rounded one, decides which way a half goes.
  char text[64];
  const char* end = std::to_chars(text, std::end(text), std::abs(value), std::chars_format::scientific, 35).ptr;
  const char* power = std::find<const char*>(text, end, 'e') + 1;
  int exponent = 0;
  // std::from_chars accepts a minus but no plus, so the plus of "e+05" is skipped.
  std::from_chars(power + (*power == '+'), end, exponent);

  std::string digits(text, static_cast<std::size_t>(power - 1 - text));
  digits.erase(1, 1);  // the point
  Decimal decimal{std::signbit(value), std::move(digits), exponent + 1};
  // 1.005 is stored as 1.00499999999999989...; rounded to 15 digits it is 1005 with one whole
  // digit, from which two decimals then give 1.01.
  decimal.round(significantDigits);
  return decimal;
}

struct NumberFormat {
  int leastWhole = 1;
  int leastDecimals = 0, mostDecimals = allDecimals;
  bool grouped = false;
};

std::optional<NumberFormat> readCode(std::string_view format) {
  if (format.size() < 2 || std::string_view("NnFf").find(format[0]) == std::string_view::npos) return std::nullopt;
  int decimals = 0;
  const auto [end, error] = std::from_chars(format.data() + 1, format.data() + format.size(), decimals);
  // The number must reach to the end of the format, so "N2x" is no code.
  if (end != format.data() + format.size() || decimals < 0) return std::nullopt;
  // std::from_chars leaves its result untouched when a number is too large, so it would otherwise
  // count as 0 decimals.
  if (error == std::errc::result_out_of_range) decimals = mostDecimals;
  decimals = std::min(decimals, mostDecimals);
  return NumberFormat{1, decimals, decimals, format[0] == 'N' || format[0] == 'n'};
}

// "000" or "0.0##"
std::optional<NumberFormat> readDigits(std::string_view format) {
  const auto point = std::min(format.find('.'), format.size());
  const auto decimals = format.substr(std::min(point + 1, format.size()));
  const auto zeros = std::min(decimals.find_first_not_of('0'), decimals.size());
  const bool sound = point > 0 && format.substr(0, point).find_first_not_of('0') == std::string_view::npos &&
                     decimals.find_first_not_of('#', zeros) == std::string_view::npos;
  if (!sound) return std::nullopt;
  // For "0.0##" this gives at least one whole digit, at least one decimal and at most three.
  return NumberFormat{static_cast<int>(point), static_cast<int>(zeros), static_cast<int>(decimals.size())};
}

NumberFormat readFormat(std::string_view format) {
  if (const auto code = readCode(format)) return *code;
  return readDigits(format).value_or(NumberFormat());
}

std::string write(Decimal number, std::string_view code) {
  const NumberFormat format = readFormat(code);
  number.round(number.whole + format.mostDecimals);
  while (!number.digits.empty() && number.digits.back() == '0') number.digits.pop_back();

  std::string text;
  if (number.negative && !number.digits.empty()) text += '-';
  const int whole = std::max(number.whole, format.leastWhole);
  for (int left = whole; left > 0; --left) {
    text += number.digit(number.whole - left);
    // `left` counts the whole digits still to come, this one included: in 1234 the comma follows
    // the first digit, at 4.
    if (format.grouped && left > 1 && left % 3 == 1) text += ',';
  }
  const int decimals = std::max(format.leastDecimals, static_cast<int>(number.digits.size()) - number.whole);
  if (decimals > 0) text += '.';
  for (int place = 0; place < decimals; ++place) text += number.digit(number.whole + place);
  return text;
}

std::string writeReal(double value, int significantDigits, std::string_view format) {
  if (std::isnan(value)) return "NaN";
  if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";
  return write(decimalOf(value, significantDigits), format);
}

}  // namespace

std::string Formatted::text(std::string_view format) const {
  if (const auto* text = std::get_if<std::string_view>(&value_)) return std::string(*text);
  if (const auto* whole = std::get_if<std::int64_t>(&value_)) return write(decimalOf(*whole), format);
  // A float holds about 7 digits; with 15, 0.1f would show as 0.100000001490116.
  if (const auto* real = std::get_if<float>(&value_)) return writeReal(*real, 7, format);
  return writeReal(std::get<double>(value_), 15, format);
}

std::string fillText(std::string_view text, std::span<const Formatted> values) {
  std::string filled;
  while (!text.empty()) {
    const auto open = std::min(text.find('{'), text.size());
    filled += text.substr(0, open);
    text.remove_prefix(open);
    if (text.empty()) break;

    std::size_t place = 0;
    const auto close = text.find('}');
    // Without a closing brace this is empty, so reading a number fails and the brace is kept as
    // text.
    const auto inside = text.substr(1, close == std::string_view::npos ? 0 : close - 1);
    const auto [end, error] = std::from_chars(inside.data(), inside.data() + inside.size(), place);
    const auto rest = inside.substr(static_cast<std::size_t>(end - inside.data()));
    if (error == std::errc() && place < values.size() && (rest.empty() || rest[0] == ':')) {
      filled += values[place].text(rest.substr(rest.empty() ? 0 : 1));
      text.remove_prefix(close + 1);
    } else {
      // Steps over this one brace only, so that a place right behind it is still found: "{{0}"
      // with 5 gives "{5".
      filled += '{';
      text.remove_prefix(1);
    }
  }
  return filled;
}

std::string formatTime(double seconds, std::string_view pattern) {
  using namespace std::chrono;
  constexpr double earliest = -62'135'596'800, latest = 253'402'300'799;  // years 1 to 9999
  // Rounds down, also before 1970: -0.5 is 23:59:59 of the day before. The limits keep the year
  // within the four digits of "yyyy".
  const sys_seconds moment(std::chrono::seconds(toWhole<std::int64_t>(std::clamp(std::floor(seconds), earliest, latest))));
  const year_month_day date(floor<days>(moment));
  const hh_mm_ss time(moment - floor<days>(moment));
  const auto hour = static_cast<int>(time.hours().count());

  struct Part {
    std::string_view sign;
    int value;
  };
  // Signs are told apart by case: "MM" is the month, "mm" the minute. For "hh", hour 0 gives 11 %
  // 12 + 1 = 12 and hour 13 gives 24 % 12 + 1 = 1.
  const Part parts[] = {{"yyyy", static_cast<int>(date.year())},
                        {"MM", static_cast<int>(static_cast<unsigned>(date.month()))},
                        {"dd", static_cast<int>(static_cast<unsigned>(date.day()))},
                        {"HH", hour},
                        {"hh", (hour + 11) % 12 + 1},
                        {"mm", static_cast<int>(time.minutes().count())},
                        {"ss", static_cast<int>(time.seconds().count())}};
  std::string text;
  while (!pattern.empty()) {
    const auto part = std::find_if(std::begin(parts), std::end(parts),
                                   [&](const Part& one) { return pattern.starts_with(one.sign); });
    if (part == std::end(parts)) {
      text += pattern[0];
      pattern.remove_prefix(1);
    } else {
      // As many zeros as the sign has letters: month 3 under "MM" is written with "00", as 03.
      text += formatNumber(part->value, std::string_view("0000").substr(0, part->sign.size()));
      pattern.remove_prefix(part->sign.size());
    }
  }
  return text;
}

double roundHalfToEven(double value, int decimals) {
  // From 2^53, about 9e15, doubles are whole numbers; scaling would only add errors.
  if (std::abs(value) >= 1e16) return value;  // has no decimals
  const double scale = std::pow(10, std::clamp(decimals, 0, mostDecimals));
  // std::nearbyint goes to the even neighbour in the default rounding mode: 0.125 with two
  // decimals is 12.5, then 12, then 0.12.
  return std::nearbyint(value * scale) / scale;
}
