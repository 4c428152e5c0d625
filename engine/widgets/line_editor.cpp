/*
 * Edits one line of UTF-8 text by letters instead of bytes. `starts_` holds the byte offset of
 * each letter and the end of the text; `cursor_` and `other_` are indices into it. Each change of
 * the text goes through `insert`, which cleans, filters and shortens what comes in and then finds
 * the letters again: `setText` replaces a selection of everything, `erase` puts nothing in place
 * of one.
 */
#include "engine/widgets/line_editor.h"

#include "engine/base/log.h"

#include <unicode/brkiter.h>

#include <utility>

#include "engine/text/signs.h"

namespace {

using MakeBreaks = icu::BreakIterator* (*)(const icu::Locale&, UErrorCode&);

// The places in a text where a letter or word begins, and its end.
std::vector<std::size_t> breaks(std::string_view text, MakeBreaks make) {
  UErrorCode error = U_ZERO_ERROR;
  const std::unique_ptr<icu::BreakIterator> iterator(make(icu::Locale::getRoot(), error));
  // Opened as UTF-8 so that the places come out as byte offsets, which `text_` can be cut at.
  const std::unique_ptr<UText, UText* (*)(UText*)> source(
      utext_openUTF8(nullptr, text.data(), static_cast<std::int64_t>(text.size()), &error), utext_close);
  if (iterator) iterator->setText(source.get(), error);
  if (U_FAILURE(error)) {
    logError("a text can't be edited: ", u_errorName(error));
    // The whole text then counts as a single letter.
    return {0, text.size()};
  }
  std::vector<std::size_t> places;
  for (int at = iterator->first(); at != icu::BreakIterator::DONE; at = iterator->next()) {
    places.push_back(static_cast<std::size_t>(at));
  }
  return places;
}

std::vector<std::size_t> letters(std::string_view text) {
  return breaks(text, icu::BreakIterator::createCharacterInstance);
}
std::vector<std::size_t> words(std::string_view text) { return breaks(text, icu::BreakIterator::createWordInstance); }

// Valid UTF-8 on one line.
std::string cleaned(std::string_view text) {
  icu::UnicodeString line;
  const auto plain = icu::UnicodeString::fromUTF8({text.data(), static_cast<int>(text.size())});
  for (int at = 0; at < plain.length(); at = plain.moveIndex32(at, 1)) {
    const UChar32 sign = plain.char32At(at);
    const int type = u_charType(sign);
    // A carriage return is a control sign and is dropped, so "\r\n" leaves one space, not two.
    if (sign == '\n' || sign == '\t' || type == U_LINE_SEPARATOR || type == U_PARAGRAPH_SEPARATOR) line.append(' ');
    else if (type != U_CONTROL_CHAR) line.append(sign);
  }
  std::string result;
  return line.toUTF8String(result);
}

}  // namespace

std::string_view LineEditor::part(int from, int to) const {
  // Both places must lie within 0 and `length()`, in order. The view holds until the text next
  // changes.
  const auto start = starts_[static_cast<std::size_t>(from)], end = starts_[static_cast<std::size_t>(to)];
  return std::string_view(text_).substr(start, end - start);
}

void LineEditor::setText(std::string_view text) {
  // Lifts the limit for this one insertion; `digitsOnly` still applies.
  const int kept = std::exchange(limit, 0);
  selectAll();
  insert(text);
  limit = kept;
}

void LineEditor::moveTo(int place, bool selecting) {
  cursor_ = std::clamp(place, 0, length());
  // Both ends in one place mean that nothing is selected.
  if (!selecting) other_ = cursor_;
}

int LineEditor::next(int direction, bool wholeWord) const {
  if (!wholeWord) return std::clamp(cursor_ + direction, 0, length());
  const auto at = starts_[static_cast<std::size_t>(cursor_)];
  const auto isWord = [&](std::size_t start) { return start < text_.size() && text_[start] != ' '; };
  std::size_t found = direction < 0 ? 0 : text_.size();
  for (const std::size_t start : words(text_)) {
    // Goes on to the last match, the nearest word before the cursor: from the end of "one two" it
    // passes 0 and stops at 4.
    if (direction < 0 && start < at && isWord(start)) found = start;
    if (direction > 0 && start > at && (start == text_.size() || isWord(start))) {
      found = start;
      break;
    }
  }
  return static_cast<int>(std::lower_bound(starts_.begin(), starts_.end(), found) - starts_.begin());
}

void LineEditor::move(int direction, bool wholeWord, bool selecting) {
  // An arrow key first leaves the selection at its edge: with 2 to 5 selected, left goes to 2 and
  // right to 5.
  const bool leavesSelection = !selecting && !wholeWord && cursor_ != other_;
  if (leavesSelection) moveTo(direction < 0 ? selectionStart() : selectionEnd());
  else moveTo(next(direction, wholeWord), selecting);
}

void LineEditor::selectAll() {
  other_ = 0;
  cursor_ = length();
}

void LineEditor::insert(std::string_view text) {
  std::string line = cleaned(text);
  if (digitsOnly) std::erase_if(line, [](char sign) { return sign < '0' || sign > '9'; });
  std::size_t size = line.size();
  if (limit > 0) {
    // The selection makes way, so its signs count as free: a limit of 10 with 9 signs, 2 of them
    // selected, leaves 3.
    const int room = limit - signsIn(text_) + signsIn(selection());
    const auto places = letters(line);
    const auto fits = [&](std::size_t end) { return signsIn(std::string_view(line).substr(0, end)) <= room; };
    // Cuts only between letters, so none loses its accent. The first place is 0, so nothing goes
    // in where not even one letter fits.
    size = *std::prev(std::partition_point(places.begin() + 1, places.end(), fits));
  }
  const auto start = starts_[static_cast<std::size_t>(selectionStart())];
  text_.replace(start, selection().size(), line, 0, size);
  // Found again for the whole text, because an inserted accent can join the letter before it.
  starts_ = letters(text_);
  const auto end = std::lower_bound(starts_.begin(), starts_.end(), start + size);
  moveTo(static_cast<int>(end - starts_.begin()));
}

void LineEditor::erase(int direction, bool wholeWord) {
  // Without a selection, selects what is to go. At the end of the text in that direction this
  // stays empty and nothing is erased.
  if (cursor_ == other_) moveTo(next(direction, wholeWord), true);
  insert("");
}
