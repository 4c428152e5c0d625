// Writes the text form of documents: compact, and readable by any other reader.
#include <algorithm>

#include "session/json/json.h"

class JSONWriter {
public:
  // The length of a document's text when nothing needs an escape. Knowing it saves most of the time for large ones.
  static std::size_t length(const JSON& document) {
    std::size_t sum = 2;
    for (const auto& [name, value] : document) sum += name.size() + 4 + length(value);
    return sum;
  }

  static std::size_t length(const JSON::Value& value) {
    return value.json() ? length(value.json()) : value.str().size() + 2;
  }

  explicit JSONWriter(std::size_t length) { text_.reserve(length); }

  void write(const JSON& document) {
    const bool isArray = document.isArray();
    text_ += isArray ? '[' : '{';
    bool first = true;
    for (const auto& [name, value] : document) {
      if (std::holds_alternative<JSON::Value::Missing>(value.content_)) continue;
      if (!first) text_ += ',';
      first = false;
      if (!isArray) {
        writeText(name);
        text_ += ':';
      }
      write(value);
    }
    text_ += isArray ? ']' : '}';
  }

  void write(const JSON::Value& value) {
    if (const auto* text = std::get_if<std::string>(&value.content_)) writeText(*text);
    else if (const auto* bare = std::get_if<JSON::Value::Bare>(&value.content_)) text_ += bare->text;
    else if (value.json()) write(value.json());
    else text_ += "null";
  }

  std::string take() { return std::move(text_); }

private:
  void writeText(std::string_view text) {
    text_ += '"';
    const char* at = text.data();
    const char* const end = at + text.size();
    while (true) {
      const char* const special = findSpecial(at, end);
      text_.append(at, special);
      if (special == end) break;
      writeEscape(*special);
      at = special + 1;
    }
    text_ += '"';
  }

  static bool isSpecial(char c) { return c == '"' || c == '\\' || static_cast<unsigned char>(c) < ' '; }

  // The next character that needs an escape, or the end. Long texts hardly hold any, so it first looks at many at once:
  // the compiler makes a few instructions of a loop that always runs to its end.
  static const char* findSpecial(const char* at, const char* end) {
    constexpr int block = 16;
    const auto isPlain = [](const char* from) {
      unsigned char found = 0;
      for (int i = 0; i < block; ++i) found |= static_cast<unsigned char>(isSpecial(from[i]));
      return found == 0;
    };
    while (end - at >= block && isPlain(at)) at += block;
    return std::find_if(at, end, isSpecial);
  }

  void writeEscape(char c) {
    static constexpr std::string_view signs = "\"\\\b\f\n\r\t", names = "\"\\bfnrt";
    text_ += '\\';
    if (const auto known = signs.find(c); known != signs.npos) {
      text_ += names[known];
      return;
    }
    text_ += "u00";
    text_ += "01"[c >> 4];
    text_ += "0123456789abcdef"[c & 15];
  }

  std::string text_;
};

std::string JSON::ToString() const {
  if (!body_) return "null";
  JSONWriter writer(JSONWriter::length(*this));
  writer.write(*this);
  return writer.take();
}

std::string JSON::Value::ToString() const {
  JSONWriter writer(JSONWriter::length(*this));
  writer.write(*this);
  return writer.take();
}
