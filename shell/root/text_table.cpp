/*
 * Looks up texts with a log entry for missing ones, and prepares raw table files and their line
 * breaks.
 */
#include "shell/root/text_table.h"

#include "engine/base/log.h"

std::string TextTable::checked(const JSON::Value& found, std::string_view key) const {
  if (!found.exist()) logError("the language table \"", name_, "\" has no text \"", key, "\"");
  return found.exist() ? found.str() : "";
}

JSON parseDocument(std::string text) {
  // JSON allows no raw line breaks or tabs inside strings. The two-character "\n" survives this.
  std::erase_if(text, [](char c) { return c == '\n' || c == '\r' || c == '\t'; });
  return JSON::Parse(text);
}

std::string withLineBreaks(std::string text) {
  for (auto at = text.find("\\n"); at != text.npos; at = text.find("\\n", at + 1)) text.replace(at, 2, "\n");
  return text;
}
