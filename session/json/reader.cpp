// Reads the text form of documents.
#include <algorithm>
#include <cstring>

#include "session/json/json.h"

// Descends through the nested values with one cursor, at_, which the reading functions share,
// while depth_ counts the open objects and arrays. It keeps pointers into the text, so the text
// must outlive it. A failure leaves depth_ and at_ where they were, so each document needs a
// reader of its own.
class JSONReader {
public:
  explicit JSONReader(std::string_view text) : at_(text.data()), end_(at_ + text.size()) {}

  JSON document() {
    skipSpace();
    JSON::Value value;
    if (at_ == end_ || (*at_ != '{' && *at_ != '[') || !read(value)) return nullptr;
    return value.json();
  }

private:
  // Each open object or array takes stack frames of its own. The 257th level makes the reading
  // fail before a deeply nested text can use up the stack.
  static constexpr int deepest = 256;

  void skipSpace() {
    while (at_ != end_ && isSpace(*at_)) ++at_;
  }

  // Every reading function starts at the first character of what it reads, ends behind it, and returns whether it
  // was well formed.
  bool read(JSON::Value& value) {
    switch (*at_) {
      case '"': return readText(value.content_.emplace<std::string>());
      case '{': return readObject(value);
      case '[': return readArray(value);
      default: return readBare(value);
    }
  }

  // Takes one sign or text a round: a text becomes the name, a colon brings the value, and a comma
  // or brace stores the pair. A pair without a value is dropped, so {"a":1,} has one member and {}
  // has none.
  bool readObject(JSON::Value& value) {
    if (++depth_ > deepest) return false;
    std::vector<JSON::Pair> pairs;
    JSON::Pair pair;
    for (++at_; skipSpace(), at_ != end_;) {
      const char c = *at_;
      if (c == '"') {
        if (!readText(pair.name)) return false;
        continue;
      }
      // Texts must be read from their quote on, so only the other signs are stepped over.
      ++at_;
      if (c == ':') {
        skipSpace();
        if (at_ == end_ || !read(pair.value)) return false;
      } else if (c == ',' || c == '}') {
        if (!isMissing(pair.value)) pairs.push_back(std::move(pair));
        // The moved pair may still count as having a value, so it is replaced before the next sign
        // is judged.
        pair = {};
        if (c == ',') continue;
        value.content_ = JSON(false, std::move(pairs));
        --depth_;
        return true;
      } else {
        return false;
      }
    }
    return false;
  }

  // A gap before a comma becomes null, but one before the closing bracket is dropped: [1,,2] gives
  // 1, null and 2, while [1,] gives only 1.
  bool readArray(JSON::Value& value) {
    if (++depth_ > deepest) return false;
    std::vector<JSON::Pair> pairs;
    JSON::Pair pair;
    for (++at_; skipSpace(), at_ != end_;) {
      const char c = *at_;
      if (c == ',') {
        if (isMissing(pair.value)) pair.value = nullptr;
        pairs.push_back(std::move(pair));
        pair = {};
        ++at_;
      } else if (c == ']') {
        if (!isMissing(pair.value)) pairs.push_back(std::move(pair));
        value.content_ = JSON(true, std::move(pairs));
        ++at_;
        --depth_;
        return true;
      } else if (c == '}' || !read(pair.value)) {
        // readBare would stop at a } without moving and still succeed, so the loop would never
        // end.
        return false;
      }
    }
    return false;
  }

  // All up to the next separator: a number, true, false or null. Any other word counts as a text.
  bool readBare(JSON::Value& value) {
    const char* start = at_;
    while (at_ != end_ && *at_ != ',' && *at_ != ']' && *at_ != '}') ++at_;
    // A bare word stands inside an object or array, so a text that ends here has lost its closing
    // bracket.
    if (at_ == end_) return false;
    const char* stop = at_;
    while (stop != start && isSpace(stop[-1])) --stop;
    const std::string_view word(start, stop - start);
    // Numbers keep their spelling, so long ones lose no digits here. A word like 01 is not taken
    // for a number and becomes a text.
    if (isNumber(word) || word == "true" || word == "false") value.content_.emplace<JSON::Value::Bare>().text = word;
    else if (word == "null") value.content_.emplace<JSON::Value::Null>();
    else value.content_.emplace<std::string>(word);
    return true;
  }

  bool readText(std::string& text) {
    text.clear();
    const char* quote = at_++;
    while (true) {
      // The quote found last stays good until an escape has moved at_ past it. In "a\"b" the first
      // find gives the escaped quote; once readEscape has taken that, the next find gives the
      // closing one. Texts with many escapes are thus not searched to their end again for each.
      if (quote < at_) quote = find('"', end_);
      if (quote == end_) return false;
      const char* stop = find('\\', quote);
      text.append(at_, stop);
      at_ = stop + 1;
      if (stop == quote) return true;
      if (!readEscape(text)) return false;
    }
  }

  // The next such sign, or the end. Many times quicker in long texts than a look at each character.
  const char* find(char sign, const char* end) const {
    const void* found = std::memchr(at_, sign, end - at_);
    return found ? static_cast<const char*>(found) : end;
  }

  // Behind the backslash. Besides the usual escapes there are \a, \v, \e, \xHH, octal codes and \cX for control
  // characters; a sign other than a letter, a digit or _ stands for itself.
  bool readEscape(std::string& text) {
    if (at_ == end_) return false;
    const char c = *at_++;
    static constexpr std::string_view names = "abtnvfre", meanings = "\a\b\t\n\v\f\r\x1b";
    // Both strings must keep the same order: n is at position 3 of the names, and the line feed at
    // position 3 of the meanings.
    if (const auto known = names.find(c); known != names.npos) {
      text += meanings[known];
      return true;
    }
    char32_t code = 0;
    if (c == 'u') {
      if (!readDigits(code, 16, 4, 4)) return false;
      if (code >= 0xD800 && code < 0xDC00) joinSurrogates(code);
    } else if (c == 'x') {
      if (!readDigits(code, 16, 2, 2)) return false;
    } else if (c >= '0' && c <= '7') {
      // The digit already taken is the first of up to three, so it is read again: \101 gives 65,
      // an A.
      --at_;
      readDigits(code, 8, 1, 3);
    } else if (c == 'c') {
      if (at_ == end_ || !isLetter(*at_)) return false;
      code = *at_++ & 0x1F;
    } else if (isLetter(c) || c == '8' || c == '9' || c == '_') {
      return false;
    } else {
      text += c;
      return true;
    }
    append(text, code);
    return true;
  }

  // Adds digits to what code already holds, so callers start it at 0. It stops at the first
  // character that is no digit of the base, and fails when it has found fewer than `least`.
  bool readDigits(char32_t& code, int base, int least, int most) {
    int count = 0;
    for (; count < most && at_ != end_; ++count, ++at_) {
      const char c = *at_;
      const int digit = isDigit(c) ? c - '0' : isLetter(c) ? (c | 0x20) - 'a' + 10 : base;
      if (digit >= base) break;
      code = code * base + digit;
    }
    return count >= least;
  }

  // Characters beyond U+FFFF are written as two escapes.
  void joinSurrogates(char32_t& code) {
    const char* start = at_;
    char32_t low = 0;
    if (end_ - at_ >= 6 && at_[0] == '\\' && at_[1] == 'u') {
      at_ += 2;
      if (readDigits(low, 16, 4, 4) && low >= 0xDC00 && low < 0xE000) {
        // Each half carries ten bits: D83D and DE00 give 0x10000 + 0xF400 + 0x200 = 0x1F600.
        code = 0x10000 + ((code - 0xD800) << 10) + (low - 0xDC00);
        return;
      }
    }
    // Without a fitting second half, the cursor goes back so that what follows is read by itself,
    // and append replaces the lone half.
    at_ = start;
  }

  static bool isMissing(const JSON::Value& value) {
    return std::holds_alternative<JSON::Value::Missing>(value.content_);
  }
  static bool isSpace(char c) { return c == ' ' || c == '\n' || c == '\r' || c == '\t'; }
  static bool isDigit(char c) { return c >= '0' && c <= '9'; }
  static bool isLetter(char c) { return (c | 0x20) >= 'a' && (c | 0x20) <= 'z'; }

  // Whether every reader takes the word for a number.
  static bool isNumber(std::string_view word) {
    const auto skip = [&word](std::string_view signs) {
      const bool found = !word.empty() && signs.find(word[0]) != signs.npos;
      word.remove_prefix(found);
      return found;
    };
    const auto skipDigits = [&word] {
      const auto count = std::find_if_not(word.begin(), word.end(), isDigit) - word.begin();
      word.remove_prefix(count);
      return count > 0;
    };
    skip("-");
    // A leading zero must stand alone: of 01 the 1 is left over, and the last check fails.
    if (!skip("0") && !skipDigits()) return false;
    if (skip(".") && !skipDigits()) return false;
    if (skip("eE") && (skip("+-"), !skipDigits())) return false;
    return word.empty();
  }

  static void append(std::string& text, char32_t code) {
    if (code >= 0xD800 && code < 0xE000) code = 0xFFFD;  // half a character
    if (code < 0x80) {
      text += static_cast<char>(code);
      return;
    }
    const int more = code < 0x800 ? 1 : code < 0x10000 ? 2 : 3;
    // UTF-8: the first byte tells by its leading ones how many follow, and the cast drops the bits
    // above it. U+20AC has two more, which gives E2, then 82 and AC.
    text += static_cast<char>((0xFF << (7 - more)) | (code >> (6 * more)));
    for (int shift = 6 * (more - 1); shift >= 0; shift -= 6) text += static_cast<char>(0x80 | ((code >> shift) & 0x3F));
  }

  const char* at_;
  const char* const end_;
  int depth_ = 0;
};

JSON JSON::Parse(std::string_view text) { return JSONReader(text).document(); }
