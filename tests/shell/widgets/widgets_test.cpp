// The shared widgets, each in its own layout.
#include "engine/text/label.h"
#include "engine/widgets/touch_area.h"
#include "session/facade/qor.h"
#include "shell/widgets/choose_object_ui.h"
#include "shell/widgets/count_down_ui.h"
#include "shell/widgets/option_btn_ui.h"
#include "shell/widgets/page_btn_manager.h"
#include "tests/support/shell_test.h"

namespace {

using testing::ElementsAre;

struct WidgetTest : ShellTest {
  // The layout is read from the common content, so that is loaded first. The root is kept for
  // part() and click(), which can't be used before this has run.
  template <class T> T& make(const char* layout) {
    engine.content().load("common", sourceFolder() / "content/common", Sharing::Common);
    root = &loadLayout(engine.stage().scene(), layout, "common");
    return *root->get<T>();
  }
  Node& part(const std::string& name) const { return *root->findDescendant(name); }
  void click(const std::string& name) const { part(name).get<TouchArea>()->click(); }

  Node* root = nullptr;
};

// No choice has been tapped when the 1 arrives, so it is a current value that was passed in. The 2
// is the tap on choice_2; the tap on choice_0 after it and the last Close() add nothing.
TEST_F(WidgetTest, AChoiceIsAnsweredOnceOrNotAtAll) {
  auto& window = make<ChooseObjectUI>("choose_window");
  std::vector<int> answers;
  const auto open = [&](int current) {
    window.OpenChooseWindow(owner, {"a", "b", "c"}, [&](int chosen) { answers.push_back(chosen); }, current, {"tip"});
  };
  open(1);
  open(0);
  // There is one tip for three choices, so only the first has something to show.
  EXPECT_TRUE(part("choice_0").find("haveTip_obj")->isShown());
  EXPECT_FALSE(part("choice_2").find("haveTip_obj")->isShown());
  click("close_btn");
  open(1);
  click("choice_2");
  click("choice_0");
  open(0);
  window.Close();
  EXPECT_THAT(answers, ElementsAre(1, 2));
  EXPECT_FALSE(window.isShowing());
}

TEST_F(WidgetTest, ASwitchWaitsForItsAnswerAndShowsIt) {
  auto& option = make<OptionBtnUI>("option_button");
  std::vector<OptionBtnUI::Done> asked;
  // The handler keeps each Done without calling it, so the switch stays waiting and a second click
  // asks nothing. Answering 0 turns it off again and frees it for the next click.
  option.InstallBtn(false, [&](int, OptionBtnUI::Done done) { asked.push_back(done); });
  click("bool_btn");
  click("bool_btn");
  ASSERT_EQ(asked.size(), 1);
  EXPECT_TRUE(part("open_obj").isShown());
  asked[0](0);
  EXPECT_FALSE(option.nowBoolean() || part("open_obj").isShown());
  click("bool_btn");
  EXPECT_EQ(asked.size(), 2);
}

TEST_F(WidgetTest, ThePageStripSpreadsItsDotsAndLightsTheOnlyWay) {
  auto& strip = make<PageBtnManager>("page_strip");
  // Arrows as "<" and ">", a glow as "*", and the pages of the dots with the marked one in brackets.
  const auto look = [&] {
    std::string seen = part("leftPageBtn_obj").isShown() ? part("leftShine_spr").alpha() == 1 ? "<* " : "< " : "";
    for (const Node* dot : part("grid").children()) {
      const bool isMarked = dot->find("current_obj")->isShown();
      if (dot->isShown()) seen += formatText(isMarked ? "[{0}] " : "{0} ", dot->get<PageBtnUI>()->target_page);
    }
    return seen + (part("rightPageBtn_obj").isShown() ? part("rightShine_spr").alpha() == 1 ? "*>" : ">" : "");
  };
  // Ten pages share six dots: i * 10 / 6 gives 0, 1.67, 3.33, 5, 6.67 and 8.33, rounded to 0 2 3 5
  // 7 8. Page 4 has no dot of its own, so 3 is marked.
  const struct {
    int pages, page;
    const char* expected;
  } cases[] = {
      {1, 0, "[0] "},          {4, 0, "[0] 1 2 3 *>"},          {4, 3, "<* 0 1 2 [3] "},
      {10, 4, "< 0 2 [3] 5 7 8 >"}, {10, 9, "<* 0 2 3 5 7 [8] "}, {0, 0, ""},
  };
  std::vector<int> asked;
  for (const auto& [pages, page, expected] : cases) {
    strip.InitPageBtn(pages, 0, true, true, nullptr, [&](int to, auto done) { asked.push_back(to), done(); });
    strip.GoToPage(page);
    EXPECT_EQ(look(), expected);
    if (page == pages - 1) strip.RightBtnClick();
  }
  // A strip with pages asks for page 0 at once, then for the page gone to if that is another: 0,
  // 0, 0 3, 0 4, 0 9. A right click on the last page asks for nothing.
  EXPECT_THAT(asked, ElementsAre(0, 0, 0, 3, 0, 4, 0, 9));
}

TEST_F(WidgetTest, ACountDownSplitsTheTimeAndEndsOnce) {
  global().QORInit();
  Node& node = engine.stage().scene().add("left");
  const Label& label = node.add<Label>();
  auto& countDown = node.add<countDownUI>();
  using enum countDownUI::TYPE;
  // Without a field for days, 90 125 seconds are 25 hours, 2 minutes and 5 seconds. MMSS and SS
  // drop whole hours: 3725 - 3600 leaves 125 seconds, or 2 and 5. A time already past shows zeros.
  const struct {
    countDownUI::TYPE type;
    int left;
    const char *format, *expected;
  } cases[] = {
      {DDHHMMSS, 90'061, "{0} {1} {2} {3}", "1 1 1 1"}, {DDHHMMSS, 86'700, "{0} {1} {2} {3}", "1 0 5 0"},
      {HHMMSS, 90'125, "{0} {1} {2}", "25 2 5"},        {MMSS, 3725, "{0} {1}", "2 5"},
      {SS, 3725, "{0}", "125"},                         {MMSS, -7, "{0} {1}", "0 0"},
  };
  int ends = 0;
  for (const auto& [type, left, format, expected] : cases) {
    countDown.Install(format, type);
    countDown.StartCount(global().QOR->timestamp() + left, [&] { ++ends; });
    engine.frame(0);
    EXPECT_EQ(label.text(), expected);
  }
  // All six counts share this counter, so a 1 also shows that replacing a running count isn't an
  // end.
  countDown.TimesUp();
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(node.isShown());
}

}  // namespace
