/*
 * Joins a line editor to a label, the keyboard and a drawn cursor. Typing, keys and code change
 * `line_`, then `finish` redraws and reports a changed text; text still being composed waits in
 * `unfinished_` and is only drawn. `show` chooses the visible letters, sets the label and then
 * places the cursor, which is measured from the label's new text. Places are letter counts in the
 * whole line, not in the visible part.
 */
#include "engine/widgets/input.h"

#include "engine/device/device.h"
#include "engine/engine.h"
#include "engine/text/label.h"
#include "engine/time/clock.h"
#include "engine/widgets/text_cursor.h"
#include "engine/widgets/touches.h"

namespace {

constexpr double blink = 0.5;  // seconds that the cursor is there, and then is not

// The first place for which it does not hold, where it holds for all before and for none after.
template <class Holds> int endOf(int from, int to, Holds holds) {
  // Halves the range, since each question may measure text. If it holds for 0 to 2 out of 8
  // places, it asks at 4, 2 and 3 and returns 3.
  while (from < to) {
    const int middle = from + (to - from) / 2;
    if (holds(middle)) from = middle + 1;
    else to = middle;
  }
  return from;
}

}  // namespace

void Input::describe(ClassTable<Input>& table) {
  table.base<TouchArea>()
      .field("text", &Input::text, &Input::setText)
      .field("changed", &Input::changed)
      .field("submitted", &Input::submitted)
      .field("label", &Input::label)
      .field("placeholder", &Input::placeholder)
      .field("hides", &Input::hides, &Input::setHides)
      .field("limit", &Input::limit, &Input::setLimit)
      .field("digitsOnly", &Input::digitsOnly, &Input::setDigitsOnly)
      .operation("setText", &Input::setText)
      .operation("takeFocus", &Input::takeFocus);
}

void Input::created() {
  // Measuring and scrolling here assume a single line.
  if (label) label->setBreaksLines(false);
  show();
}

// ---- the text

// Text that is set while `changed` runs belongs to what was just typed: the cursor keeps its distance from the end, so
// that "1234" can become "1,234" under it.
void Input::setText(std::string text) {
  const std::string before = line_.text();
  if (text == before) return;
  // With the cursor after the 1 of "1234" the distance is 3, which puts it at 2 in "1,234".
  // Outside `changed` it is 0, and the cursor goes to the end.
  const int fromEnd = reports_ ? line_.length() - line_.cursor() : 0;
  unfinished_.clear();
  line_.setText(text);
  line_.moveTo(line_.length() - fromEnd);
  finish(before);
}

void Input::setPlaceholder(const std::string& text) {
  if (placeholder) placeholder->setText(text);
}

void Input::setHides(bool hides) {
  hides_ = hides;
  show();
}

void Input::report() {
  // Stops the circle in which a listener of `changed` calls `setText`, which would report again.
  if (reports_ || node().isAsleep()) return;
  // Clears the flag on every way out, also when a listener throws.
  const std::unique_ptr<bool, void (*)(bool*)> reporting(&reports_, [](bool* on) { *on = false; });
  reports_ = true;
  changed();
}

// ---- typing

bool Input::hasFocus() const { return engine().touches().focus() == this; }
void Input::takeFocus() { engine().touches().setFocus(this); }
void Input::leaveFocus() {
  if (hasFocus()) engine().touches().setFocus(nullptr);
}

void Input::focusMoved() {
  unfinished_.clear();
  // Moving to where it already is drops the selection, while the cursor keeps its place.
  if (!hasFocus()) line_.moveTo(line_.cursor());
  show();
}

void Input::type(const std::string& text) {
  const std::string before = line_.text();
  // The typed text takes the place of the unfinished one; kept, both would be shown.
  unfinished_.clear();
  line_.insert(text);
  finish(before);
}

void Input::compose(std::string text) {
  // Not in `line_` yet, so neither the limit nor `digitsOnly` applies and `changed` isn't told.
  unfinished_ = std::move(text);
  show();
}

void Input::finish(const std::string& before) {
  // Drawn first, so that listeners find the label up to date. The comparison then keeps mere
  // cursor moves from being reported.
  show();
  if (line_.text() != before) report();
}

void Input::handle(const KeyPress& event) {
  if (!unfinished_.empty()) return;  // the keys belong to the input method
  const std::string before = line_.text();
  const auto copy = [this] {
    // Hidden text never reaches the clipboard, and an empty selection leaves there what was copied
    // before.
    if (!hides_ && !line_.selection().empty()) engine().device().setClipboard(std::string(line_.selection()));
  };
  switch (event.key) {
    case Key::Left: line_.move(-1, event.control, event.shift); break;
    case Key::Right: line_.move(1, event.control, event.shift); break;
    case Key::Home:
    case Key::Up: line_.moveTo(0, event.shift); break;
    case Key::End:
    case Key::Down: line_.moveTo(line_.length(), event.shift); break;
    case Key::Backspace: line_.erase(-1, event.control); break;
    case Key::Delete: line_.erase(1, event.control); break;
    case Key::A:
      if (event.control) line_.selectAll();
      break;
    case Key::C:
      if (event.control) copy();
      break;
    case Key::X:
      // Hidden text can't be copied, so cutting it would only lose it.
      if (!event.control || hides_) break;
      copy();
      line_.insert("");
      break;
    case Key::V:
      if (event.control) line_.insert(engine().device().clipboard());
      break;
    case Key::Back: return leaveFocus();
    case Key::Return:
      // Given up before the listeners run, so that one of them can take the focus back for the
      // next line.
      leaveFocus();
      return submitted();
    case Key::Space: break;  // comes as text
  }
  finish(before);
}

void Input::touchClicked(const Touch& touch) {
  takeFocus();
  if (!label || !unfinished_.empty()) return;
  const float at = label->toOwn(touch.at).x - startOfText();
  // Compares with the middle of a letter: if it reaches from 20 to 30, a tap at 24 puts the cursor
  // before it and one at 26 behind it.
  const auto isLeft = [&](int place) { return (width(first_, place) + width(first_, place + 1)) / 2 < at; };
  line_.moveTo(endOf(first_, last_, isLeft));
  show();
}

// ---- the look

// Letters as they are shown, with the unfinished text at the cursor.
std::string Input::seen(int from, int to) const {
  const auto plain = [this](int start, int end) {
    std::string text;
    for (int i = start; i < end; ++i) {
      // One dot for each letter keeps places the same whether the text is hidden or not.
      text += hides_ ? "•" : line_.part(i, i + 1);
      if (text.ends_with('[')) text += "\u200b";  // no mark of the label
    }
    return text;
  };
  const int cursor = line_.cursor();
  if (unfinished_.empty() || cursor < from || cursor > to) return plain(from, to);
  return plain(from, cursor) + unfinished_ + plain(cursor, to);
}

float Input::width(const std::string& text) const {
  // Measured at size 1 and scaled afterwards, so the spacing is divided first: 2 at size 40 goes
  // in as 0.05.
  const Manuscript manuscript{.text = text, .typeface = label->font(), .spacing = label->spacing() / label->size()};
  return engine().fonts().typesetter().set(manuscript).width() * label->size();
}

// Counts the unfinished text too if the cursor lies within the range or at its ends.
float Input::width(int from, int to) const { return width(seen(from, to)); }

float Input::startOfText() const {
  const Rect box = label->node().bounds();
  // The alignment serves as a number: 0 puts none of the spare room before the text, 1 half of it,
  // 2 all.
  return box.x + (box.width - label->textSize().x) * static_cast<float>(label->align()) / 2;
}

// Moves the visible part no further than the cursor needs, and leaves no room unused.
void Input::chooseVisiblePart() {
  const float room = label->node().size().x;
  // Without the focus the line is shown from its start.
  const int cursor = hasFocus() ? line_.cursor() : 0, end = line_.length();
  const auto firstThatFits = [&](int from, int to) {
    return endOf(0, from, [&](int first) { return width(first, to) > room; });
  };
  // Goes back if the rest of the text would leave room at the end, as after erasing.
  first_ = std::min(first_, firstThatFits(end, end));
  // With room for 5 equal letters and the cursor at 9 of 12, a start of 0 becomes 4. Moving the
  // cursor to 6 keeps 4; moving it to 2 makes the start 2.
  first_ = std::clamp(first_, firstThatFits(cursor, cursor), cursor);
  const auto fits = [&](int last) { return width(first_, last + 1) <= room; };
  last_ = endOf(cursor, end, fits);
}

void Input::show() {
  if (!label) return;
  chooseVisiblePart();
  label->setText(seen(first_, last_));
  if (placeholder) placeholder->node().setShown(line_.text().empty() && unfinished_.empty());
  // Starts the blinking anew, so the cursor is lit right after each change.
  changedAt_ = engine().clock().realTime();
  if (hasFocus()) showCursor();
  else if (cursor_) cursor_->node().hide();
}

void Input::showCursor() {
  Node& on = label->node();
  if (!cursor_) cursor_ = on.add("cursor").add<TextCursor>();
  // The same size and pivot give it the label's bounds, in which all places below are measured.
  cursor_->node().setSize(on.size());
  cursor_->node().setPivot(on.pivot());
  cursor_->node().show();
  cursor_->setColour(label->colour() * label->topColour());

  const float start = startOfText(), cursor = start + width(first_, line_.cursor());
  // Ends of the selection outside the visible part are drawn at its edge.
  const auto placeOf = [&](int letter) { return start + width(first_, std::clamp(letter, first_, last_)); };
  cursor_->set({.cursor = cursor,
                .selection = {placeOf(line_.selectionStart()), placeOf(line_.selectionEnd())},
                .unfinished = {cursor - width(unfinished_), cursor},
                .height = label->size() * 1.2f});
}

void Input::step() {
  const double since = engine().clock().realTime() - changedAt_;
  // Lit at 0.3 seconds, dark at 0.7, lit again at 1.3.
  if (cursor_) cursor_->setLit(std::fmod(since, 2 * blink) < blink);
}

Rect Input::typingPlace() const { return boundsOf(node().bounds(), node().placement()); }
