/*
 * Plays fingers and a mouse on buttons, progress bars and sliders and records what they report.
 * press(), move() and release() feed the touches, frames let the widgets react, and taken() hands
 * over the reports gathered since it was last asked. State reports and clicks share one list, so
 * their order is tested as well.
 */
#include "engine/widgets/button.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "engine/widgets/slider.h"
#include "widgets_test.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct ButtonTest : WidgetsTest {
  Node& node = place(scene, "button", {0, 0}, {100, 50});
  Sprite& sprite = node.add<Sprite>([](Sprite& made) { made.setPicture("plain"); });
  Label& label = node.add("label").add<Label>([](Label& made) { made.setColour({1, 0.5f, 0, 1}); });
  Button& button = node.add<Button>([this](Button& made) { made.label = label; });
  ButtonTest() {
    button.click.code = [this] { heard.push_back("click"); };
    // States are logged as numbers: 0 is normal, 1 hovered, 2 pressed and 3 disabled.
    button.stateChanged = [this](Button::State state) { heard.push_back(std::to_string(state)); };
  }
};

TEST_F(ButtonTest, ShowsHowItIsHandledAndReportsEachState) {
  button.setPicture(Button::Pressed, "dark");
  button.setColour(Button::Pressed, {0.5f, 0.5f, 0.5f, 1});
  press({0, 0});
  frame();
  EXPECT_EQ(sprite.picture(), "dark");
  EXPECT_EQ(sprite.colour(), (Colour{0.5f, 0.5f, 0.5f, 1}));
  // The state's colour multiplies the label's own: 1, 0.5 and 0 by 0.5 give 0.5, 0.25 and 0. The
  // own colour must be kept aside, as it returns after the release.
  EXPECT_EQ(label.colour(), (Colour{0.5f, 0.25f, 0, 1}));
  release({0, 0});
  frame();
  EXPECT_EQ(sprite.picture(), "plain");
  EXPECT_EQ(label.colour(), (Colour{1, 0.5f, 0, 1}));
  EXPECT_THAT(taken(), ElementsAre("2", "0", "click"));
}

TEST_F(ButtonTest, TheMouseHoversFingersDoNot) {
  touches.move(Touches::mouse, pixel({0, 0}));
  frame();
  touches.press(Touches::mouse, pixel({0, 0}));
  touches.release(Touches::mouse, pixel({0, 0}));
  frame();
  scene.add<TouchArea>();
  // The new area lies over the button, so hovering ends although the mouse has not moved.
  add<TouchArea>(scene, "window", {0, 0}, {500, 500});
  frame();
  EXPECT_THAT(taken(), ElementsAre("1", "2", "1", "click", "0"));
}

TEST_F(ButtonTest, LookAndTouchAreaAreSetApart) {
  // setState() changes the look and setEnabled() the touch, independently of each other.
  // setUsable() changes both, which is why the last tap brings neither a state nor a click.
  button.setState(Button::Disabled);
  tap({0, 0});
  EXPECT_THAT(taken(), ElementsAre("3", "click")) << "a grey button may work, and stays grey";
  button.setState(Button::Normal);
  button.setEnabled(false);
  tap({0, 0});
  EXPECT_THAT(taken(), ElementsAre("0"));
  button.setUsable(true);
  tap({0, 0});
  button.setUsable(false);
  tap({0, 0});
  EXPECT_THAT(taken(), ElementsAre("2", "0", "click", "3"));
}

TEST_F(ButtonTest, HiddenWhilePressedItIsNotPressedForEver) {
  press({0, 0});
  frame();
  node.hide();
  // The finger is lifted while the button is hidden, so hiding itself must reset the state; no
  // click follows.
  release({0, 0});
  frame();
  node.show();
  EXPECT_EQ(button.state(), Button::Normal);
  EXPECT_THAT(taken(), ElementsAre("2", "0"));
}

TEST_F(ButtonTest, LooksReleasedWhileTheFingerIsElsewhere) {
  press({40, 0});
  // The button reaches to 50, so 60 is outside. The finger still belongs to it and presses it
  // again on coming back.
  move({60, 0});
  frame();
  EXPECT_EQ(button.state(), Button::Normal);
  move({40, 0});
  frame();
  EXPECT_EQ(button.state(), Button::Pressed);
}

TEST_F(ButtonTest, GivesWayWhilePressedAndIsTouchedWhereItRests) {
  node.setScale(2);
  // At scale 2 the button reaches to 100 at rest but only to 94 while pressed. The point at 99
  // must go on counting as inside, or a press at the rim would release itself.
  const Vec2 rim{99, 0};
  press(rim);
  wait(0.1);
  EXPECT_FLOAT_EQ(node.scale().x, 2 * 0.94f);
  move({99, 1});
  EXPECT_EQ(button.state(), Button::Pressed);
  release(rim);
  wait(0.3);
  EXPECT_EQ(node.scale().x, 2);
  EXPECT_THAT(taken(), ElementsAre("2", "0", "click"));
}

TEST_F(ButtonTest, HiddenOrScaledByOthersItLeavesNoTrace) {
  press({0, 0});
  wait(0.1);
  node.hide();
  // Hiding restores the scale at once, without the animation.
  EXPECT_EQ(node.scale().x, 1);
  release({0, 0});
  node.show();
  press({0, 0});
  wait(0.1);
  // A scale set by other code during the press wins; the release must not bring the old one back.
  node.setScale(3);
  release({0, 0});
  wait(0.3);
  EXPECT_EQ(node.scale().x, 3);
}

TEST_F(ButtonTest, MayBeDestroyedFromItsOwnState) {
  // The node destroys its own button during the report, so the button may not touch itself after
  // calling out. No click follows.
  button.stateChanged = [this](Button::State) { node.destroy(); };
  press({0, 0});
  release({0, 0});
  frame();
  EXPECT_THAT(taken(), IsEmpty());
}

struct ProgressBarTest : WidgetsTest {
  Node& node = place(scene, "bar", {0, 0}, {220, 20});
  ProgressBar& bar = node.add<ProgressBar>();
  ProgressBarTest() {
    bar.thumb = place(node, "thumb", {0, 0}, {20, 20});
    // The thumb was given after the bar was made, so it has to be placed once by hand.
    bar.apply();
    bar.changed.code = [this] { heard.push_back(std::to_string(bar.value()).substr(0, 4)); };
  }
};

TEST_F(ProgressBarTest, HoldsItsValueBetween0And1AndReportsEachNewOne) {
  // The repeated 0.5 is not reported again, 7 and -1 end at the limits, and NAN brings no report.
  for (const float value : {0.5f, 0.5f, 7.0f, -1.0f, NAN}) bar.setValue(value);
  EXPECT_THAT(taken(), ElementsAre("0.50", "1.00", "0.00"));
  // A thumb 20 wide in a bar of 220 travels from -100 to 100.
  EXPECT_FLOAT_EQ(bar.thumb->position().x, -100);
}

TEST_F(ProgressBarTest, ASliderFollowsTheFinger) {
  node.add<Slider>();
  press({0, 0});
  frame();
  // (50 + 100) / 200 = 0.75; the height of the finger does not matter.
  move({50, 300});
  frame();
  EXPECT_THAT(taken(), ElementsAre("0.50", "0.75"));
  release({50, 300});
  press({55, 0});  // on the thumb, but not in its middle
  // The thumb was grabbed 5 right of its middle and keeps that distance: its middle goes to 70,
  // which is 0.85. The press alone did not move it.
  move({75, 0});
  frame();
  EXPECT_THAT(taken(), ElementsAre("0.85"));
}

TEST_F(ProgressBarTest, MayBeDestroyedFromItsOwnChange) {
  node.add<Slider>();
  bar.changed.code = [this] { node.destroy(); };
  press({0, 0});
  // The finger goes on after the change has destroyed the bar, so the touch may no longer lead to
  // the slider.
  move({50, 0});
  release({50, 0});
  frame();
  EXPECT_EQ(scene.childCount(), 0);
}

}  // namespace
