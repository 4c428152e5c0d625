/*
 * Checks the loading bar by the percentage in its label. One test uses the plain layout, where a
 * value shows at once; the other uses a variant with autoRun, where the bar moves frame by frame
 * and reports its end through complete_event.
 */
#include "account/startup/loading_slider.h"

#include "account/account.h"
#include "engine/layouts/files.h"
#include "engine/text/label.h"
#include "tests/support/shell_test.h"

namespace {

struct LoadingSliderTest : ShellTest {
  LoadingSliderTest() { registerAccount(); }
  authLoading_SliderController& make(const char* layout) {
    return *loadLayout(engine.stage().scene(), layout, QORTool::app).get<authLoading_SliderController>();
  }
  static std::string text(const authLoading_SliderController& bar) {
    return bar.node().findDescendant("loading_value_lab")->get<Label>()->text();
  }
};

TEST_F(LoadingSliderTest, TakesValuesOnlyWhileItIsOpenAndMovesBackWhenAllowed) {
  auto& bar = make("start_bar");
  bar.SetLoadingSlider(0.5f);
  EXPECT_EQ(text(bar), "0 %");
  bar.openView();
  bar.SetLoadingSlider(0.5f);
  // The false forbids going back, so 50 % stays. The call below allows it by default, and 3 of 10
  // brings the bar down to 30 %.
  bar.SetLoadingSlider(0.3f, false);
  EXPECT_EQ(text(bar), "50 %");
  bar.SetLoadingSlider(3, 10);
  EXPECT_EQ(text(bar), "30 %");
  bar.SetLoadingSlider(0);
  EXPECT_EQ(text(bar), "0 %");
}

TEST_F(LoadingSliderTest, RunsToItsEndAndTellsOnce) {
  engine.content().load("bars", std::make_unique<Files>(std::map<std::string, std::string>{
                                    {"running.layout.xml", "<include file='start_bar' autoRun='yes'/>"}}));
  auto& bar = *loadLayout(engine.stage().scene(), "running", "bars").get<authLoading_SliderController>();
  int ends = 0;
  const auto count = [&] { ++ends; };
  bar.openView();
  bar.complete_event = count;
  bar.SetLoadingSlider(1);
  EXPECT_EQ(text(bar), "0 %");
  // Each frame of 0.03 seconds is one step of ten percent. The bound makes the test fail instead
  // of looping for ever if the end is never told.
  for (int percent = 0; ends == 0; percent += 10) {
    ASSERT_LE(percent, 100);
    engine.frame(0.03);  // ten steps
  }
  EXPECT_EQ(text(bar), "100 %");
  pass(1);
  EXPECT_EQ(ends, 1);
  // The bar already stands at its end, so the event comes within the call, without a frame.
  bar.complete_event = count;
  bar.SetLoadingSlider(1);
  EXPECT_EQ(ends, 2);
}

}  // namespace
