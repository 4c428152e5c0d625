/*
 * Keeps one table of named colours for the whole program and turns text into colours. parseColour
 * reads digits after a "#" and looks all other text up in the table, which loadTheme empties and
 * fills anew.
 */
#include "engine/layouts/theme.h"

#include <charconv>
#include <map>

namespace {

std::map<std::string, Colour, std::less<>>& colours() {
  static std::map<std::string, Colour, std::less<>> known;
  return known;
}

std::optional<Colour> parseHex(std::string_view digits) {
  std::string full(digits);
  // "f0a" becomes "ff00aa" and then, opaque, "ff00aaff".
  if (full.size() == 3) full = {full[0], full[0], full[1], full[1], full[2], full[2]};
  if (full.size() == 6) full += "ff";
  unsigned value = 0;
  const auto [end, error] = std::from_chars(full.data(), full.data() + full.size(), value, 16);
  // Reading stops at the first character that is no digit, so the end is checked too: "12g45678"
  // would otherwise pass as 12.
  if (full.size() != 8 || error != std::errc() || end != full.data() + full.size()) return std::nullopt;
  const auto part = [&](int shift) { return static_cast<float>((value >> shift) & 0xff) / 255; };
  return Colour{part(24), part(16), part(8), part(0)};
}

}  // namespace

std::optional<Colour> parseColour(std::string_view text) {
  if (text.starts_with('#')) return parseHex(text.substr(1));
  const auto found = colours().find(text);
  if (found == colours().end()) return std::nullopt;
  return found->second;
}

void loadTheme(const DataElement& theme) {
  colours().clear();
  for (const DataElement& element : theme.children) {
    if (element.name != "colour") {
      element.report("\"" + element.name + "\" stands where \"colour\" belongs");
      continue;
    }
    const std::string value = element.text("value");
    // The table fills while it is read: a colour may name one that stands above it, but not one
    // below.
    if (const auto colour = parseColour(value)) colours()[element.text("name")] = *colour;
    else element.report("\"" + value + "\" stands where a colour belongs");
  }
}
