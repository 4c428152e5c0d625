/*
 * Draws small trees of coloured widgets with a whole engine and reads single pixels back, to pin
 * down order, clipping, alpha, layers and scaling. Tests place plates with add, take a picture
 * with draw and ask at for the colour at a point, which toWindow turns into a pixel. A change to
 * the tree doesn't show in at until draw is called again. Some tests also hold covers and
 * isVisible against the picture.
 */
#include "engine/drawing/screen.h"

#include "engine/drawing/panel.h"
#include "engine/drawing/pictures.h"
#include "engine/drawing/view.h"
#include "engine/drawing/widget.h"
#include "engine/engine.h"
#include "engine/nodes/stage.h"

#include <gmock/gmock.h>

namespace {

struct Plate : Widget {
  void build(Mesh& mesh) override {
    mesh.addPlain(node().bounds(), colour());
    ++builds;
  }
  int builds = 0;
};

// build dereferences the picture, so it has to be set before the first draw.
struct Photo : Widget {
  void build(Mesh& mesh) override { mesh.add(*picture, node().bounds(), colour()); }
  PicturePtr picture;
};

constexpr Colour red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};

struct ScreenTest : testing::Test {
  // Declared first, because scene is a reference taken out of it during construction.
  Engine engine;
  Node& scene = engine.stage().scene();
  Image shot;

  Plate& add(Node& parent, Colour colour, Vec2 at = {}, Vec2 size = {100, 100}) {
    Node& node = parent.add("plate");
    node.setPosition(at);
    node.setSize(size);
    Plate& plate = node.add<Plate>();
    plate.setColour(colour);
    return plate;
  }
  // The colour at a point of the design, one letter for each of red, green and blue that is strong.
  std::string at(Vec2 point) {
    const Vec2 pixel = engine.screen().toWindow(point);
    const std::uint8_t* colour = shot.at(static_cast<int>(pixel.x), static_cast<int>(pixel.y));
    std::string name;
    for (int i = 0; i < 3; ++i) name += colour[i] > 127 ? std::string(1, "rgb"[i]) : "";
    return name;
  }
  void draw() { shot = engine.screen().capture(); }
};

TEST_F(ScreenTest, PanelsThenDepthThenPlaceInTheTreeDecideWhatLiesAbove) {
  Node& low = scene.add("low");
  Node& high = scene.add("high");
  Panel& lowPanel = low.add<Panel>();
  Panel& highPanel = high.add<Panel>();
  highPanel.setDepth(-1);
  Plate& first = add(low, red);
  add(low, green);
  // Depth 9 counts only within its panel: blue still lies under the low panel, because its own
  // panel is at -1.
  add(high, blue).node().setDepth(9);
  const auto top = [&] { return draw(), at({0, 0}); };
  EXPECT_EQ(top(), "g");
  first.node().setDepth(1);
  EXPECT_EQ(top(), "r");
  highPanel.setSortingOrder(1);
  EXPECT_EQ(top(), "b");
  lowPanel.setSortingOrder(1);
  EXPECT_EQ(top(), "r");
  Plate& last = add(low, green);
  last.setBehind(first);
  EXPECT_EQ(top(), "r");
  last.setBehind(nullptr);
  last.setInFrontOf(first);
  EXPECT_EQ(top(), "g");
}

// Plain plates share a texture that the photo between them doesn't have.
TEST_F(ScreenTest, WhatIsDrawnInOneCallKeepsItsPlaceInTheOrder) {
  add(scene, red);
  Node& node = scene.add("photo");
  node.setPosition({50, 0});
  node.setSize({100, 100});
  Image white(4, 4);
  std::ranges::fill(white.pixels, std::uint8_t(255));
  Photo& photo = node.add<Photo>();
  photo.picture = engine.pictures().whole(white);
  photo.setColour(blue);
  // Green covers 50 to 150 and the photo 0 to 100. Were green drawn together with the first red
  // plate, the photo would hide it at 75 and the string would read rbbgr.
  add(scene, green, {100, 0});
  add(scene, red, {300, 0});
  draw();
  EXPECT_EQ(at({-25, 0}) + at({25, 0}) + at({75, 0}) + at({125, 0}) + at({300, 0}), "rbggr");
}

TEST_F(ScreenTest, AMeshIsBuiltOnlyWhenItChanged) {
  Plate& plate = add(scene, red);
  draw();
  plate.node().setPosition({10, 10});
  plate.node().setAlpha(0.5f);
  draw();
  EXPECT_EQ(plate.builds, 1);
  plate.node().setSize({20, 20});
  draw();
  EXPECT_EQ(plate.builds, 2);
}

TEST_F(ScreenTest, AlphaMultipliesDownTheTree) {
  Node& window = scene.add("window");
  add(window, red).node().setAlpha(0.5f);
  window.setAlpha(0.5f);
  draw();
  // 255 x 0.5 x 0.5 is 63.75; with the window back at full alpha it is 127.5.
  EXPECT_NEAR(shot.at(640, 360)[0], 64, 1);
  window.setAlpha(1);
  draw();
  EXPECT_NEAR(shot.at(640, 360)[0], 128, 1);
}

TEST_F(ScreenTest, PanelsCutWhatLiesInThemEvenTurnedAndWithSoftEdges) {
  Node& list = scene.add("list");
  Panel& panel = list.add<Panel>();
  list.setSize({200, 100});
  Plate& plate = add(list, red, {}, {400, 400});
  const auto seen = [&](Vec2 point) { return draw(), at(point) == "r" && plate.covers(point); };
  EXPECT_TRUE(seen({150, 0}));
  panel.setClips(true);
  EXPECT_TRUE(seen({95, 0}));
  EXPECT_FALSE(seen({105, 0}));
  panel.setClipOffset({20, 0});
  EXPECT_TRUE(seen({105, 0}));
  // The offset has moved the cut to -80 to 120. Turned with the list, that range now runs upwards,
  // and sideways only 50 remain to each side, which leaves 60 out.
  list.setAngle(90);
  EXPECT_TRUE(seen({0, 105}));
  EXPECT_FALSE(seen({60, 0}));
  // The edge at 120 fades over 40: at 100 half is left, at 110 a quarter, and 70 lies 50 inside,
  // beyond the fade.
  panel.setSoftness({40, 0});
  draw();
  const auto strength = [&](Vec2 point) {
    const Vec2 pixel = engine.screen().toWindow(point);
    return shot.at(static_cast<int>(pixel.x), static_cast<int>(pixel.y))[0];
  };
  EXPECT_NEAR(strength({0, 100}), 128, 5);
  EXPECT_NEAR(strength({0, 110}), 64, 5);
  EXPECT_EQ(strength({0, 70}), 255);
  EXPECT_TRUE(plate.isVisible());
  plate.node().setPosition({400, 0});
  EXPECT_FALSE(plate.isVisible());
}

TEST_F(ScreenTest, AViewTakesItsLayersOutOfThePictureOrTurnsThem) {
  Plate& plate = add(scene, red, {200, 0});
  plate.node().setLayer(9);
  add(scene, green, {-200, 0});
  View& view = scene.add("view").add<View>();
  view.setLayers({9});
  view.node().setAngle(90);
  draw();
  EXPECT_EQ(at({0, 200}) + at({-200, 0}), "rg");
  EXPECT_TRUE(plate.covers({0, 200}));
  EXPECT_FALSE(plate.covers({200, 0}));
  // A layer that a view has taken stays out of the main picture even while that view is off, so
  // only green is left.
  view.setEnabled(false);
  draw();
  EXPECT_EQ(at({0, 200}) + at({-200, 0}), "g");
  EXPECT_FALSE(plate.isVisible());
}

TEST_F(ScreenTest, TheDesignFitsWindowsOfAnyShape) {
  struct Case {
    int width, height;
    float scale;
  };
  add(scene, red, {590, 310});
  // The smaller of width / 1280 and height / 720 wins: 2160 x 1080 gives 1.6875 and 1.5, so 1.5,
  // and 300 x 900 is held by its width.
  for (const auto& [width, height, scale] : {Case{1920, 1080, 1.5f}, Case{2160, 1080, 1.5f}, Case{1280, 1000, 1},
                                             Case{300, 900, 300.f / 1280}}) {
    engine.screen().resize(width, height);
    EXPECT_FLOAT_EQ(engine.screen().scale(), scale);
    draw();
    EXPECT_EQ(shot.width, width);
    EXPECT_EQ(at({630, 350}), "r") << width;
    EXPECT_EQ(at({530, 250}), "") << width;
    EXPECT_NEAR(engine.screen().toDesign(engine.screen().toWindow({12, 34})).y, 34, 0.01);
  }
}

}  // namespace
