/*
 * Tries a button whose looks come from a list of types or, without one, from its own sprite and
 * label. setType picks a look, setEnable and setState move between the states, and each change
 * repaints the picture, colours and font. The tests read the results directly from the sprite and
 * the label.
 */
#include "shell/ui/ui_button_manager.h"

#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/nodes/stage.h"

namespace {

constexpr Colour gold{1, 0.8f, 0.2f, 1}, brown{0.3f, 0.1f, 0, 1}, green{0, 1, 0, 1};

struct UIButtonManagerTest : testing::Test {
  Engine engine;
  Node& node = engine.stage().scene().add("button");
  Sprite& sprite = node.add<Sprite>([](Sprite& made) {
    made.setPicture("plate");
    made.setColour(gold);
  });
  Label& label = node.add("label").add<Label>([](Label& made) {
    made.setColour(brown);
    made.setFont(Typeface::Bold);
  });

  // The types go onto the node before the manager, which is given nothing itself and finds them
  // there.
  UIButtonManager& make(std::vector<UIButtonType::Type> types = {}) {
    node.add<UIButtonType>([&](UIButtonType& made) {
      made.lab = label;
      made.types = std::move(types);
    });
    return node.add<UIButtonManager>();
  }
};

TEST_F(UIButtonManagerTest, MakesItsLooksFromTheButton) {
  auto& button = make();
  button.setEnable(false);
  EXPECT_FALSE(button.isEnabled());
  EXPECT_EQ(button.state(), Button::Disabled);
  // Half of gold in each colour with the alpha kept: 1, 0.8, 0.2 become 0.5, 0.4, 0.1. The label
  // turns plain grey instead.
  EXPECT_EQ(sprite.colour(), (Colour{0.5f, 0.4f, 0.1f, 1}));
  EXPECT_EQ(label.colour(), (Colour{0.5f, 0.5f, 0.5f, 1}));
  button.setEnable(true);
  EXPECT_TRUE(button.isEnabled());
  EXPECT_EQ(sprite.colour(), gold);
  EXPECT_EQ(label.colour(), brown);
}

TEST_F(UIButtonManagerTest, ALookSetsPicturesFontsAndColours) {
  auto& button = make({{.colliderEnabled = true,
                        .btn_color = green,
                        .lab_color = gold,
                        .lab_font = {Typeface::Plain, Typeface::Plain, Typeface::Money, Typeface::Plain},
                        .press = "plate_down"}});
  button.setType(0);
  EXPECT_EQ(sprite.colour(), green);
  EXPECT_EQ(label.colour(), gold);
  button.setState(Button::Pressed);
  EXPECT_EQ(sprite.picture(), "plate_down");
  EXPECT_EQ(sprite.colour(), green);
  EXPECT_EQ(label.font(), Typeface::Money);
  button.setState(Button::Normal);
  EXPECT_EQ(sprite.picture(), "plate");
  EXPECT_EQ(label.font(), Typeface::Plain);
}

TEST_F(UIButtonManagerTest, OnlyAChangeDoesAnything) {
  auto& button = make({{.btn_color = green}});
  // The list holds one look, so 0 is the sole valid index; others leave the button as it is.
  button.setType(1);
  button.setType(-1);
  EXPECT_EQ(sprite.colour(), gold) << "there are no such looks";
  button.setType(0);
  button.setEnable(false);
  EXPECT_NE(sprite.colour(), green);
  // Painted by hand to catch a needless repaint: a second setEnable(false) would turn it dark
  // again.
  sprite.setColour(green);
  button.setEnable(false);
  EXPECT_EQ(sprite.colour(), green) << "it is off already";
}

}  // namespace
