/*
 * Parses XML with pugixml and copies it into a tree of `DataElement` that owns its strings, so the
 * parser's document can go when `readData` returns. The elements of a tree get their line numbers
 * from `Lines` and share one `DataFile`, through which `report` holds back a message that was
 * already logged. After a syntax error, `leftOpen` scans the raw text up to the mistake to name
 * the element at fault. The getters and text parsers answer malformed text with a default or with
 * nothing.
 */
#include "engine/layouts/data.h"

#include "engine/base/log.h"

#include <pugixml.hpp>

#include <charconv>
#include <cmath>

namespace {

// Turns offsets into line numbers; offsets may come in any order.
class Lines {
public:
  explicit Lines(std::string_view text) {
    for (std::size_t i = 0; i < text.size(); ++i) {
      if (text[i] == '\n') ends_.push_back(i);
    }
  }
  int at(std::ptrdiff_t offset) const {
    const auto place = static_cast<std::size_t>(std::max<std::ptrdiff_t>(offset, 0));
    const auto found = std::lower_bound(ends_.begin(), ends_.end(), place);
    return static_cast<int>(found - ends_.begin()) + 1;
  }

private:
  // Offsets of the line breaks, ascending, as the binary search in `at` needs.
  std::vector<std::size_t> ends_;
};

// Bounds the recursion of `copied`, so that nesting in a file can't exhaust the call stack.
constexpr int deepest = 100;

template <class Range> std::size_t count(const Range& range) {
  return static_cast<std::size_t>(std::distance(range.begin(), range.end()));
}

DataElement copied(const pugi::xml_node& node, const std::shared_ptr<DataFile>& file, const Lines& lines,
                   int depth = 1) {
  DataElement element;
  element.name = node.name();
  element.file = file;
  element.line = lines.at(node.offset_debug());
  element.attributes.reserve(count(node.attributes()));
  for (const auto& attribute : node.attributes()) element.attributes.push_back({attribute.name(), attribute.value()});
  element.children.reserve(count(node.children()));
  for (const auto& child : node.children()) {
    if (child.type() != pugi::node_element) continue;
    // The root has depth 1. An element at level 100 keeps its attributes, and the first element
    // inside it ends the loop, so there is one message and no deeper call.
    if (depth == deepest) {
      element.report(joined("\"", element.name, "\" lies ", deepest, " levels deep; what is inside it is left out"));
      break;
    }
    element.children.push_back(copied(child, file, lines, depth + 1));
  }
  return element;
}

struct Tag {
  std::string_view name;
  std::size_t offset = 0;
};

// How far a tag is indented; nothing when it does not begin its line.
std::optional<std::size_t> indent(std::string_view text, std::size_t tag) {
  // At offset 0, `tag - 1` would wrap around. A line break at 0 and a tag at 3 make an indent of
  // 2; a tab counts as one.
  const auto last = tag == 0 ? std::string_view::npos : text.find_last_not_of(" \t", tag - 1);
  if (last != std::string_view::npos && text[last] != '\n') return std::nullopt;
  return tag - (last == std::string_view::npos ? 0 : last + 1);
}

// The element that is still open where the text ends. Where elements of one name are nested, all but the outermost have
// taken the end tag of the one around them: then the indentation tells which of them lacks its own.
std::optional<Tag> leftOpen(std::string_view text) {
  std::vector<Tag> open;
  for (std::size_t at = text.find('<'); at != std::string_view::npos; at = text.find('<', at)) {
    const std::string_view rest = text.substr(at);
    const auto skipTo = [&](std::string_view end) {
      const auto found = text.find(end, at);
      at = found == std::string_view::npos ? text.size() : found + end.size();
      return found != std::string_view::npos;
    };
    if (rest.starts_with("<!--")) skipTo("-->");
    else if (rest.starts_with("<?")) skipTo("?>");
    else if (rest.starts_with("<!")) skipTo(rest.starts_with("<![CDATA[") ? "]]>" : ">");
    else if (rest.starts_with("</")) {
      const auto own = indent(text, at), begun = open.empty() ? std::nullopt : indent(text, open.back().offset);
      // An end tag further left than the innermost open element belongs to one around it. If an
      // inner "item" is indented by 4 and the end tag by 2, the inner one lacks its end, though
      // the names match.
      if (own && begun && *own < *begun) return open.back();
      // An end tag that the text cuts off closes nothing, so its element can still be named.
      if (skipTo(">") && !open.empty()) open.pop_back();
    } else {
      open.push_back({rest.substr(1, rest.find_first_of(" \t\r\n/>", 1) - 1), at});
      char quote = 0;
      for (++at; at < text.size() && (quote || text[at] != '>'); ++at) {
        // `quote` holds the mark that opened an attribute value; until the same mark comes again,
        // a `>` doesn't end the tag.
        if (quote ? text[at] == quote : text[at] == '"' || text[at] == '\'') quote = quote ? 0 : text[at];
      }
      if (at < text.size() && text[at - 1] == '/') open.pop_back();
    }
  }
  return open.empty() ? std::nullopt : std::optional(open.back());
}

void reportSyntax(const pugi::xml_parse_result& result, std::string_view text, const std::string& file,
                  const Lines& lines) {
  std::string mistake = result.description();
  if (const auto open = leftOpen(text.substr(0, static_cast<std::size_t>(result.offset)))) {
    const int line = lines.at(static_cast<std::ptrdiff_t>(open->offset));
    mistake = joined("\"", open->name, "\" of line ", line, " is left open (", mistake, ")");
  }
  logWarning(file, ":", lines.at(result.offset), ": ", mistake);
}

}  // namespace

const std::string* DataElement::attribute(std::string_view wanted) const {
  for (const DataAttribute& one : attributes) {
    if (one.name == wanted) return &one.value;
  }
  return nullptr;
}

std::string DataElement::text(std::string_view wanted, std::string_view otherwise) const {
  const std::string* value = attribute(wanted);
  return value ? *value : std::string(otherwise);
}

double DataElement::number(std::string_view wanted, double otherwise) const {
  const std::string* value = attribute(wanted);
  if (!value) return otherwise;
  const auto parsed = parseNumber(*value);
  if (!parsed) report("\"" + *value + "\" stands where a number belongs");
  return parsed.value_or(otherwise);
}

bool DataElement::flag(std::string_view wanted, bool otherwise) const {
  const std::string* value = attribute(wanted);
  if (!value) return otherwise;
  const auto parsed = parseFlag(*value);
  if (!parsed) report("\"" + *value + "\" stands where \"yes\" or \"no\" belongs");
  return parsed.value_or(otherwise);
}

const DataElement* DataElement::child(std::string_view wanted) const {
  for (const DataElement& one : children) {
    if (one.name == wanted) return &one;
  }
  return nullptr;
}

std::string DataElement::place() const { return joined(file ? file->name : "?", ":", line); }

void DataElement::report(const std::string& mistake) const {
  const std::string message = place() + ": " + mistake;
  // `insert` tells whether the message is new. The set can change in a const method because it
  // belongs to the shared `DataFile`; an element without a file logs each time.
  if (!file || file->reported.insert(message).second) logError(message);
}

std::optional<DataElement> readData(std::string_view text, const std::string& fileName) {
  const Lines lines(text);
  pugi::xml_document document;
  // Naming the encoding keeps pugixml from guessing and converting, so its offsets stay those of
  // `text`.
  const auto result = document.load_buffer(text.data(), text.size(), pugi::parse_default, pugi::encoding_utf8);
  if (!result) reportSyntax(result, text, fileName, lines);
  const pugi::xml_node root = document.document_element();
  if (!root) return std::nullopt;
  return copied(root, std::make_shared<DataFile>(DataFile{fileName, {}}), lines);
}

std::optional<double> parseNumber(std::string_view text) {
  constexpr double largest = 1e30;  // fits every kind of field
  double value = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  // The whole text must be used up, so "3px" and " 3" are refused. `from_chars` also takes "nan"
  // and "inf"; the comparison is negated because it is false for NaN.
  if (error != std::errc() || end != text.data() + text.size() || !(std::abs(value) <= largest)) return std::nullopt;
  return value;
}

std::optional<bool> parseFlag(std::string_view text) {
  if (text == "yes") return true;
  if (text == "no") return false;
  return std::nullopt;
}

std::string_view takeWord(std::string_view& text) {
  constexpr std::string_view spaces = " \t\r\n";
  // With nothing but spaces left the search gives `npos`; `min` turns that into cutting
  // everything, and the empty word ends the callers' loops.
  text.remove_prefix(std::min(text.find_first_not_of(spaces), text.size()));
  const std::string_view word = text.substr(0, text.find_first_of(spaces));
  text.remove_prefix(word.size());
  return word;
}

std::vector<std::string> splitWords(std::string_view text) {
  std::vector<std::string> words;
  for (auto word = takeWord(text); !word.empty(); word = takeWord(text)) words.emplace_back(word);
  return words;
}

// Only the first braces count and both ends are included: "cell_{0..2}" has its brace at 5, the
// dots at 7 and the close at 10, and gives cell_0, cell_1 and cell_2. A malformed pattern comes
// back unchanged as a single name; a falling range such as {3..1} gives none.
std::vector<std::string> expandPattern(const std::string& pattern) {
  const auto open = pattern.find('{'), dots = pattern.find("..", open), close = pattern.find('}', open);
  if (open == pattern.npos || dots == pattern.npos || close == pattern.npos || dots > close) return {pattern};
  const auto from = parseNumber(std::string_view(pattern).substr(open + 1, dots - open - 1));
  const auto to = parseNumber(std::string_view(pattern).substr(dots + 2, close - dots - 2));
  // Keeps the conversion to int in range and the list at no more than 20001 names.
  constexpr int most = 10'000;
  if (!from || !to || std::abs(*from) > most || std::abs(*to) > most) return {pattern};
  std::vector<std::string> names;
  for (int i = static_cast<int>(*from); i <= static_cast<int>(*to); ++i) {
    names.push_back(pattern.substr(0, open) + std::to_string(i) + pattern.substr(close + 1));
  }
  return names;
}
