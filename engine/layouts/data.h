// Data files as the engine reads them: a tree of elements that know where they stand.
//
// Layouts, clips, picture recipes, sound recipes and the theme are XML and all go through `readData`. A mistake never
// stops the client: it gives one message with file and line, and the rest of the file counts.
#pragma once

#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

struct DataAttribute {
  std::string name, value;
};

// The file that an element comes from. It remembers its messages, so that a mistake which is met a thousand times over
// is told once.
struct DataFile {
  std::string name;
  std::set<std::string> reported;
};

class DataElement {
public:
  std::string name;
  std::vector<DataAttribute> attributes;  // in the order of the file
  std::vector<DataElement> children;
  std::shared_ptr<DataFile> file;
  int line = 0;

  const std::string* attribute(std::string_view name) const;
  std::string text(std::string_view name, std::string_view otherwise = "") const;
  double number(std::string_view name, double otherwise = 0) const;  // reports a text that is no number
  bool flag(std::string_view name, bool otherwise = false) const;    // yes or no
  const DataElement* child(std::string_view name) const;

  std::string place() const;                        // "file:line"
  void report(const std::string& mistake) const;    // logs "file:line: mistake" as an error
};

// Reads a document and gives its outermost element. After a syntax error this holds what was read before it, and the
// message names the element left open. Nothing comes back from a text without any element. What is nested more than 100
// levels deep is left out.
std::optional<DataElement> readData(std::string_view text, const std::string& fileName);

// ---- texts that stand for values; nothing when the text is malformed
std::optional<double> parseNumber(std::string_view text);
std::optional<bool> parseFlag(std::string_view text);                 // "yes" or "no"
std::string_view takeWord(std::string_view& text);                    // cuts off the first word; empty at the end
std::vector<std::string> splitWords(std::string_view text);           // at spaces
std::vector<std::string> expandPattern(const std::string& pattern);   // "cell_{0..48}" gives 49 names
