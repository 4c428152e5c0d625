/*
 * Shows a picture with another colour in each quarter, and a few made in code, and checks through
 * captured pixels how sprites and picture views lay out, flip, fill, light and shrink them. The
 * fixture loads the picture and makes one node of 200 x 100 for the widgets. seen takes a fresh
 * capture on each call and gives a letter for every point, so a test can change the widget and ask
 * again at once.
 */
#include "engine/drawing/sprite.h"

#include "engine/drawing/picture_view.h"
#include "engine/drawing/pictures.h"
#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/files.h"
#include "engine/nodes/stage.h"

#include <gmock/gmock.h>

namespace {

// A picture of 40 x 40 with a quarter in each colour: red and green above, blue and white below. Its border is 10 wide.
struct SpriteTest : testing::Test {
  SpriteTest() {
    engine.content().load("game", std::make_unique<Files>(std::map<std::string, std::string>{{"a.pictures.xml", R"(
      <pictures><picture name="quarters" size="40 40" border="10">
        <box size="20 20" at="-10 10" fill="#ff0000"/><box size="20 20" at="10 10" fill="#00ff00"/>
        <box size="20 20" at="-10 -10" fill="#0000ff"/><box size="20 20" at="10 -10" fill="#ffffff"/>
      </picture></pictures>)"}}), Sharing::Common);
    node.setSize({200, 100});
  }
  // The letters of what can be seen at points of the design.
  std::string seen(const std::vector<Vec2>& points) {
    const Image shot = engine.screen().capture();
    std::string text;
    for (const Vec2 point : points) {
      const Vec2 pixel = engine.screen().toWindow(point);
      const std::uint8_t* colour = shot.at(static_cast<int>(pixel.x), static_cast<int>(pixel.y));
      // Red counts 1, green 2 and blue 4, so white is 7 and picks w. Two strong colours together
      // give a question mark, none a dot.
      const int kind = (colour[0] > 127) + 2 * (colour[1] > 127) + 4 * (colour[2] > 127);
      text += ".rg?b??w"[kind];
    }
    return text;
  }
  Engine engine;
  Node& node = engine.stage().scene().add("sprite");
};

TEST_F(SpriteTest, EveryKindLaysItsPictureOutInItsWay) {
  Sprite& sprite = node.add<Sprite>();
  sprite.setPicture("quarters");
  const std::vector<Vec2> quarters = {{-50, 25}, {50, 25}, {-50, -25}, {50, -25}};
  EXPECT_EQ(seen(quarters), "rgbw");
  sprite.setFlipX(true);
  EXPECT_EQ(seen(quarters), "grwb");
  sprite.setFlipY(true);
  EXPECT_EQ(seen(quarters), "wbgr");
  sprite.setFlipX(false), sprite.setFlipY(false);

  // Its middle, from 10 to 30, is stretched over 180 x 80: the colours still meet in the middle.
  sprite.setKind(Sprite::Kind::Sliced);
  EXPECT_EQ(seen({{-95, 45}, {-3, 3}, {3, 3}, {95, -45}}), "rrgw");

  sprite.setKind(Sprite::Kind::Tiled);
  // The whole picture repeats every 40 from the lower left corner at (-100, -50), border and all:
  // -55 is 45 from the left, so 5 into the second tile and blue again.
  EXPECT_EQ(seen({{-95, -45}, {-75, -45}, {-55, -45}, {-95, -25}, {-95, -5}}), "bwbrb");

  sprite.setKind(Sprite::Kind::Filled);
  sprite.setFill(0.25f);
  EXPECT_EQ(seen({{-90, 25}, {-40, 25}}), "r.");
  // A quarter of the height of 100 is 25, so what stays is the strip from 25 to 50.
  sprite.setFillFrom(Sprite::From::Top);
  EXPECT_EQ(seen({{-50, 40}, {50, 40}, {-50, 10}}), "rg.");
  sprite.setFill(0);
  EXPECT_EQ(seen(quarters), "....");
}

TEST_F(SpriteTest, WhatGlowsAddsItsLight) {
  node.add<Sprite>().setPicture("quarters");
  Node& above = node.add("above");
  above.setSize(node.size());
  Sprite& light = above.add<Sprite>();
  light.setPicture("quarters");
  // Flipped both ways, the light has white over the red quarter and red over the white one.
  // Without glow it hides what is below; with it, red and white add up to white in both places.
  light.setFlipX(true), light.setFlipY(true);
  const std::vector<Vec2> white = {{-50, 25}, {50, -25}};
  EXPECT_EQ(seen(white), "wr");
  light.setGlows(true);
  EXPECT_EQ(seen(white), "ww");
}

TEST_F(SpriteTest, ItsSizeStaysUnlessItIsFitted) {
  Sprite& sprite = node.add<Sprite>();
  sprite.setPicture("quarters");
  EXPECT_EQ(node.size(), (Vec2{200, 100}));
  sprite.fit();
  EXPECT_EQ(node.size(), (Vec2{40, 40}));
  sprite.setPicture("");
  EXPECT_EQ(seen({{0, 0}}), ".");
}

TEST_F(SpriteTest, ABandOfLightRunsOverAPicture) {
  Image grey(4, 4);
  // Every fourth byte is alpha. The grey of 100 stays under the limit of 127 in seen, so a letter
  // appears only where light is added.
  for (std::size_t i = 0; i < grey.pixels.size(); ++i) grey.pixels[i] = i % 4 == 3 ? 255 : 100;
  PictureView& view = node.add<PictureView>();
  view.setPicture(engine.pictures().whole(grey));
  view.setLightEvery(3);
  const std::vector<Vec2> points = {{-60, 0}, {0, 0}, {60, 0}, {0, 60}};
  EXPECT_EQ(seen(points), "....");
  engine.frame(0.4);  // half-way over it
  EXPECT_EQ(seen(points), ".w..");
  engine.frame(0.6);
  EXPECT_EQ(seen(points), "....");
}

// A cut corner may come to lie a hair outside of the texture.
TEST_F(SpriteTest, APictureStaysWhileTheLightComesAndGoes) {
  Image white(7, 7);
  std::ranges::fill(white.pixels, std::uint8_t(255));
  PictureView& view = node.add<PictureView>();
  view.setPicture(engine.pictures().whole(white));
  for (int step = 36; step < 48; ++step) {
    view.setLightAt(static_cast<float>(step) / 100);
    EXPECT_EQ(seen({{0, 0}}), "w") << step;
  }
}

TEST_F(SpriteTest, FineDetailOfALargePictureDoesNotFlickerWhenItIsSmall) {
  Image lines(256, 256);  // one white column in eight
  for (std::size_t i = 0; i < lines.pixels.size(); ++i) lines.pixels[i] = i % 4 == 3 || i / 4 % 8 == 0 ? 255 : 0;
  PictureView& view = node.add<PictureView>();
  view.setPicture(engine.pictures().whole(lines));
  node.setSize({32, 32});
  const Image shown = engine.screen().capture();
  // Eight columns shrink into one pixel, so the average is 255 / 8, about 32. Picking single
  // columns would give 0 or 255.
  for (int x = -12; x < 12; ++x) EXPECT_NEAR(shown.at(shown.width / 2 + x, shown.height / 2)[0], 32, 14) << x;
}

TEST_F(SpriteTest, APartOfAPictureFillsTheBounds) {
  PictureView& view = node.add<PictureView>();
  view.setPicture(engine.pictures().find("quarters", "game"));
  EXPECT_EQ(view.pictureSize(), (Vec2{40, 40}));
  // The part is given in shares of the picture, here the right half at full height, so green and
  // white spread over the whole node.
  view.setPart({0.5f, 0, 0.5f, 1});
  EXPECT_EQ(seen({{-50, 25}, {50, -25}}), "gw");
}

}  // namespace
