/*
 * Checks how anchors hold a node to the edges of its parent or of the screen, and how a screen fit
 * scales a scene to the window. Sizes are changed first, then a frame lets the anchor apply
 * itself, then the node's place is read. Positions count from the centre with y upwards, so half a
 * width or height appears in each expected number.
 */
#include "engine/widgets/anchor.h"

#include "engine/drawing/screen.h"
#include "engine/widgets/screen_fit.h"
#include "widgets_test.h"

namespace {

struct AnchorTest : WidgetsTest {
  Node& frameNode = place(scene, "frame", {100, 0}, {400, 200});
  Node& node = place(frameNode, "node", {0, 0}, {50, 50});
  Anchor& anchor = node.add<Anchor>();
};

TEST_F(AnchorTest, OneEdgeMovesTwoStretch) {
  anchor.right = 10;
  anchor.bottom = 20;
  anchor.top = 30;
  frame();
  // The right edge is at 200 - 10 = 190, so the centre lies 25 left of it at 165. Top 70 and
  // bottom -80 give a height of 150 around -5.
  EXPECT_EQ(node.position(), Vec3(165, -5));
  EXPECT_EQ(node.size(), (Vec2{50, 150}));
}

TEST_F(AnchorTest, HoldsAtStartAlwaysOrWhenAsked) {
  anchor.left = 0;
  const auto placeAfterResizing = [&](Anchor::When when, float width) {
    anchor.when = when;
    frameNode.setSize({width, 200});
    frame();
    return node.position().x;
  };
  // Uses up the start at width 400: -200 + 25 = -175. Later frames leave it there until the mode
  // is Always, which gives -300 + 25 = -275.
  frame();
  EXPECT_FLOAT_EQ(placeAfterResizing(Anchor::When::Start, 600), -175);
  EXPECT_FLOAT_EQ(placeAfterResizing(Anchor::When::Always, 600), -275);
  EXPECT_FLOAT_EQ(placeAfterResizing(Anchor::When::Asked, 800), -275);
  anchor.apply();
  EXPECT_FLOAT_EQ(node.position().x, -375);
}

TEST_F(AnchorTest, TheEdgeOfTheScreenIsFollowedWhenTheWindowChanges) {
  anchor.left = 0;
  anchor.toScreen = true;
  frameNode.setScale(2);
  frame();
  // The node's left edge in screen units, so the scale and offset of its parent are included.
  const auto leftEdge = [&] { return node.placement().point({-25, 0}).x; };
  EXPECT_FLOAT_EQ(leftEdge(), -640);
  engine.screen().resize(1440, 720);
  frame();
  EXPECT_FLOAT_EQ(leftEdge(), -720);
}

TEST_F(AnchorTest, OnlyALongPhoneHasRoomForItsNotch) {
  anchor.left = 0;
  anchor.toScreen = anchor.clearOfNotch = true;
  // At width 1360 the screen's edge is at -680, but the node stays at -640, where it also stands
  // at 1280. At 1600 it is 76 inside the edge at -800.
  const std::map<int, float> edges{{1280, -640}, {1360, -640}, {1600, -724}};
  for (const auto& [width, edge] : edges) {
    engine.screen().resize(width, 720);
    frame();
    EXPECT_FLOAT_EQ(node.placement().point({-25, 0}).x, edge) << width;
  }
}

TEST(ScreenFitTest, AWideWindowFitsTheHeightUnlessTheSceneAsksForTheWidth) {
  Engine engine;
  Node& root = engine.stage().scene().add("root");
  Node& edge = root.add("edge");
  edge.setPosition({640, 360});
  auto& fit = root.add<ScreenFit>();
  const auto corner = [&] { return engine.screen().toWindow(edge.placement().origin.flat()); };
  engine.screen().resize(2160, 1080);
  // Fitting the height scales by 1080 / 720 = 1.5, so the corner is at 1080 + 640 * 1.5 = 2040.
  // Fitting the width scales by 2160 / 1280 and brings it to 2160.
  EXPECT_EQ(corner(), (Vec2{2040, 0}));
  fit.setFit(ScreenFit::Fit::Width);
  EXPECT_FLOAT_EQ(corner().x, 2160);
  engine.screen().resize(1280, 1280);
  // The width still decides, at scale 1: the corner is 360 above the middle of the window, at 640
  // - 360 = 280.
  EXPECT_EQ(corner(), (Vec2{1280, 280}));
  fit.setFit(ScreenFit::Fit::Height);
  EXPECT_FLOAT_EQ(corner().y, 0);
}

}  // namespace
