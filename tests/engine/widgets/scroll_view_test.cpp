/*
 * Checks how a list scrolls by finger, by throw, by bar and by code, how pages come to rest in the
 * middle, and how a grid lays out children. One fixture puts ten rows into an opening four rows
 * high, the other puts three pages into an opening one page wide. Touches go in through the engine
 * and frames carry the movement on; the results are read from the view's offset, from world
 * positions and from the shared list, where clicks and the reports of the centring are noted.
 */
#include "engine/widgets/scroll_view.h"

#include "engine/drawing/panel.h"
#include "engine/text/label.h"
#include "engine/widgets/centring.h"
#include "engine/widgets/grid.h"
#include "engine/widgets/scroll_bar.h"
#include "widgets_test.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// A list 200 high with ten rows of 50; row 0 stands at y 75 at first.
struct ScrollViewTest : WidgetsTest {
  Node& list = place(scene, "list", {0, 0}, {300, 200});
  Node& rows = list.add("rows");
  ScrollView& view = list.add<ScrollView>();
  Grid& grid = rows.add<Grid>();
  ScrollViewTest() {
    grid.cell = {300, 50};
    grid.perLine = 1;
    for (int i = 0; i < 10; ++i) add<TouchArea>(rows, "row" + std::to_string(i), {0, 0}, {300, 50});
    frame();
  }
  // The world position turned back into the design's units. Row 0 stands at 75 because the opening
  // reaches up to 100 and half a row is 25; scrolling on makes the value grow.
  float heightOf(int row) { return rows.child(row).worldPosition().y * Node::pixelsPerUnit; }
};

TEST_F(ScrollViewTest, StartsAtTheTop) {
  EXPECT_NEAR(heightOf(0), 75, 0.01);
  // Ten rows of 50 are 500, less the 200 that are seen.
  EXPECT_FLOAT_EQ(view.range().to, 300);
  auto& panel = list.add<Panel>();
  panel.setClips(true);
  // The soft edge takes 10 at the top and at the bottom, so 180 are left to see: the first row
  // moves down by 10 and the range grows to 500 - 180 = 320.
  panel.setSoftness({0, 10});
  frame();
  EXPECT_NEAR(heightOf(0), 65, 0.01) << "below the soft edge";
  EXPECT_FLOAT_EQ(view.range().to, 320);
}

TEST_F(ScrollViewTest, ADragThatStartsOnARowScrollsAndClicksNothing) {
  // Five steps of 20: the first one is spent on recognising the drag, so the list follows for 80.
  drag({0, 0}, {0, 100}, 5);
  EXPECT_NEAR(view.offset(), 80, 0.1) << "it takes hold where the finger is known to drag";
  wait(0.2);
  release({0, 100});
  wait(0.5);
  EXPECT_NEAR(view.offset(), 80, 0.1) << "a finger that rested before it left throws nothing";
  EXPECT_THAT(taken(), IsEmpty());
  // At offset 80 row 2 has its middle at 55 and reaches from 30 to 80, so this point lies on it.
  tap({0, 75});
  EXPECT_THAT(taken(), ElementsAre("row2"));
}

TEST_F(ScrollViewTest, AThrownListGlidesOnAndATouchStopsItWithoutAClick) {
  drag({0, 0}, {0, 60}, 4);
  release({0, 60});
  const float left = view.offset();
  wait(0.1);
  EXPECT_GT(view.offset(), left + 30);
  // This press lands on a row while the list still glides. It stops the list, and its release must
  // not count as a click on that row.
  press({0, 0});
  frame();
  const float stopped = view.offset();
  release({0, 0});
  wait(0.5);
  EXPECT_FLOAT_EQ(view.offset(), stopped);
  EXPECT_THAT(taken(), IsEmpty());
}

TEST_F(ScrollViewTest, BeyondTheEndItPullsAgainstASpringAndComesBack) {
  // The finger goes 180 the wrong way from the top. The list gives way, but by less than 100, and
  // is back at exactly 0 within a second.
  drag({0, 90}, {0, -90}, 6);
  EXPECT_LT(view.offset(), -20);
  EXPECT_GT(view.offset(), -100);
  release({0, -90});
  wait(1);
  EXPECT_FLOAT_EQ(view.offset(), 0);
}

TEST_F(ScrollViewTest, GlidesTheSameWayAtAnyFrameRate) {
  const auto thrown = [&](double frameTime) {
    // Both throws start from the same place and are made with the same frames; just the glide
    // afterwards runs at the given frame time.
    view.toStart();
    drag({0, 0}, {0, 60}, 4);
    release({0, 60});
    frame();
    for (double time = 0; time < 0.4; time += frameTime) frame(frameTime);
    return view.offset();
  };
  const float smooth = thrown(0.01);
  EXPECT_NEAR(thrown(0.1), smooth, 0.1);
}

TEST_F(ScrollViewTest, AnOffsetSetByHandStopsEverything) {
  drag({0, 0}, {0, 60}, 3);
  // The finger is still down. Its last 30 must not be followed, or the offset would be near 150
  // and outside the tolerance.
  view.setOffset(120);
  move({0, 90});
  release({0, 90});
  frame();
  EXPECT_NEAR(view.offset(), 120, 20);
  view.setOffset(5000);
  frame();
  EXPECT_FLOAT_EQ(view.offset(), 300) << "never beyond the end";
  view.toStart();
  EXPECT_NEAR(heightOf(0), 75, 0.01);
}

TEST_F(ScrollViewTest, SwitchedOffOrWithLittleContentItStays) {
  view.setEnabled(false);
  drag({0, 0}, {0, 30}, 3);
  release({0, 30});
  wait(0.5);
  EXPECT_FLOAT_EQ(view.offset(), 0);
  view.setEnabled(true);
  // Three rows of 50 are left, which fit into 200, so there is nothing to scroll.
  for (int i = 3; i < 10; ++i) rows.child(i).hide();
  grid.layOut();
  drag({0, 0}, {0, 30}, 3);
  release({0, 30});
  wait(0.5);
  EXPECT_FLOAT_EQ(view.offset(), 0);
}

TEST_F(ScrollViewTest, AnAreaElsewhereScrollsItOncePointedAtIt) {
  TouchArea& handle = add<TouchArea>(scene, "handle", {400, 0}, {100, 200});
  drag({400, 0}, {400, 60}, 3);
  release({400, 60});
  frame();
  EXPECT_FLOAT_EQ(view.offset(), 0);
  handle.scrolls = view;
  // The area lies outside the list, so the drag reaches the view through scrolls alone. After the
  // first of three steps of 20 about 40 are left to follow.
  drag({400, 0}, {400, 60}, 3);
  EXPECT_GT(view.offset(), 30);
}

TEST_F(ScrollViewTest, ALongTextScrollsToItsLastLine) {
  rows.destroy();
  Node& text = place(list, "text", {0, 0}, {300, 200});
  auto& label = text.add<Label>();
  label.setVerticalAlign(Label::VerticalAlign::Top);
  view.content = text;
  EXPECT_FLOAT_EQ(view.range().to, 0);
  label.setText("1\n2\n3\n4\n5\n6\n7\n8\n9\n10\n11\n12\n13\n14\n15\n16");
  // The range comes from the height of the written text, not from the node, which stays 200 high,
  // and it is up to date without a frame.
  EXPECT_FLOAT_EQ(view.range().to, label.textSize().y - 200);
  EXPECT_GT(view.range().to, 100);
}

TEST_F(ScrollViewTest, AScrollBarAndItsViewFollowEachOther) {
  Node& track = place(scene, "track", {200, 0}, {10, 200});
  // The function is handed the new bar, so its direction and its thumb are set as part of adding
  // it.
  auto& bar = track.add<ProgressBar>([&](ProgressBar& made) {
    made.from = Sprite::From::Top;
    made.thumb = place(track, "thumb", {0, 0}, {10, 10});
  });
  track.add<ScrollBar>().view = view;
  view.setOffset(150);
  frame();
  // 150 is half of the range of 300. The thumb takes 200/500 of a track of 200, which is 80.
  EXPECT_FLOAT_EQ(bar.value(), 0.5f);
  EXPECT_FLOAT_EQ(bar.thumb->size().y, 80) << "as much of the track as of the content is seen";
  bar.setValue(1);
  frame();
  EXPECT_FLOAT_EQ(view.offset(), 300);
  // At the end the thumb's lower edge is at -100, so its middle is half of 80 higher.
  EXPECT_FLOAT_EQ(bar.thumb->position().y, -60);
  // Two rows of 50 fit into the opening, and without anything to scroll the thumb disappears.
  for (int i = 2; i < 10; ++i) rows.child(i).hide();
  grid.layOut();
  frame();
  EXPECT_FALSE(bar.thumb->isShown());
}

// Three pages of 300, each with the list's height.
struct CentringTest : WidgetsTest {
  Node& strip = place(scene, "strip", {0, 0}, {300, 200});
  Node& pages = strip.add("pages");
  ScrollView& view = strip.add<ScrollView>();
  Grid& grid = pages.add<Grid>();
  Centring& centring = pages.add<Centring>();
  CentringTest() {
    view.direction = ScrollView::Direction::Horizontal;
    grid.cell = {300, 200};
    for (int i = 0; i < 3; ++i) add<TouchArea>(pages, "page" + std::to_string(i), {0, 0}, {300, 200});
    // "to" is noted when a move to a page begins and "at" when it has come to rest. The page that
    // is in the middle from the start is not reported.
    centring.begins.add([this] { heard.push_back("to " + centring.centred()->name()); });
    centring.rests.add([this] { heard.push_back("at " + centring.centred()->name()); });
    frame();
  }
  float middleOf(int page) { return pages.child(page).worldPosition().x * Node::pixelsPerUnit; }
};

TEST_F(CentringTest, AtFirstTheFirstOneIsInTheMiddleHoweverNarrow) {
  grid.cell = {100, 200};
  grid.layOut();
  frame();
  EXPECT_NEAR(middleOf(0), 0, 0.01);
  // Offset 0 puts three pages of 100 flush into the 300, with page1 in the middle. The start is
  // therefore not offset 0 here, and toStart must be used to reach page0.
  view.setOffset(0);
  EXPECT_EQ(centring.centred()->name(), "page1");
  view.toStart();
  EXPECT_EQ(centring.centred()->name(), "page0");
}

TEST_F(CentringTest, ASwipeGoesToTheNextPage) {
  EXPECT_EQ(centring.centred()->name(), "page0");
  // The finger moves less than half a page, so the nearest page would still be page0; it is the
  // speed at the release that leads on to page1.
  drag({50, 0}, {-50, 0}, 4);
  release({-50, 0});
  frame();
  EXPECT_THAT(taken(), ElementsAre("to page1"));
  wait(1);
  EXPECT_THAT(taken(), ElementsAre("at page1"));
  EXPECT_NEAR(middleOf(1), 0, 0.01);
}

TEST_F(CentringTest, ASlowDragThatStopsHalfWayGoesBack) {
  drag({50, 0}, {-50, 0}, 4);
  // After the rest no speed is left, so the nearest page wins. It is reported although it was the
  // centred one before.
  wait(0.2);
  release({-50, 0});
  wait(1);
  EXPECT_THAT(taken(), ElementsAre("to page0", "at page0"));
}

TEST_F(CentringTest, CodeMovesItSoftlyOrAtOnce) {
  centring.centre(pages.child(2));
  // Without the second argument nothing has moved yet when the call returns; with true, below, the
  // page is in place before the next frame.
  EXPECT_NEAR(middleOf(0), 0, 0.01);
  wait(1);
  EXPECT_NEAR(middleOf(2), 0, 0.01);
  centring.centre(pages.child(1), true);
  EXPECT_NEAR(middleOf(1), 0, 0.01);
  frame();
  EXPECT_THAT(taken(), ElementsAre("to page2", "at page2", "to page1", "at page1"));
}

TEST_F(CentringTest, AListenerMayDestroyThePage) {
  // The target disappears while the move to it begins, and the frames that follow must do without
  // it.
  centring.begins.add([this] { pages.child(1).destroy(); });
  centring.centre(pages.child(1));
  wait(1);
  EXPECT_EQ(pages.childCount(), 2);
}

TEST(GridTest, LaysOutShownChildrenInTheirOrder) {
  Engine engine;
  Node& node = engine.stage().scene().add("grid");
  Grid& grid = node.add<Grid>();
  grid.cell = {10, 20};
  grid.perLine = 2;
  // The hidden child takes up no cell. The name is compared as a string, because two char pointers
  // would be compared by address.
  for (const char* name : {"d", "hidden", "a", "c"}) node.add(name).setShown(name != std::string("hidden"));
  const auto places = [&] {
    std::vector<std::string> found;
    for (const Node* child : node.children()) {
      if (!child->isShown()) continue;
      std::ostringstream text;
      text << child->name() << " " << child->position().x << " " << child->position().y;
      found.push_back(text.str());
    }
    return found;
  };
  engine.frame(0.02);
  // Three cells at two a line make two columns and two lines, laid out around the middle: x is -5
  // or 5, y is 10 or -10.
  EXPECT_THAT(places(), ElementsAre("d -5 10", "a 5 10", "c -5 -10"));
  grid.comesBefore = [](const Node& one, const Node& two) { return one.name() < two.name(); };
  grid.fill = Grid::Fill::Columns;
  grid.cell = {20, 20};
  // Puts the work off until the next frame, so the places are unchanged right after it.
  grid.layOutLater();
  EXPECT_THAT(places(), ElementsAre("d -5 10", "a 5 10", "c -5 -10"));
  engine.frame(0.02);
  // Sorted, the order is a, c, d, and columns are filled first: a above c, then d at the right.
  // The list here still follows the children's own order, which the sorting does not touch.
  EXPECT_THAT(places(), ElementsAre("d 10 10", "a -10 10", "c -10 -10"));
}

}  // namespace
