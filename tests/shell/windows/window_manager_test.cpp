/*
 * Opens the message boxes through WindowManager, answers them by touches or by their close
 * actions, and reads back what is on the screen. boxes() collects the visible boxes by depth;
 * texts() reads them all and tap() aims at the topmost. Callbacks made by note() write into heard,
 * which tells both who was called and how often. A closed box leaves the count at once but fades
 * out on the screen, so the tests let time pass before they expect it gone.
 */
#include "shell/windows/window_manager.h"

#include "engine/drawing/panel.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "engine/widgets/touch_area.h"
#include "engine/widgets/touches.h"
#include "tests/support/shell_test.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct WindowManagerTest : ShellTest {
  // Looked up while the fixture is built, so the base class must have set up the stage with this
  // node by then.
  const Node* windows = engine.stage().findNamed("windows");
  std::vector<std::string> heard;

  auto note(const std::string& text) {
    return [this, text] { heard.push_back(text); };
  }
  // What is on the screen, the lowest first; boxes that fade out still are.
  std::vector<Node*> boxes() const {
    std::vector<Node*> shown;
    for (Node* node : windows->children()) {
      if (node->isShown()) shown.push_back(node);
    }
    // Boxes of equal depth keep the order of their nodes.
    std::stable_sort(shown.begin(), shown.end(), [](Node* a, Node* b) { return depth(*a) < depth(*b); });
    return shown;
  }
  static int depth(const Node& box) { return box.get<Panel>()->sortingOrder(); }
  static std::string text(const Node& box, const char* label) {
    // The name may be that of a label or of a button around one, as the search starts at the node
    // itself.
    return box.findDescendant(label)->getInDescendants<Label>()->text();
  }
  std::vector<std::string> texts() const {
    std::vector<std::string> all;
    for (const Node* box : boxes()) all.push_back(text(*box, "content_lab"));
    return all;
  }
  // Touches the top box at the middle of one of its nodes.
  void tap(const char* name) {
    // Touches are given in window pixels, so the place of the node is converted first. There must
    // be a box on the screen. The short frame afterwards handles the touch but doesn't finish a
    // fade.
    const Vec2 pixel = engine.screen().toWindow(boxes().back()->findDescendant(name)->placement().origin.flat());
    engine.touches().press(0, pixel);
    engine.touches().release(0, pixel);
    engine.frame(0.02);
  }
};

TEST_F(WindowManagerTest, AnAlertIsAnsweredOnceByItsButtonOrItsCloseAction) {
  // The text holds a backslash and an n, which the box turns into a line break.
  auto close = WindowManager::Alert(owner, "first\\nsecond", note("next"));
  EXPECT_EQ(WindowManager::count(), 1);
  EXPECT_THAT(texts(), ElementsAre("first\nsecond"));
  EXPECT_EQ(text(*boxes()[0], "ok_btn"), global().system_lan_json["btn_know"]);
  close();
  // Closing answers like the button, but a second call does nothing.
  close();
  EXPECT_THAT(heard, ElementsAre("next"));
  EXPECT_EQ(WindowManager::count(), 0);
  pass(0.2);
  EXPECT_THAT(texts(), IsEmpty());

  close = WindowManager::Alert(owner, "again", note("again"));
  // Taps on while the box fades out, ten times at most. Only the first tap may answer, and the
  // close action after it adds nothing.
  for (int i = 0; i < 10 && !boxes().empty(); ++i) tap("ok_btn");
  close();
  EXPECT_THAT(heard, ElementsAre("next", "again"));
}

TEST_F(WindowManagerTest, ABoxIsAsHighAsWhatItShows) {
  std::string text = "A line that is long enough to fill the whole width of a box.";
  float last = 0;
  // The first round has no tip, the second adds one and doubles the text, and the third doubles
  // the text again. So each box must be higher than the one before.
  for (const char* tip : {"", "tip", "tip"}) {
    const auto close = WindowManager::Alert(text, tip);
    const Node& box = *boxes().back()->find("box");
    EXPECT_GT(box.size().y, last);
    last = box.size().y;
    // Heights are measured from the middle of the box. In one 300 high this starts at 150, sinks
    // to the lower edge of each part in turn, and must not end below -150.
    float below = last / 2;
    for (const char* part : {"words/content_lab", "tip_lab", "btns/ok_btn"}) {
      const Node& node = *box.find(part);
      if (part == std::string("tip_lab") && !*tip) continue;
      const float middle = node.placement().origin.y - box.placement().origin.y;
      EXPECT_LE(middle + node.size().y / 2, below) << part << " lies over what is above it";
      below = middle - node.size().y / 2;
    }
    EXPECT_GE(below, -last / 2);
    close();
    pass(0.2);
    text += " " + text;
  }
}

TEST_F(WindowManagerTest, TheMainAnswerIsTheAccentButton) {
  const auto look = [this](const char* button) {
    return boxes().back()->findDescendant(button)->get<Sprite>()->picture();
  };
  const std::string accent = "button_gold", quiet = "button_quiet", cancel = global().system_lan_json["btn_cancel"];
  WindowManager::Alert("alert");
  EXPECT_EQ(look("ok_btn"), accent);
  const auto answer = [](bool) {};
  WindowManager::Confirm(owner, "usual", answer);
  EXPECT_EQ(look("ok_btn"), accent);
  EXPECT_EQ(look("cancel_btn"), quiet);
  // The first caption belongs to cancel_btn and the second to ok_btn. As ok_btn now carries the
  // word for cancelling, the accent moves to the other button.
  WindowManager::Confirm(owner, "the right one cancels", "Call", cancel, answer);
  EXPECT_EQ(look("ok_btn"), quiet);
  EXPECT_EQ(look("cancel_btn"), accent);
  // Here the marks decide: Main stands with the first caption, so cancel_btn gets the accent.
  WindowManager::Confirm(owner, "the caller marks one", "Buy", Window::Main, "Later", Window::Usual, answer);
  EXPECT_EQ(look("ok_btn"), quiet);
  EXPECT_EQ(look("cancel_btn"), accent);
}

TEST_F(WindowManagerTest, ACloseActionBelongsToOneShowing) {
  const auto first = WindowManager::Alert("first");
  tap("ok_btn");
  WindowManager::Alert(owner, "second", "tip", "Leave", Window::Leave, note("second"));
  EXPECT_THAT(texts(), ElementsAre("second")) << "in the same window, which still fades out";
  pass(0.5);
  // This action belongs to a showing that is over. The same window now shows the second message,
  // which must stay open and unanswered.
  first();
  EXPECT_THAT(texts(), ElementsAre("second"));
  EXPECT_EQ(text(*boxes()[0], "ok_btn"), "Leave");
  EXPECT_EQ(text(*boxes()[0], "tip_lab"), "tip");
  tap("ok_btn");
  EXPECT_THAT(heard, ElementsAre("second"));
}

TEST_F(WindowManagerTest, ConfirmTellsWhichButton) {
  const auto answer = [this](bool ok) { heard.push_back(ok ? "yes" : "no"); };
  WindowManager::Confirm(owner, "Leave?", answer);
  EXPECT_EQ(text(*boxes()[0], "cancel_btn"), global().system_lan_json["btn_cancel"]);
  EXPECT_EQ(text(*boxes()[0], "ok_btn"), global().system_lan_json["btn_ok"]);
  tap("ok_btn");
  // The first caption goes to cancel_btn, whose tap answers false.
  WindowManager::Confirm(owner, "Leave?", "Stay", "", answer);
  EXPECT_EQ(text(*boxes()[0], "cancel_btn"), "Stay");
  tap("cancel_btn");
  EXPECT_THAT(heard, ElementsAre("yes", "no"));
}

TEST_F(WindowManagerTest, BoxesLieAboveEachOtherAndKeepTouchesFromWhatLiesBelow) {
  WindowManager::Alert(owner, "first", note("first"));
  WindowManager::Confirm(owner, "second", [](bool) {});
  const int second = depth(*boxes()[1]);
  EXPECT_EQ(depth(*boxes()[0]), second - 1);
  // One point is near the middle and one far out. Both must hit the panel of the second box, so
  // nothing beside it can be touched either.
  for (const Vec2 point : {Vec2{0, -130}, Vec2{-600, 300}}) {
    const TouchArea* touched = engine.touches().areaAt(point);
    ASSERT_TRUE(touched);
    EXPECT_EQ(touched->panel()->sortingOrder(), second);
  }
  tap("ok_btn");
  // The second box has to be gone before the next tap, which would otherwise aim at it again.
  pass(0.2);
  tap("ok_btn");
  EXPECT_THAT(heard, ElementsAre("first"));
  EXPECT_EQ(WindowManager::count(), 0);
  WindowManager::Alert("third");
  EXPECT_EQ(depth(*boxes().back()), second - 1) << "the depth is back";
}

TEST_F(WindowManagerTest, APromptClosesByItself) {
  WindowManager::Prompt("saved");
  tap("box");
  pass(1.5);
  EXPECT_THAT(texts(), ElementsAre("saved")) << "it can't be skipped, and its time begins when it has faded in";
  pass(0.4);
  EXPECT_THAT(texts(), IsEmpty());

  WindowManager::Prompt(owner, "saved", true, note("skipped"));
  tap("mask_spr");
  WindowManager::Prompt(owner, "saved", 0.5f, true, false, note("over"));
  // More than the 0.5 seconds asked for, yet the prompt isn't over, since the fade-in comes first.
  // Another 0.2 seconds end it.
  pass(0.6);
  EXPECT_THAT(heard, ElementsAre("skipped"));
  pass(0.2);
  EXPECT_THAT(heard, ElementsAre("skipped", "over"));
}

TEST_F(WindowManagerTest, APromptWithoutBackgroundLeavesTheScreenFree) {
  WindowManager::Prompt("saved", false);
  pass(0.3);
  EXPECT_EQ(engine.touches().areaAt({0, 0}), nullptr);
  EXPECT_NE(engine.touches().areaAt({0, 250}), nullptr) << "a notice below the top bar";
  // The first prompt must be gone, as there is room for only one.
  pass(2);
  WindowManager::Prompt("one line\\nand another", false);
  pass(0.3);
  EXPECT_EQ(engine.touches().areaAt({-600, 300}), nullptr);
  // A text of two lines stands in the middle instead of below the top bar, but still leaves the
  // rest of the screen free.
  EXPECT_NE(engine.touches().areaAt({0, 0}), nullptr);
}

TEST_F(WindowManagerTest, ThereIsOnePromptOrLoadingBox) {
  const auto close = WindowManager::Loading("loading");
  // While a loading box is up, a second one gives back an empty action, and a prompt is dropped
  // together with its callback.
  EXPECT_FALSE(WindowManager::Loading("more"));
  WindowManager::Prompt(owner, "saved", true, note("never"));
  EXPECT_THAT(texts(), ElementsAre("loading"));
  close();
  close();
  EXPECT_EQ(WindowManager::count(), 0);
  pass(5);
  EXPECT_THAT(heard, IsEmpty());
  WindowManager::Prompt("saved");
  EXPECT_THAT(texts(), ElementsAre("saved"));
}

TEST_F(WindowManagerTest, ResetClosesAllWithoutAnAnswer) {
  const auto alert = WindowManager::Alert(owner, "alert", note("alert"));
  const auto loading = WindowManager::Loading("loading");
  WindowManager::Reset();
  EXPECT_EQ(WindowManager::count(), 0);
  // An action that isn't empty shows that the reset has freed the place of the loading box. The
  // old actions called next must neither close the new box nor answer the old alert.
  EXPECT_TRUE(WindowManager::Loading("new"));
  alert();
  loading();
  pass(0.5);
  EXPECT_THAT(texts(), ElementsAre("new"));
  EXPECT_THAT(heard, IsEmpty());
}

TEST_F(WindowManagerTest, AnAnswerMayResetAllAndShowTheNextMessage) {
  // The answer runs while its own box is being closed. The rest of that closing must not touch the
  // message that the answer has just opened.
  WindowManager::Alert(owner, "alert", [this] {
    WindowManager::Reset();
    WindowManager::Alert(owner, "new", note("new"));
  });
  tap("ok_btn");
  pass(0.5);
  EXPECT_THAT(texts(), ElementsAre("new"));
  EXPECT_EQ(WindowManager::count(), 1);
  tap("ok_btn");
  EXPECT_THAT(heard, ElementsAre("new"));
}

}  // namespace
