/*
 * Checks the editing of one line of text on its own, without an engine: cursor, selection, steps
 * by letter and by word, the limit and the cleaning of what comes in. Expected states are written
 * as one string, so text and positions are compared together.
 */
#include "engine/widgets/line_editor.h"

#include <gmock/gmock.h>

namespace {

// Writes the cursor as | and a selection in brackets. At which end of a selection the cursor
// stands cannot be seen from it.
std::string shown(const LineEditor& line) {
  const int from = line.selectionStart(), to = line.selectionEnd();
  const std::string before(line.part(0, from)), after(line.part(to, line.length()));
  return from == to ? before + "|" + after : before + "[" + std::string(line.selection()) + "]" + after;
}

TEST(LineEditorTest, EditsAsPeopleExpect) {
  struct Case {
    std::function<void(LineEditor&)> act;
    const char* result;
  };
  LineEditor line;
  line.insert("one two");
  // The steps share one line, so each result is where the next step starts. A plain move drops a
  // selection and goes to its edge, and at the ends of the text moving and erasing do nothing.
  for (const auto& [act, result] : std::vector<Case>{
           {[](auto& it) { it.move(-1, false, false); }, "one tw|o"},
           {[](auto& it) { it.insert("o o"); }, "one two o|o"},
           {[](auto& it) { it.erase(-1, true); }, "one two |o"},
           {[](auto& it) { it.move(-1, true, true); }, "one [two ]o"},
           {[](auto& it) { it.move(1, false, false); }, "one two |o"},
           {[](auto& it) { it.moveTo(0, true); }, "[one two ]o"},
           {[](auto& it) { it.insert("3"); }, "3|o"},
           {[](auto& it) { it.erase(1, false); }, "3|"},
           {[](auto& it) { it.erase(1, false); }, "3|"},
           {[](auto& it) { it.move(1, false, false); }, "3|"},
           {[](auto& it) { it.selectAll(); }, "[3]"},
           {[](auto& it) { it.erase(-1, false); }, "|"},
           {[](auto& it) { it.erase(-1, true); }, "|"}}) {
    act(line);
    EXPECT_EQ(shown(line), result);
  }
}

TEST(LineEditorTest, TheCursorNeverDividesALetter) {
  LineEditor line;
  // Each of these is one letter to the eye but made of several code points; one erase must take it
  // whole.
  for (const char* text : {"e\u0302\u0301", "\u0e19\u0e49\u0e33", "\U0001F468\u200d\U0001F469\u200d\U0001F467"}) {
    line.setText(std::string("a") + text + "b");
    line.move(-1, false, false);
    line.erase(-1, false);
    EXPECT_EQ(shown(line), "a|b");
  }
}

TEST(LineEditorTest, StaysOnOneLineAndWithinItsLimit) {
  LineEditor line;
  line.limit = 5;
  // The line break and the tab become blanks and the two control characters vanish, which leaves
  // exactly the five allowed.
  line.insert("a\nb\tc\x01\x7f");
  EXPECT_EQ(shown(line), "a b c|");
  line.insert("d");
  EXPECT_EQ(shown(line), "a b c|");
  line.moveTo(1);
  line.moveTo(3, true);
  // The two selected characters make room for two new ones, so 12 fits and 34 is cut off.
  line.insert("1234");
  EXPECT_EQ(shown(line), "a12| c");
  line.setText("1,234,567");
  line.insert("8");
  EXPECT_EQ(line.text(), "1,234,567") << "text set by code may be longer, but nothing can be added";
  line.setText("\xff\xc3");
  EXPECT_EQ(line.text(), "\ufffd\ufffd") << "broken text becomes valid";
}

}  // namespace
