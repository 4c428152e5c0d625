/*
 * Checks a label's measured size, its mesh and the colours in it, without drawing a window. Text
 * and settings go in through the setters, textSize() answers at once, and mesh() builds the quads
 * for a given scale. The fixture's box of 200 by 60 and letter size of 20 are what the expected
 * numbers rest on.
 */
#include "engine/text/label.h"

#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/nodes/stage.h"

#include <gmock/gmock.h>

namespace {

// Counts how often the mesh is really built, which tells a cached mesh from a new one.
struct CountingLabel : Label {
  void build(Mesh& mesh) override {
    ++builds;
    Label::build(mesh);
  }
  int builds = 0;
};

struct LabelTest : testing::Test {
  Engine engine;
  Node& node = engine.stage().scene().add("label");
  CountingLabel& label = node.add<CountingLabel>();

  LabelTest() {
    node.setSize({200, 60});
    label.setSize(20);
  }
  // The points of the mesh lie four by four, in the order in which they are drawn.
  using Colours = std::vector<std::array<std::uint8_t, 4>>;
  // Takes the first corner of each quad for the whole quad, in drawing order.
  Colours coloursOfQuads() {
    Colours colours;
    const auto& points = label.mesh(1).points();
    for (std::size_t i = 0; i < points.size(); i += 4) colours.push_back(points[i].colour);
    return colours;
  }
};

TEST_F(LabelTest, SizeIsKnownRightAfterTheTextWasSet) {
  label.setText("888");
  const float three = label.textSize().x;
  label.setText("888888");
  EXPECT_FLOAT_EQ(label.textSize().x, 2 * three);
  EXPECT_FLOAT_EQ(label.textSize().y, 20);
  label.setSpacing(5);
  // Spacing goes between letters: six digits have five gaps of 5.
  EXPECT_FLOAT_EQ(label.textSize().x, 2 * three + 5 * 5);
}

TEST_F(LabelTest, SettingTheSameTextAgainCostsNothing) {
  label.setText("1,234");
  label.mesh(1);
  label.setText("1,234");
  label.mesh(1);
  EXPECT_EQ(label.builds, 1);
  label.setText("1,235");
  label.mesh(1);
  EXPECT_EQ(label.builds, 2);
}

TEST_F(LabelTest, ShrinksIntoItsBoxOnRequest) {
  label.setShrinks(true);
  for (const char* text : {"12,345,678,901,234,567", "Honorificabilitudinitatibus",
                           "These are many short words that need several lines"}) {
    label.setText(text);
    const Vec2 shrunk = label.textSize();
    EXPECT_LE(shrunk.x, 200) << text;
    EXPECT_LE(shrunk.y, 60) << text;
    // The lower bounds catch a label that shrinks further than it has to.
    EXPECT_TRUE(shrunk.x > 180 || shrunk.y > 50) << text;
    // In a box wide enough for one line the text returns to its full size of 20, so shrinking must
    // start from the size that was set and not from the last result. The old box is put back for
    // the next text.
    node.setSize({2000, 60});
    EXPECT_FLOAT_EQ(label.textSize().y, 20) << text;
    node.setSize({200, 60});
  }
}

TEST_F(LabelTest, StandsAtTheSamePlaceInEveryWindow) {
  label.setText("Golden age, golden times and [b]golden coins[/b]");
  const auto leftAndLower = [&](float scale) {
    engine.screen().resize(static_cast<int>(1280 * scale), static_cast<int>(720 * scale));
    // Starts beyond the box of 200 by 60, so that the first point already replaces it.
    Vec2 corner{1000, 1000};
    for (const Mesh::Point& point : label.mesh(scale).points()) {
      corner = {std::min(corner.x, point.at.x), std::min(corner.y, point.at.y)};
    }
    return corner;
  };
  const Vec2 normal = leftAndLower(1);
  for (const float scale : {0.7f, 1.3f, 2.5f}) {
    const Vec2 scaled = leftAndLower(scale);
    // The points are in the label's own units at any scale; only the rounding of letters to the
    // window's pixels may move them a little.
    EXPECT_NEAR(scaled.x, normal.x, 2) << scale;
    EXPECT_NEAR(scaled.y, normal.y, 2) << scale;
  }
}

TEST_F(LabelTest, OutlinesLieBelowAllLettersAndEmojiKeepTheirColours) {
  const std::array<std::uint8_t, 4> red{255, 0, 0, 255}, blue{0, 0, 255, 255}, white{255, 255, 255, 255};
  label.setColour({1, 0, 0, 1});
  label.setOutlineColour({0, 0, 1, 1});
  label.setOutline(true);
  label.setText("ab🎲");
  // Both outlines come before both letters, since an outline drawn later would cover its
  // neighbour. The emoji has no outline quad and stays white, which leaves its picture untinted.
  EXPECT_EQ(coloursOfQuads(), Colours({blue, blue, red, red, white}));
}

TEST_F(LabelTest, LooksAsItsLayoutTells) {
  const auto data = readData(R"(<Label text="b12" pictures="roulette" font="money" align="right" lines="no"/>)", "");
  // Made by class name and filled from XML, as a layout does it. It is a second label on the node,
  // beside the fixture's.
  auto& told = dynamic_cast<Label&>(ComponentClass::find("Label")->addTo(node));
  EXPECT_TRUE(readFields(&told, told.componentClass()->fields(), *data, {node, node, "", *data}));
  const float withoutPictures = told.textSize().x;
  told.setPictures(nullptr);
  told.setText("12");
  EXPECT_EQ(told.font(), Typeface::Money);
  // The token "b12" must have been measured like the bare digits 12.
  EXPECT_NEAR(told.textSize().x, withoutPictures, 0.01);
}

}  // namespace
