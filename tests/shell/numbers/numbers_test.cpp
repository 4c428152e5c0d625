/*
 * Puts a number component beside a label, starts it and reads the label as time passes. The first
 * test sends each way of starting through both TweenRunNum and TweenRunNum_Old, whose results
 * differ in places; the others follow the texts of a roll and the end of a countdown.
 */
#include "shell/numbers/tween_run_num.h"
#include "shell/numbers/ui_label_counter.h"
#include "tests/shell/root/root_test.h"

using testing::ElementsAre;

namespace {

struct NumbersTest : RootTest {
  template <class Part> Part& place(const std::string& component) {
    engine.content().load("numbers", std::make_unique<Files>(std::map<std::string, std::string>{
        {"number.layout.xml", "<node name='number'>" + component + "<Label text='?'/></node>"}}));
    return *loadLayout(engine.stage().scene(), "number", "numbers").get<Part>();
  }
  static std::string text(const Component& number) { return number.node().get<Label>()->text(); }
};

TEST_F(NumbersTest, TheKindOfStartDecidesPrecisionAndDecimals) {
  constexpr double big = 123'456'789;
  constexpr float part = 1234.5f;
  const auto end = [this](const char* kind, const auto& start) {
    auto& run = place<TweenRunNum>(kind);
    start(run);
    pass(0.2);
    const std::string last = text(run);
    run.node().destroy();
    return last;
  };
  const auto kinds = [&end](const auto& start) {
    return end("<TweenRunNum/>", start) + " " + end("<TweenRunNum_Old/>", start);
  };
  // Seven digits are kept here: as a float the number is 123,456,792, which rounds to 123,456,800.
  // A false at the end or a format of "N0" brings out the full value in TweenRunNum, but not in
  // the old one.
  EXPECT_EQ(kinds([](auto& run) { run.StartValue(0.0, big, 0.1f, false, nullptr); }), "123,456,800 123,456,800");
  EXPECT_EQ(kinds([](auto& run) { run.StartValue(0.0, big, 0.1f, false, nullptr, false); }), "123,456,789 123,456,800");
  EXPECT_EQ(kinds([](auto& run) { run.StartValue(0.0, big, 0.1f, "N0", nullptr); }), "123,456,789 123,456,800");
  EXPECT_EQ(kinds([](auto& run) { run.StartValue(0.f, part, 0.1f, "N1", nullptr); }), "1,234.5 1,234.5");
  EXPECT_EQ(kinds([](auto& run) { run.StartValue(0.f, part, 0.1f, true, nullptr); }), "1,234.50 1,234.50");
  EXPECT_EQ(kinds([](auto& run) { run.StartValue(0.f, part, 0.1f, true, nullptr, true); }), "1,234.50 1,234.5");
  EXPECT_EQ(kinds([](auto& run) { run.StartValue(0, 12'345'678, 0.1f, false, nullptr); }), "12,345,680 12,345,680");
}

TEST_F(NumbersTest, TheRollKeepsToItsCapAndEndsWithoutATextAfterNoTime) {
  auto& run = place<TweenRunNum>("<TweenRunNum upbound='5000' curve='linear'/>");
  std::vector<std::string> seen;
  run.onValueChange.add([&seen](const std::string& written) { seen.push_back(written); });
  const auto end = [&seen] { seen.push_back("end"); };
  run.StartValue(0.0, 8000.0, 0.08f, "N0", end);
  pass(0.2);
  // The roll goes on towards 8,000 by 2,000 a step and the cap cuts what is written, so 6,000 and
  // 8,000 both show as 5,000.
  EXPECT_THAT(std::exchange(seen, {}), ElementsAre("2,000", "4,000", "5,000", "5,000", "end"));
  run.StartValue(0.0, 100.0, 0, "N0", end);
  // Without a duration the roll still counts as running right after the start, then ends without
  // writing a text.
  EXPECT_TRUE(run.isRun());
  pass(0.1);
  EXPECT_THAT(seen, ElementsAre("end"));
  run.StartValue(100.0, 0.0, 0.1f, "N0", end);
  pass(0.05);
  run.StopValue();
  pass(0.2);
  EXPECT_EQ(text(run), "60");
}

TEST_F(NumbersTest, ACountdownEndsOnceAndMayBeginAnew) {
  auto& counter = place<UILabelCounter>("<UILabelCounter/>");
  const auto now = [] { return global().QOR->timestamp(); };
  int done = 0;
  // Hours are not wrapped into days: 360,000 seconds show as 100 hours. The text is there as soon
  // as Init returns.
  for (const auto& [left, shown] : {std::pair{3661, "01:01:01"}, {59, "00:00:59"}, {360'000, "100:00:00"}}) {
    counter.Init(now() + left, {});
    EXPECT_EQ(text(counter), shown);
  }
  counter.Init(now() + 2, [&] {
    ++done;
    // Begun from within the end of the last one, the new countdown must survive it: the node stays
    // shown and the second end adds 10.
    counter.Init(now() + 10, [&done] { done += 10; });
  });
  pass(3);
  EXPECT_EQ(done, 1);
  EXPECT_TRUE(counter.node().isShown());
  pass(12);
  EXPECT_EQ(done, 11);
  EXPECT_FALSE(counter.node().isShown());

  // done is 11 before this, so the 0 below proves that a countdown with no time left calls back
  // within Init.
  counter.Init(now(), [&done] { done = 0; });
  EXPECT_EQ(done, 0);
  EXPECT_FALSE(counter.node().isShown());
}

}  // namespace
