/*
 * Finds the longest beginning of a text that a shrinking label still shows at a readable size. The
 * text is cut only between whole UTF-8 characters, and the label itself does the measuring, by
 * being given each candidate.
 */
#include "shell/ui/cut_text.h"

#include <vector>

#include "engine/text/label.h"

namespace {

// Compared with the size that the label reports after shrinking; exactly 18 still passes.
constexpr float readable = 18;

// Where each of its signs ends, in bytes.
std::vector<std::size_t> endsOfSigns(const std::string& text) {
  // In UTF-8 the bytes after the first of a character look like 10xxxxxx. For "aé", which has
  // three bytes, the ends are 1 and 3, so a cut never splits the é.
  const auto continuesSign = [](char byte) { return (static_cast<unsigned char>(byte) & 0xC0) == 0x80; };
  std::vector<std::size_t> ends;
  for (std::size_t at = 1; at <= text.size(); ++at) {
    if (at == text.size() || !continuesSign(text[at])) ends.push_back(at);
  }
  return ends;
}

}  // namespace

void setCutText(Label& label, const std::string& text) {
  const std::vector<std::size_t> ends = endsOfSigns(text);
  const auto fits = [&](const std::string& shown) {
    label.setText(shown);
    return label.shownSize() >= readable;
  };
  if (fits(text)) return;
  const auto cutAt = [&](std::size_t end) { return text.substr(0, end) + "…"; };
  // A binary search, which relies on longer cuts never being shown larger than shorter ones. Some
  // 20 characters take about five trials instead of 20.
  const auto tooLong = std::ranges::partition_point(ends, [&](std::size_t end) { return fits(cutAt(end)); });
  // The last trial may have left another text in the label, so the result is set again. If not
  // even one character fits, the "…" stands alone.
  label.setText(cutAt(tooLong == ends.begin() ? 0 : *std::prev(tooLong)));
}
