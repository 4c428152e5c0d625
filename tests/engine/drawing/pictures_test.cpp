/*
 * Checks the way from a picture's name to the pixels on the screen. Bundles are loaded from texts
 * in memory, sprites ask for pictures by name, and the colour in the middle of a captured screen
 * tells which picture was found. Further tests cover recipes, painted atlases, damaged files, the
 * scale of the window and the release of unused pictures. Log messages are collected, since a
 * problem is reported there while a tile takes the picture's place.
 */
#include "engine/drawing/pictures.h"

#include "engine/base/log.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/files.h"
#include "engine/nodes/stage.h"
#include "tests/support/examples.h"

#include <gmock/gmock.h>

#include <thread>

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

Image plain(int width, int height, std::uint8_t red, std::uint8_t green, std::uint8_t blue) {
  Image image(width, height);
  for (std::size_t i = 0; i < image.pixels.size(); i += 4) {
    image.pixels[i] = red, image.pixels[i + 1] = green, image.pixels[i + 2] = blue, image.pixels[i + 3] = 255;
  }
  return image;
}

// The order of the members matters: the listener writes to "messages", so it comes after it and is
// destroyed before it.
struct PicturesTest : testing::Test {
  Engine engine;
  Pictures& pictures = engine.pictures();
  std::vector<std::string> messages;
  LogListener listener{[this](LogLevel, const std::string& text) { messages.push_back(text); }};

  using Texts = std::map<std::string, std::string>;
  void load(const std::string& bundle, const Texts& files, Sharing sharing = Sharing::Own) {
    ASSERT_TRUE(engine.content().load(bundle, std::make_unique<Files>(files), sharing));
  }
  // The colour in the middle of the screen while a sprite shows the picture there.
  std::string shownColour(Sprite& sprite) {
    // A sprite is stretched to 200 by 200 whatever its picture's size, and without a position of
    // its own it covers the middle of the 1280 by 720 screen.
    sprite.node().setSize({200, 200});
    const Image shot = engine.screen().capture();
    const std::uint8_t* colour = shot.at(640, 360);
    std::string name;
    // A channel counts when it is above half: cyan gives "gb", while black and the dark tile for
    // unknown names give an empty text.
    for (int i = 0; i < 3; ++i) name += colour[i] > 127 ? std::string(1, "rgb"[i]) : "";
    return name;
  }
  // The node belongs to the bundle "game", so the search for the picture starts there.
  Sprite& sprite(const std::string& picture) {
    Node& node = engine.stage().scene().add("sprite");
    node.setBundle("game");
    Sprite& sprite = node.add<Sprite>();
    sprite.setPicture(picture);
    return sprite;
  }
};

// Four bundles' worth of "card" differ only in colour, so the colour names the source: green from
// the own bundle, red from the chosen atlas, blue from the common one. White would come from
// "other", which is neither own nor common and must not be seen.
TEST_F(PicturesTest, ANameLeadsToTheAtlasThenTheOwnBundleThenTheCommonOnesThenATile) {
  const auto box = [](const char* colour) {
    return "<pictures><picture name='card'><box fill='" + std::string(colour) + "'/></picture></pictures>";
  };
  load("common", {{"a.pictures.xml", box("#0000ff")}}, Sharing::Common);
  load("game", {{"a.pictures.xml", box("#00ff00")}, {"b.pictures.xml", box("#ff0000")}});
  load("other", {{"c.pictures.xml", box("#ffffff")}});
  Sprite& card = sprite("card");
  EXPECT_EQ(shownColour(card), "g");
  card.setAtlas(pictures.atlas("b", "game"));
  EXPECT_EQ(shownColour(card), "r");
  card.setPicture("nobody_knows_me");
  EXPECT_TRUE(pictures.find("nobody_knows_me", "game"));
  // The atlas itself admits that it doesn't know the name; the tile comes from the search in
  // Pictures.
  EXPECT_EQ(pictures.atlas("b", "game")->find("nobody_knows_me"), nullptr);
  EXPECT_EQ(shownColour(card), "");
  card.setPicture("card");
  engine.content().unload("game");
  // The old sprite loses its picture with the bundle, while a new one finds the common card.
  EXPECT_EQ(shownColour(card), "");
  EXPECT_EQ(shownColour(sprite("card")), "b");
  EXPECT_EQ(pictures.find("", "game"), nullptr);
  EXPECT_THAT(messages, ElementsAre());
}

TEST_F(PicturesTest, RecipesTakeParametersAndMakeNumberedFrames) {
  load("game", {{"kit.pictures.xml", "<pictures><recipe name='tile' size='20 10' border='4' tint='#ff0000'>"
                                     "<box fill='{tint}'/></recipe></pictures>"},
                {"a.pictures.xml", "<pictures><picture name='blue' like='kit.tile' tint='#0000ff'/>"
                                   "<picture name='red' like='kit.tile' size='30 30'/>"
                                   "<picture name='lamp' frames='4' first='8' size='8 8'>"
                                   "<box fill='#000000 to #00ff00 to #00ff00'/></picture></pictures>"}});
  const AtlasPtr atlas = pictures.atlas("a", "game");
  // Four frames counted from 8 give the numbers 008 to 011, filled up to three digits.
  EXPECT_THAT(atlas->names("lamp_"), ElementsAre("lamp_008", "lamp_009", "lamp_010", "lamp_011"));
  // Blue, red and the four frames of the lamp. The recipe lies in another file and is no picture
  // itself.
  EXPECT_EQ(atlas->names("").size(), 6u);
  EXPECT_EQ(atlas->find("blue")->size, (Vec2{20, 10}));
  EXPECT_EQ(atlas->find("red")->size, (Vec2{30, 30}));
  EXPECT_EQ(atlas->find("red")->border.left, 4);
  EXPECT_EQ(shownColour(sprite("blue")), "b");
  EXPECT_EQ(shownColour(sprite("red")), "r");
  EXPECT_EQ(shownColour(sprite("lamp_008")), "");
  // The colour runs from black to green and then stays green, so the first frame is dark and the
  // third is already fully green.
  EXPECT_EQ(shownColour(sprite("lamp_010")), "g");
  EXPECT_THAT(messages, ElementsAre());
}

// The place of a group is its own affair: the recipe's "at" keeps its own value.
TEST_F(PicturesTest, AGroupShowsARecipeWithItsOwnColoursInItsOwnPlace) {
  load("kit", {{"kit.pictures.xml", "<pictures><recipe name='half' size='20 20' at='-5 0' tint='#0000ff'>"
                                    "<group like='bar'/></recipe>"
                                    "<recipe name='bar'><box size='10 20' at='{at}' fill='{tint}'/></recipe>"
                                    "<recipe name='endless'><group like='endless'/></recipe></pictures>"}},
       Sharing::Common);
  // The bar lies at -5 in its half, and the halves lie at -10 and 10, so the bars are centred at
  // -15 and 5. Five times as large, they cover -100 to -50 and 0 to 50. Only the second half is
  // given the card's tone as its tint.
  load("game", {{"a.pictures.xml", "<pictures><picture name='card' size='40 20' tone='#ff0000'>"
                                   "<group like='kit.half' at='-10 0'/><group like='kit.half' at='10 0' tint='{tone}'/>"
                                   "</picture></pictures>"}});
  Sprite& card = sprite("card");
  std::string colours;
  for (const float x : {-75, -25, 25, 75}) {  // it is shown five times as large
    // Moving the sprite by -x brings its point x to the middle of the screen, where the colour is
    // read.
    card.node().setPosition({-x, 0});
    colours += shownColour(card) + ",";
  }
  EXPECT_EQ(colours, "b,,r,,");
  EXPECT_THAT(messages, ElementsAre());
  // A recipe that contains itself must end in one message and not in endless recursion.
  load("other", {{"a.pictures.xml", "<pictures><picture name='card' like='kit.endless'/></pictures>"}});
  pictures.atlas("a", "other");
  EXPECT_THAT(messages, ElementsAre(HasSubstr("too many recipes")));
}

TEST_F(PicturesTest, TheExampleOfTheReferenceDrawsAsItSays) {
  const char* theme = "<theme><colour name='gold' value='#f2bd4b'/><colour name='panel' value='#43202b'/></theme>";
  load("game", {{"common.theme.xml", theme}, {"a.pictures.xml", formatExamples("pictures").at(0)}}, Sharing::Common);
  const AtlasPtr atlas = pictures.atlas("a", "game");
  EXPECT_EQ(atlas->names().size(), 3u + 12 + 8);
  // Asks for each picture once, so that a fault in any of them would show among the messages.
  for (const std::string& name : atlas->names()) atlas->find(name);
  EXPECT_THAT(messages, ElementsAre());
}

TEST_F(PicturesTest, PaintedAtlasesAreReadAsDrawingToolsWriteThem) {
  // Red left of green, painted at double size; the green one lies turned on the sheet and had its edges cut off.
  Image sheet = plain(60, 40, 255, 0, 0);
  // The upper right square of the sheet is cyan in its first ten rows and green in the ten below,
  // so that the direction of the turn can be seen later.
  for (int y = 0; y < 20; ++y) {
    for (int x = 40; x < 60; ++x) std::copy_n(plain(1, 1, 0, 255, y < 10 ? 255 : 0).at(0, 0), 4, sheet.at(x, y));
  }
  load("game", {{"a.png", writePng(sheet)},
                {"a.json", R"({"frames": {
                   "red.png": {"frame": {"x": 0, "y": 0, "w": 40, "h": 40}, "border": [1, 2, 3, 4]},
                   "green": {"frame": {"x": 40, "y": 0, "w": 20, "h": 20}, "rotated": true, "trimmed": true,
                             "spriteSourceSize": {"x": 0, "y": 20, "w": 20, "h": 20},
                             "sourceSize": {"w": 20, "h": 40}}},
                   "meta": {"scale": "2"}})"}});
  const AtlasPtr atlas = pictures.atlas("a", "game");
  // The sheet is painted at scale 2, so 40 pixels make a size of 20.
  EXPECT_EQ(atlas->find("red")->size, (Vec2{20, 20}));
  EXPECT_EQ(atlas->find("red")->border.top, 4);
  // The size is that of the whole picture before its edges were cut off: 20 by 40 at scale 2 gives
  // 10 by 20.
  EXPECT_EQ(atlas->find("green")->size, (Vec2{10, 20}));
  EXPECT_EQ(shownColour(sprite("red")), "r");
  Sprite& green = sprite("green");
  // Brings the given point of the picture to the middle of the screen. Both points asked for lie
  // in the lower half, one to the left and one to the right.
  const auto at = [&](Vec2 place) {
    green.node().setPosition({-place.x, -place.y});
    return shownColour(green);
  };
  // The turned picture comes back upright: its upper half was cut off, and the sheet's top is its left.
  EXPECT_EQ(at({-50, -50}) + " " + at({50, -50}), "gb g");
  EXPECT_THAT(messages, ElementsAre());
}

TEST_F(PicturesTest, DamageGivesOneMessageAndATile) {
  load("game", {{"a.png", writePng(plain(40, 40, 255, 255, 255)).substr(0, 60)},
                {"a.json", R"({"frames": {"one": {"frame": {"x": 0, "y": 0, "w": 40, "h": 40}},
                                          "two": {"frame": {"x": 0, "y": 0, "w": 40, "h": 40}}}})"},
                {"b.png", "x"},
                {"b.json", R"({"frames": {"huge": {"frame": {"x": 0, "y": 0, "w": 1e9, "h": 4}}}})"},
                {"c.png", "x"},
                {"c.json", "{"},
                {"d.pictures.xml", "<pictures>\n<picture name='odd'>\n<blob/></picture></pictures>"}});
  for (const char* name : {"one", "two", "huge"}) {
    Sprite& tile = sprite(name);
    tile.node().setSize({200, 200});
    // The point lies 40 pixels left of the middle and 60 above it, well inside the sprite. Some
    // blue there shows that a tile is drawn and not nothing.
    EXPECT_GT(engine.screen().capture().at(600, 300)[2], 0) << name;
    // Removed before the next round, or the old tile could be taken for the new one.
    tile.node().destroy();
  }
  pictures.find("odd", "game");
  // "one" and "two" share a damaged sheet, yet it is reported once. Together with the other three
  // files that makes four messages, in whatever order.
  EXPECT_THAT(messages, testing::UnorderedElementsAre(HasSubstr("game/a.json: its PNG is missing or damaged"),
                                                      HasSubstr("game/b.json: damaged atlas"),
                                                      HasSubstr("game/c.json: damaged atlas"),
                                                      HasSubstr("d.pictures.xml:3: \"blob\" is no kind of shape")));
}

TEST_F(PicturesTest, PicturesFollowTheScaleOfTheWindow) {
  load("game", {{"a.pictures.xml", "<pictures><picture name='card' size='20 20'><box/></picture></pictures>"}});
  Sprite& card = sprite("card");
  const PicturePtr picture = pictures.find("card", "game");
  // The part is a fraction of the texture, so multiplied by the texture's width it gives the
  // pixels the picture really has.
  const auto pixels = [&] { return picture->part.width * float(picture->texture->width()); };
  // Called for the drawing alone: the capture brings the picture into use at the first window
  // size.
  shownColour(card);
  EXPECT_FLOAT_EQ(pixels(), 20);
  engine.screen().resize(2560, 1440);
  EXPECT_EQ(engine.screen().capture().at(1280, 720)[0], 255);
  // The window has doubled from 1280 by 720, so 20 units now take 40 pixels. The size in units
  // must not change, or layouts would shift.
  EXPECT_FLOAT_EQ(pixels(), 40);
  EXPECT_EQ(picture->size, (Vec2{20, 20}));
}

TEST_F(PicturesTest, ASheetThatWasDrawnAheadStillFitsAWindowThatHasGrownSince) {
  const char* frames = R"({"frames": {"card": {"frame": {"x": 0, "y": 0, "w": 40, "h": 40}}}, "meta": {"scale": "2"}})";
  // The painted card has 40 pixels for 20 units. The small window needs only 20 of them, the large
  // one all 40.
  for (const auto& [height, pixels] : {std::pair{720, 20}, {1440, 40}}) {
    load("game", {{"a.png", writePng(plain(40, 40, 255, 0, 0))}, {"a.json", frames}});
    engine.screen().resize(1280, 720);
    engine.screen().capture();
    // The sheet is prepared for a height of 720, and only when that is done does the window take
    // its final size. In the second round the prepared sheet is therefore too small and mustn't
    // simply be kept.
    const auto ahead = pictures.drawAhead(pictures.atlases("game"));
    while (pictures.isDrawingAhead()) std::this_thread::yield();
    engine.screen().resize(height * 16 / 9, height);
    engine.screen().capture();
    const PicturePtr card = pictures.find("card", "game");
    EXPECT_FLOAT_EQ(card->part.width * float(card->texture->width()), float(pixels));
    EXPECT_EQ(card->size, (Vec2{20, 20}));
    // Without this the second round would meet the pictures of the first.
    engine.content().unload("game");
  }
}

TEST_F(PicturesTest, WhatNothingUsesIsDroppedAndMadeAnewWhenItIsAskedFor) {
  load("game", {{"kit.pictures.xml", R"(<pictures><picture name="star" size="9 9"><star/></picture></pictures>)"}});
  // A weak pointer watches the picture without keeping it alive; "held" is the test's only lasting
  // hold on it.
  const std::weak_ptr star = pictures.find("star", "game");
  PicturePtr held = star.lock();
  engine.dropUnused();
  EXPECT_EQ(pictures.find("star", "game"), held);
  held = nullptr;
  engine.dropUnused();
  EXPECT_TRUE(star.expired());
  // The bundle is still loaded, so the dropped picture can be made again from its description.
  EXPECT_EQ(pictures.find("star", "game")->size.x, 9);
}

TEST_F(PicturesTest, RoomOnAPageIsUsedAgain) {
  const auto place = [&] { return pictures.addToPage(plain(500, 500, 1, 2, 3)); };
  // Keeps one picture on the page, so the page stays in use while the others come and go.
  const PicturePtr kept = place();
  const Texture* page = kept->texture.get();
  // The picture made here is let go at the end of each round, and its room must serve the next. A
  // hundred of them side by side would need 25 million pixels.
  for (int i = 0; i < 100; ++i) EXPECT_EQ(place()->texture.get(), page);
}

}  // namespace
