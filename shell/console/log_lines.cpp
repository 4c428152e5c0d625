/*
 * Breaks log lines into rows and shows them with a few labels that are used again while scrolling.
 * clear() fits the row template to the view's width, from which add() takes the width for
 * breaking. add() and dropBefore() change rows_, then follow() adjusts the height and the offset;
 * anchorStep() puts the rows in view on labels.
 */
#include "shell/console/log_lines.h"

#include "engine/engine.h"
#include "engine/layouts/layout.h"

namespace {

constexpr float margin = 14;
constexpr std::size_t longest = 4'000;  // bytes of a line that are shown; a file gets all of it

// Cuts only before the start of a UTF-8 character: if one of three bytes begins at byte 3,999, the
// end moves from 4,000 back to 3,999.
std::string_view beginningOf(const std::string& text) {
  std::size_t end = std::min(text.size(), longest);
  while (end > 0 && end < text.size() && (text[end] & 0xc0) == 0x80) --end;  // between two characters
  return std::string_view(text).substr(0, end);
}

}  // namespace

void LogLines::describe(ClassTable<LogLines>& table) {
  table.field("row_lab", &LogLines::row_lab_).field("warning", &LogLines::warning_).field("error", &LogLines::error_);
}

void LogLines::clear() {
  rows_.clear();
  for (const Ref<Label>& label : std::exchange(labels_, {})) label->node().destroy();
  width_ = view().node().size().x;
  row_lab_->node().setSize({width_ - 2 * margin, rowHeight()});
  follow(0);
}

void LogLines::add(std::size_t number, const std::string& text, LogConsole::Kind type, bool atFront) {
  using Kind = LogConsole::Kind;
  const Colour colour = type == Kind::Log ? row_lab_->colour() : type == Kind::Warning ? warning_ : error_;
  // The width in units of the text size: 560 at size 28 gives 20.
  const float width = row_lab_->node().size().x / row_lab_->size();
  const Typeset set = engine().fonts().typesetter().set({.text = beginningOf(text), .width = width});
  auto place = atFront ? rows_.begin() : rows_.end();
  // Going on behind the inserted row keeps the rows of a broken line in order, also at the front.
  for (const Typeset::Line& line : set.lines) place = std::next(rows_.insert(place, {number, line.text, colour}));
  follow(atFront ? std::ssize(set.lines) : 0);
}

void LogLines::dropBefore(std::size_t number) {
  const auto before = std::ssize(rows_);
  while (!rows_.empty() && rows_.front().number < number) rows_.pop_front();
  if (std::ssize(rows_) != before) follow(std::ssize(rows_) - before);
}

void LogLines::follow(std::ptrdiff_t before) {
  const float height = rowHeight();
  // Has to be read before the new size changes the range.
  const bool isAtEnd = view().offset() >= view().range().to - 1;
  node().setSize({width_, height * static_cast<float>(rows_.size())});
  if (isAtEnd) view().setOffset(view().range().to);
  else if (before != 0) view().setOffset(std::max(0.0f, view().offset() + height * static_cast<float>(before)));
}

void LogLines::anchorStep() {
  const float height = rowHeight(), offset = view().offset();
  // One more for the fraction cut off, one for a row that is partly scrolled out: a view of 100
  // with rows of 30 needs 5, as at offset 29 it touches rows 0 to 4.
  const auto inView = static_cast<std::size_t>(view().node().size().y / height) + 2;
  while (labels_.size() < inView) labels_.push_back(copyOf(row_lab_->node()).get<Label>());

  const auto first = static_cast<std::size_t>(std::max(0.0f, offset) / height);
  for (std::size_t row = first; row < first + labels_.size(); ++row) {
    // With 5 labels, scrolling from row 7 to row 8 only moves label 2, from row 7 to row 12.
    Label& label = *labels_[row % labels_.size()];
    label.node().setShown(row < rows_.size());
    if (row >= rows_.size()) continue;
    label.node().setY(-height * (static_cast<float>(row) + 0.5f));
    label.setText(rows_[row].text);
    label.setColour(rows_[row].colour);
  }
}
