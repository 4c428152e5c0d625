/*
 * Drives a text field through the engine's touches and keys and checks its text, what its label
 * shows and what it reports. The fixture builds the field with two labels, lets both of its
 * reports write into the shared list heard, and gives it the focus with a tap. Typed text and keys
 * are handed to touches and worked off in the next frame, so a check made before that frame would
 * see the old state. Taking the list empties it, so an expectation covers what was heard since the
 * list was last taken.
 */
#include "engine/widgets/input.h"

#include "engine/device/device.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "widgets_test.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct InputTest : WidgetsTest {
  Input& input = add<Input>(scene, "input", {0, 0}, {200, 40});
  Label& label = place(input.node(), "label", {0, 0}, {200, 40}).add<Label>();
  Label& hint = place(input.node(), "placeholder", {0, 0}, {200, 40}).add<Label>();
  InputTest() {
    input.label = label;
    input.placeholder = hint;
    input.changed.code = [this] { heard.push_back(input.text()); };
    input.submitted.code = [this] { heard.push_back("return"); };
    input.setPlaceholder("Name");
    input.created();
    tap({0, 0});
    // add has made a click note the name "input", so whatever the tap left in the list is dropped
    // before a test begins.
    taken();
  }
  void type(const std::string& text) {
    touches.type(text);
    frame();
  }
  void key(Key key, bool shift = false, bool control = false) {
    touches.key({.key = key, .shift = shift, .control = control});
    frame();
  }
};

TEST_F(InputTest, HearsEachPieceOfFastTyping) {
  // All of this waits for one frame and is still heard piece by piece. "34" is one piece, so
  // "1234" follows "12" directly, and the Backspace keeps its place between the texts.
  for (const char* text : {"1", "2", "34"}) touches.type(text);
  touches.key({Key::Backspace});
  touches.type("5");
  frame();
  EXPECT_THAT(taken(), ElementsAre("1", "12", "1234", "123", "1235"));
  EXPECT_EQ(label.text(), "1235");
}

TEST_F(InputTest, AnAmountRewritesItselfWhileItIsTyped) {
  input.changed.code = [this] {
    heard.push_back(input.text());
    std::string digits, grouped;
    // Commas from the last rewriting are dropped first, so the grouping starts from bare digits.
    for (const char digit : input.text()) digits += digit == ',' ? "" : std::string(1, digit);
    for (std::size_t i = 0; i < digits.size(); ++i) {
      // A comma goes in where the digits left are a multiple of three: in 1234 that is i = 1, with
      // three left. Without i > 0, 123 would become ",123".
      if (i > 0 && (digits.size() - i) % 3 == 0) grouped += ',';
      grouped += digits[i];
    }
    // This sets the text from within its own report, and the inner change is not reported again:
    // the list has "1234" but no "1,234".
    input.setText(grouped);
  };
  for (const char* digit : {"1", "2", "3", "4"}) touches.type(digit);
  frame();
  EXPECT_THAT(taken(), ElementsAre("1", "12", "123", "1234"));
  // The text is "1,234" here, so the 0 lands before the 4 and "1,2304" is regrouped to "12,304".
  key(Key::Left);
  type("0");
  EXPECT_EQ(input.text(), "12,304") << "the cursor stays before the 4";
  taken();
  input.setText("5000");
  EXPECT_THAT(taken(), ElementsAre("5000")) << "text set by code is reported too";
  EXPECT_EQ(input.text(), "5,000");
  // The field already holds exactly this text, so there is no change to report.
  input.setText("5,000");
  EXPECT_THAT(taken(), IsEmpty());
}

TEST_F(InputTest, MayBeDestroyedFromItsOwnChange) {
  input.changed.code = [this] { input.node().destroy(); };
  // The first letter destroys the field while the second one and the Return still wait in the same
  // frame; they must find no receiver.
  touches.type("1");
  touches.type("2");
  touches.key({Key::Return});
  frame();
  EXPECT_EQ(touches.focus(), nullptr);
  EXPECT_FALSE(touches.typingPlace());
}

TEST_F(InputTest, AChangeThatFailsIsNotTheLastOneToBeHeard) {
  // The exception must not escape from the frame, and the letter stays in the text: the next
  // report is "12".
  input.changed.code = []() -> void { throw std::runtime_error("broken"); };
  type("1");
  input.changed.code = [this] { heard.push_back(input.text()); };
  type("2");
  EXPECT_THAT(taken(), ElementsAre("12"));
}

TEST_F(InputTest, KeysGoToTheFocusOnly) {
  EXPECT_TRUE(touches.typingPlace());
  touches.key({Key::Space});
  touches.key({Key::Back});
  // A frame without time runs no fixed step, which would use up the key before it can be read
  // here.
  frame(0);
  EXPECT_FALSE(touches.wasPressed(Key::Space));
  EXPECT_FALSE(touches.wasPressed(Key::Back)) << "it has closed the keyboard";
  EXPECT_FALSE(input.hasFocus());
  type("lost");
  EXPECT_EQ(input.text(), "");
  touches.key({Key::Back});
  frame(0);
  EXPECT_TRUE(touches.wasPressed(Key::Back));
}

TEST_F(InputTest, ReturnEndsTheFocusAndIsReported) {
  type("a");
  key(Key::Return);
  EXPECT_THAT(taken(), ElementsAre("a", "return"));
  EXPECT_FALSE(input.hasFocus());
}

TEST_F(InputTest, TheFocusEndsWithATouchElsewhereOrWhenHidden) {
  tap({300, 0});
  EXPECT_FALSE(input.hasFocus());
  input.takeFocus();
  // Hiding ends the focus at once, without a frame in between.
  input.node().hide();
  EXPECT_FALSE(input.hasFocus());
}

TEST_F(InputTest, ShowsThePlaceholderWhileThereIsNoText) {
  EXPECT_TRUE(hint.node().isShown());
  EXPECT_EQ(hint.text(), "Name");
  type("a");
  EXPECT_FALSE(hint.node().isShown());
  key(Key::Backspace);
  EXPECT_TRUE(hint.node().isShown());
}

TEST_F(InputTest, HiddenLettersAreNeitherSeenNorCopied) {
  engine.device().setClipboard("before");
  input.setHides(true);
  type("abc");
  EXPECT_EQ(label.text(), "•••");
  // Control+A selects all, copying and cutting then leave the clipboard and the text alone, and
  // the paste replaces the selection that still stands.
  key(Key::A, false, true);
  key(Key::C, false, true);
  key(Key::X, false, true);
  EXPECT_EQ(engine.device().clipboard(), "before");
  EXPECT_EQ(input.text(), "abc");
  key(Key::V, false, true);
  EXPECT_EQ(input.text(), "before");
}

TEST_F(InputTest, TextThatIsTooWideIsShownAroundTheCursor) {
  type("the quick brown fox jumps over the lazy dog");
  EXPECT_TRUE(label.text().ends_with("lazy dog"));
  EXPECT_LE(label.textSize().x, 200);
  key(Key::Home);
  EXPECT_TRUE(label.text().starts_with("the quick"));
  // Twenty steps from the start put the cursor right behind "the quick brown fox ", so "fox j"
  // lies on both sides of it.
  for (int i = 0; i < 20; ++i) key(Key::Right);
  EXPECT_NE(label.text().find("fox j"), std::string::npos);
}

TEST_F(InputTest, AMarkOfLabelsCanBeTyped) {
  type("[b]");
  EXPECT_EQ(input.text(), "[b]");
  // If the mark were obeyed instead of drawn, the label would have no such width.
  EXPECT_GT(label.textSize().x, label.size());
}

TEST_F(InputTest, AnUnfinishedTextIsSeenButNotHeard) {
  type("ab");
  taken();
  key(Key::Left);
  touches.compose("ㄓ");
  frame();
  EXPECT_EQ(label.text(), "aㄓb");
  // While a text is being composed, Left and Return do not act on the field: nothing is submitted,
  // and the finished letter still lands between a and b.
  key(Key::Left);
  key(Key::Return);
  EXPECT_THAT(taken(), IsEmpty());
  touches.compose("");
  type("中");
  EXPECT_THAT(taken(), ElementsAre("a中b"));
}

TEST_F(InputTest, ATapPutsTheCursorUnderTheFinger) {
  // With the text at the left, its first letter starts at x -100, the edge of a field 200 wide
  // around 0.
  label.setAlign(Label::Align::Left);
  type("iiiWWW");
  const float middle = -100 + label.textSize().x / 4;  // behind the three narrow letters
  tap({middle, 0});
  type("|");
  EXPECT_EQ(input.text(), "iii|WWW");
}

}  // namespace
