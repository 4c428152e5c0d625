/*
 * Sends messages that name an operation as text to a node whose Listener offers it, and reads from
 * one global text what was called. Msg is tried by itself first, then through MessageOnClick,
 * which sends at a click, and MessageOnPress, which sends during and after a long hold. Engine
 * frames supply the time.
 */
#include "shell/ui/msg.h"

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/nodes/stage.h"
#include "engine/widgets/touch_area.h"
#include "shell/ui/ui.h"

namespace {

std::string heard;

struct Listener : Component {
  static void describe(ClassTable<Listener>& table) {
    table.operation("Spin", &Listener::Spin).operation("Bet", &Listener::Bet).operation("Auto", &Listener::Auto);
  }
  void Spin() { heard += "spin "; }
  void Bet(int amount) { heard += std::to_string(amount) + " "; }
  void Auto(bool on) { heard += on ? "on " : "off "; }
};

struct MsgTest : testing::Test {
  Engine engine;
  Node& target = engine.stage().scene().add("bar");
  Node& button = engine.stage().scene().add("button");
  TouchArea& area = button.add<TouchArea>();
  int mistakes = 0;
  // Counts each log entry as a mistake, so a test that expects 0 also demands silence.
  LogListener log{[this](LogLevel, const std::string&) { ++mistakes; }};

  MsgTest() {
    registerComponent<Listener>("Listener");
    registerUi();
    ComponentClass::find("Listener")->addTo(target);
    heard.clear();
  }
  void pass(double seconds) {
    // Stops at 0.001 instead of 0, as repeated subtraction of 0.02 leaves a tiny remainder that
    // could cost an extra frame.
    for (; seconds > 0.001; seconds -= 0.02) engine.frame(0.02);
  }
};

TEST_F(MsgTest, CarriesAnArgumentOfItsType) {
  // An argument that doesn't fit its type, an empty name and an unknown operation each log one
  // mistake and call nothing.
  struct {
    std::string function, argument;
    Msg::ArgType type;
    std::string expected;
    int mistakes = 0;
  } const cases[] = {
      {"Spin", "", Msg::ArgType::String, "spin "},
      {"Bet", "500", Msg::ArgType::Int, "500 "},
      {"Auto", "yes", Msg::ArgType::Bool, "on "},
      {"Bet", "much", Msg::ArgType::Int, "", 1},
      {"", "", Msg::ArgType::String, "", 1},
      {"Stop", "", Msg::ArgType::String, "", 1},  // nobody answers
  };
  for (const auto& one : cases) {
    heard.clear();
    mistakes = 0;
    Msg{.target = target, .functionName = one.function, .argument = one.argument, .argType = one.type}.Send();
    EXPECT_EQ(heard, one.expected) << one.function << one.argument;
    EXPECT_EQ(mistakes, one.mistakes) << one.function << one.argument;
  }
}

// A hidden target is no mistake: nothing is called and nothing logged.
TEST_F(MsgTest, SkipsAHiddenTarget) {
  target.hide();
  Msg{.target = target, .functionName = "Spin"}.Send();
  EXPECT_EQ(heard, "");
  EXPECT_EQ(mistakes, 0);
}

TEST_F(MsgTest, GoesAtEachClickWhileItsComponentIsOn) {
  auto& sender = static_cast<MessageOnClick&>(ComponentClass::find("MessageOnClick")->addTo(button));
  sender.message = {.target = target, .functionName = "Spin"};
  area.click();
  sender.setEnabled(false);
  area.click();
  EXPECT_EQ(heard, "spin ");
}

struct HoldTest : MsgTest {
  MessageOnPress& sender = button.add<MessageOnPress>([&](MessageOnPress& made) {
    made.startTime = 1;
    made.message = {.target = target, .functionName = "Spin"};
  });
  HoldTest() {
    sender.InstallPressEvent([](bool pressed) { heard += pressed ? "down " : "up "; });
    pass(0.02);
  }
};

// With a startTime of 1 s, 0.5 s sends nothing, not even on release. After 0.98 s there is still
// nothing; at 1.48 s one spin has gone out, and letting go sends the second before "up".
TEST_F(HoldTest, SendsOnceWhenHeldLongEnoughAndOnceWhenLetGo) {
  area.press(true);
  pass(0.5);
  area.press(false);
  EXPECT_EQ(heard, "down up ");
  heard.clear();
  area.press(true);
  pass(0.98);
  EXPECT_EQ(heard, "down ");
  pass(0.5);
  EXPECT_EQ(heard, "down spin ");
  area.press(false);
  EXPECT_EQ(heard, "down spin spin up ");
}

TEST_F(HoldTest, EndsWhenTheAppIsLeft) {
  area.press(true);
  pass(1.2);
  // Losing the focus counts as letting go, and getting it back adds nothing.
  engine.setFocus(false);
  engine.setFocus(true);
  EXPECT_EQ(heard, "down spin spin up ");
}

}  // namespace
