// The texts of one screen in the player's language, in three sections:
//
//   {"message": {KEY: TEXT, …}, "format": {…}, "button": {…}}
//
// A text that the table lacks is empty and leaves an error in the log. In a table file "\\n" stands for a line break.
#pragma once

#include "engine/text/format.h"
#include "session/json/json.h"

class TextTable {
public:
  TextTable() = default;
  TextTable(std::string name, JSON table) : name_(std::move(name)), table_(std::move(table)) {}

  std::string message(std::string_view key) const { return text("message", key); }
  std::string button(std::string_view key) const { return text("button", key); }
  bool hasMessage(std::string_view key) const { return table_["message"][key].exist(); }
  bool hasFormat(std::string_view key) const { return table_["format"][key].exist(); }
  // Fills the places {0}, {1:N0} … of a format.
  template <class... Values> std::string format(std::string_view key, const Values&... values) const {
    return formatText(text("format", key), values...);
  }
  // A text outside the sections: the table "System" has none.
  std::string operator[](std::string_view key) const { return checked(table_[key], key); }

private:
  std::string text(std::string_view section, std::string_view key) const { return checked(table_[section][key], key); }
  std::string checked(const JSON::Value& found, std::string_view key) const;

  std::string name_;
  JSON table_ = nullptr;
};

// Reads a document that may have been broken into lines anywhere, even inside its texts.
JSON parseDocument(std::string text);

// Puts a line break wherever a text from a table has "\n" as two characters.
std::string withLineBreaks(std::string text);
