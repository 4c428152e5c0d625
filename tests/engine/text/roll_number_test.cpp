/*
 * Rolls a number from one value to another in frames of 0.02 s and records each text that is
 * written, with the end actions in the same list, so that their order can be compared. start()
 * only sets the roll up; the texts come from the frames that follow, and the end action comes one
 * frame after the last text. A roll runs while its node is visible and gives way to stop() or to
 * another start().
 */
#include "engine/text/roll_number.h"

#include "engine/engine.h"
#include "engine/nodes/stage.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

struct RollNumberTest : testing::Test {
  Engine engine;
  Node& node = engine.stage().scene().add("gold");
  Label& label = node.add<Label>();
  RollNumber* roll = nullptr;
  std::vector<std::string> seen;

  RollNumberTest() {
    // The linear curve makes the expected steps equal, and the cap of 5000 holds for all tests
    // here.
    const auto data = readData("<RollNumber curve='linear' cap='5000'/>", "gold.layout.xml");
    roll = &dynamic_cast<RollNumber&>(ComponentClass::find("RollNumber")->addTo(node));
    readFields(roll, roll->componentClass()->fields(), *data, {node, node, "", *data});
    roll->written.add([this](const std::string& text) { seen.push_back(text); });
  }
  void steps(int count) {
    for (int i = 0; i < count; ++i) engine.frame(0.02);
  }
  std::function<void()> end(const std::string& name) {
    return [this, name] { seen.push_back(name); };
  }
};

TEST_F(RollNumberTest, WritesEachStepAndEndsOneStepAfterTheLastText) {
  label.setText("?");
  // 0.08 s are four frames, so each takes 25 off.
  roll->start({.from = 100, .to = 0, .seconds = 0.08, .end = end("end")});
  EXPECT_EQ(label.text(), "?");
  steps(4);
  EXPECT_THAT(seen, ElementsAre("75", "50", "25", "0"));
  // The last text is out, but the roll counts as running until the end action has had its frame.
  EXPECT_TRUE(roll->isRolling());
  steps(5);
  EXPECT_THAT(seen, ElementsAre("75", "50", "25", "0", "end"));
  EXPECT_EQ(label.text(), "0");
  EXPECT_FALSE(roll->isRolling());
}

TEST_F(RollNumberTest, NoTimeMeansNoText) {
  roll->start({.to = 100, .seconds = 0, .end = end("end")});
  steps(2);
  EXPECT_THAT(seen, ElementsAre("end"));
}

TEST_F(RollNumberTest, NoValueAboveTheCapIsShown) {
  roll->start({.from = 4000, .to = 8000, .seconds = 0.08});
  steps(4);
  // Uncapped, the steps would be 5000, 6000, 7000 and 8000.
  EXPECT_THAT(seen, ElementsAre("5,000", "5,000", "5,000", "5,000"));
}

TEST_F(RollNumberTest, StopAndANewStartDropTheEndAction) {
  roll->start({.to = 100, .seconds = 0.04, .end = end("first")});
  steps(1);
  roll->stop();
  steps(5);
  EXPECT_THAT(seen, ElementsAre("50"));
  roll->start({.to = 100, .seconds = 0.04, .end = end("second")});
  roll->start({.to = 10, .seconds = 0.04, .end = end("third")});
  // The second roll is replaced before its first frame, so neither its texts nor its end action
  // appear.
  steps(5);
  EXPECT_THAT(seen, ElementsAre("50", "5", "10", "third"));
}

TEST_F(RollNumberTest, TheEndActionMayStartTheNextRoll) {
  const auto next = [this] { roll->start({.from = 100, .to = 200, .seconds = 0.02, .end = end("end")}); };
  // The end action calls start() while the first roll is just ending. The new roll must survive
  // that, so the old one may not clear its state after the call.
  roll->start({.to = 100, .seconds = 0.02, .end = next});
  steps(6);
  EXPECT_THAT(seen, ElementsAre("100", "200", "end"));
}

TEST_F(RollNumberTest, EndsOnAllDigitsThatItsPrecisionHolds) {
  label.node().get<RollNumber>()->start({.to = 4567.8912345, .seconds = 0.02, .format = ""});
  steps(3);
  // As a float the value keeps seven significant digits, 4567.891.
  roll->start({.to = 4567.8912345, .seconds = 0.02, .format = "", .isFloat = true});
  steps(3);
  EXPECT_THAT(seen, ElementsAre("4567.8912345", "4567.891"));
}

TEST_F(RollNumberTest, WaitsWhileHiddenAndMirrorsTextsWrittenByCode) {
  roll->start({.to = 100, .seconds = 0.04});
  steps(1);
  node.hide();
  // These 0.18 s would finish the roll several times over, but hidden frames do not count: it goes
  // on from 50 to 100 after show(). A text passed to write() is reported even while hidden.
  steps(9);
  roll->write("1");
  node.show();
  steps(1);
  EXPECT_THAT(seen, ElementsAre("50", "1", "100"));
}

}  // namespace
