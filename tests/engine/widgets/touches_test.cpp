/*
 * Feeds presses, moves, releases and keys into Touches and checks which area hears them, what
 * makes a click or a long press, and how long a key can be read. Events may pile up before a frame
 * and are then worked off one after the other, so an area can change or vanish between two of
 * them. Clicks and other reports go into the shared list, whose order shows the order of the
 * calls.
 */
#include "engine/widgets/touches.h"

#include "engine/drawing/panel.h"
#include "engine/drawing/screen.h"
#include "engine/widgets/touch_area.h"
#include "widgets_test.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct FixedReader : Component {
  std::vector<bool> seen;
  // Notes for every fixed step whether the key could be read in it.
  void fixedStep() override { seen.push_back(engine().touches().wasPressed(Key::Back)); }
};

struct TouchesTest : WidgetsTest {};

TEST_F(TouchesTest, AKeyIsReadableUntilExactlyOneFixedStepHasSeenIt) {
  auto& reader = scene.add("reader").add<FixedReader>();
  touches.key({Key::Back});
  // Too short for a fixed step, so the key must outlast this frame. The time is carried over: with
  // the next frame it makes 0.06 seconds, enough for three steps, and just the first of them sees
  // the key.
  frame(0.005);
  EXPECT_THAT(reader.seen, IsEmpty());
  frame(0.055);
  EXPECT_THAT(reader.seen, ElementsAre(true, false, false));
}

TEST_F(TouchesTest, EveryOneOfTenPressesInAFrameCounts) {
  add<TouchArea>(scene, "button", {0, 0}, {100, 50});
  for (int i = 0; i < 10; ++i) {
    press({10, 10});
    release({10, 10});
  }
  frame();
  EXPECT_EQ(taken().size(), 10u);
  // All ten presses came from the same finger, so one touch is counted.
  EXPECT_EQ(touches.count(), 1) << "a tap within one frame is there for that frame";
  frame();
  EXPECT_EQ(touches.count(), 0);
  EXPECT_EQ(touches.lastCount(), 1);
}

TEST_F(TouchesTest, OfTenPressesOnAButtonThatHidesItselfOneCounts) {
  TouchArea& button = add<TouchArea>(scene, "button", {0, 0}, {100, 50});
  button.click.code = [&] {
    heard.push_back("click");
    // The first click hides the button, so the nine presses that still wait in the same frame find
    // no area. Each press has to look for its area anew.
    button.node().hide();
  };
  for (int i = 0; i < 10; ++i) {
    press({10, 10});
    release({10, 10});
  }
  frame();
  EXPECT_THAT(taken(), ElementsAre("click"));
}

TEST_F(TouchesTest, TheTopmostInDrawingOrderIsTouched) {
  const auto touched = [&](Vec2 at) {
    const TouchArea* area = touches.areaAt(at);
    return area ? area->node().name() : "";
  };
  Node& low = add<TouchArea>(scene, "low", {0, 0}, {100, 100}).node();
  // At equal depth the area added later lies on top; depth 1 then lifts the lower one above it.
  Node& mask = add<TouchArea>(scene, "mask", {0, 0}, {1280, 720}).node();
  EXPECT_EQ(touched({0, 0}), "mask");
  low.setDepth(1);
  EXPECT_EQ(touched({0, 0}), "low");

  Node& window = scene.add("window");
  window.setPlace(0);
  auto& panel = window.add<Panel>();
  // Inside a panel a depth counts among the panel's own nodes only. Against the outside the
  // panel's depth of 1 decides, so -5 does not put this area below the others.
  add<TouchArea>(window, "inside", {0, 0}, {100, 100}).node().setDepth(-5);
  panel.setDepth(1);
  EXPECT_EQ(touched({0, 0}), "inside");
  // The sorting order outranks the depth: at -1 the whole panel falls behind the areas without
  // one.
  panel.setSortingOrder(-1);
  EXPECT_EQ(touched({0, 0}), "low");

  mask.get<TouchArea>()->setEnabled(false);
  low.setScale(0);
  EXPECT_EQ(touched({0, 0}), "inside");
  panel.setClips(true);
  // The panel now shows 20 to each side, so x = 30 is cut off although the area itself reaches to
  // 50.
  window.setSize({40, 40});
  EXPECT_EQ(touched({0, 0}), "inside");
  EXPECT_EQ(touched({30, 0}), "");
}

TEST_F(TouchesTest, AClickNeedsAReleaseOnTheSameAreaWithoutADrag) {
  add<TouchArea>(scene, "one", {0, 0}, {200, 50});
  add<TouchArea>(scene, "two", {0, 50}, {200, 50});
  // The first area ends at y 25, so the finger is lifted over the second one and neither is
  // clicked.
  drag({0, 0}, {0, 30}, 3);
  release({0, 30});
  frame();
  EXPECT_THAT(taken(), IsEmpty()) << "released on another";
  drag({-90, 0}, {90, 0}, 3);
  release({90, 0});
  frame();
  EXPECT_THAT(taken(), IsEmpty()) << "dragged";
  drag({-10, 0}, {10, 0}, 3);
  release({10, 0});
  frame();
  EXPECT_THAT(taken(), ElementsAre("one")) << "a trembling finger";
}

TEST_F(TouchesTest, AResizedWindowIsTouchedWhereItShowsThings) {
  add<TouchArea>(scene, "button", {600, 0}, {20, 20});
  engine.screen().resize(640, 960);
  // The helper pixel assumes a window of 1280 by 720 and would miss here. At half the size, 600
  // from the middle becomes 320 + 300 = 620, and the middle of the height is 480.
  touches.press(0, {620, 480});
  touches.release(0, {620, 480});
  frame();
  EXPECT_THAT(taken(), ElementsAre("button"));
}

TEST_F(TouchesTest, SeveralFingersEachTouchTheirOwn) {
  add<TouchArea>(scene, "one", {-100, 0}, {100, 100});
  add<TouchArea>(scene, "two", {100, 0}, {100, 100});
  // The first number names the finger; a release has to carry the same one as its press.
  touches.press(1, pixel({-100, 0}));
  touches.press(2, pixel({100, 0}));
  frame();
  EXPECT_EQ(touches.count(), 2);
  touches.release(1, pixel({-100, 0}));
  frame();
  touches.release(2, pixel({100, 0}));
  frame();
  EXPECT_THAT(taken(), ElementsAre("one", "two"));
}

TEST_F(TouchesTest, WhoHearsAPressHearsItsEndWhateverHappensToTheArea) {
  TouchArea& area = add<TouchArea>(scene, "button", {0, 0}, {100, 50});
  area.press = [this](bool down) { heard.push_back(down ? "down" : "up"); };
  for (const auto& interrupt : std::vector<std::function<void()>>{
           [] {}, [&] { area.setEnabled(false); }, [&] { area.node().hide(); }, [&] { engine.setFocus(false); }}) {
    press({0, 0});
    frame();
    interrupt();
    frame();
    // The finger is lifted beside the area, and "up" is heard exactly once, whether the
    // interruption or the release has ended the press.
    release({200, 0});
    frame();
    EXPECT_THAT(taken(), ElementsAre("down", "up"));
    area.setEnabled(true);
    area.node().show();
  }
}

TEST_F(TouchesTest, ALongPressTakesThePlaceOfTheClickWhereSomethingListens) {
  TouchArea& area = add<TouchArea>(scene, "click", {0, 0}, {100, 50});
  const auto hold = [&] {
    press({0, 0});
    wait(0.7);
    release({0, 0});
    frame();
  };
  // Nothing listens for a long press yet, so holding for 0.7 seconds still ends in a click.
  hold();
  EXPECT_THAT(taken(), ElementsAre("click"));
  area.longPress.code = [this] { heard.push_back("long"); };
  hold();
  tap({0, 0});
  EXPECT_THAT(taken(), ElementsAre("long", "click"));
}

TEST_F(TouchesTest, AnAreaMayBeDestroyedFromAnyOfItsReports) {
  for (const char* when : {"down", "up", "click", "long"}) {
    TouchArea& area = add<TouchArea>(scene, "button", {0, 0}, {100, 50});
    const auto destroyAt = [&, when](const std::string& what) {
      heard.push_back(what);
      if (what == when) area.node().destroy();
    };
    // The functions keep their own copy of destroyAt, which would otherwise be gone after this
    // pass of the loop.
    area.press = [=](bool down) { destroyAt(down ? "down" : "up"); };
    area.click.code = [=] { destroyAt("click"); };
    area.longPress.code = [=] { destroyAt("long"); };
    press({0, 0});
    frame();
    if (when == std::string("long")) wait(0.7);
    release({0, 0});
    frame();
    // The report that destroyed the area must be the last one: no "up" after "down", and no
    // "click" after "up".
    EXPECT_EQ(taken().back(), when);
    EXPECT_EQ(scene.childCount(), 0);
  }
}

TEST_F(TouchesTest, AFailingClickDoesNotStopTheNext) {
  TouchArea& area = add<TouchArea>(scene, "button", {0, 0}, {100, 50});
  // The exception must stay within this one click. The tap on the other area waits in the same
  // frame and still has to arrive.
  area.click.code = [&]() -> void { throw std::runtime_error("broken"); };
  add<TouchArea>(scene, "other", {200, 0}, {100, 50});
  press({0, 0});
  release({0, 0});
  tap({200, 0});
  EXPECT_THAT(taken(), ElementsAre("other"));
}

}  // namespace
