/*
 * Fills a test component from XML through its table of fields and checks values, references,
 * messages and operations called by name. The fixture registers Wheel under two names and builds a
 * board of nodes for its references. load adds a wheel to the board, reads the text into it and
 * then lets fields that the text leaves out look for a node of their own name. Mistakes in the
 * text are logged, so tests look at the collected messages.
 */
#include "engine/layouts/component_class.h"

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/nodes/stage.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

enum class Mood { Calm, Wild };
// The argument only picks the overload. The names stand in the order of the enum, so wild at index
// 1 is Mood::Wild, and they are static because the span doesn't own them.
std::span<const char* const> choiceNames(Mood) {
  static constexpr const char* names[] = {"calm", "wild"};
  return names;
}

struct Prize {
  std::string name;
  int count = 1;
  Ref<Node> icon;
  static void describe(RecordTable<Prize>& table) {
    table.member("name", &Prize::name).member("count", &Prize::count).member("icon", &Prize::icon);
  }
};

struct Wheel : Component {
  float speed = 1;
  Mood mood = Mood::Calm;
  Colour colour;
  std::vector<Prize> prizes;
  std::vector<Ref<Node>> cells;
  Ref<Node> pointer;
  Ref<Wheel> twin;
  std::vector<std::string> calls;
  void spin(double turns) { calls.push_back("spin " + joined(turns)); }
  void stop() { calls.push_back("stop"); }
  void light(bool on) { calls.push_back(on ? "on" : "off"); }
  static void describe(ClassTable<Wheel>& table) {
    table.field("speed", &Wheel::speed)
        .field("mood", &Wheel::mood)
        .field("colour", &Wheel::colour)
        .field("prizes", &Wheel::prizes)
        .field("cells", &Wheel::cells)
        .field("pointer", &Wheel::pointer)
        .field("twin", &Wheel::twin)
        .operation("spin", &Wheel::spin)
        .operation("stop", &Wheel::stop)
        .operation("light", &Wheel::light);
  }
};

struct ComponentClassTest : testing::Test {
  ComponentClassTest() {
    registerComponent<Wheel>("Wheel");
    registerComponent<Wheel>("FastWheel", [](Wheel& wheel) { wheel.speed = 9; });
    // Each cell gets a parent of its own, so a search has to go below the board's children to find
    // them.
    for (const char* name : {"cell_0", "cell_1", "cell_2"}) board.add("board").add(name);
    board.add("pointer");
  }
  Engine engine;
  Node& board = engine.stage().scene().add("Board");
  std::vector<std::string> messages;
  LogListener listener{[this](LogLevel, const std::string& text) { messages.push_back(text); }};

  Wheel& load(const std::string& xml, const char* name = "Wheel") {
    auto& wheel = dynamic_cast<Wheel&>(ComponentClass::find(name)->addTo(board));
    const auto element = readData(xml, "wheel.xml");
    const FieldScope scope{board, board, "", *element};
    readFields(&wheel, wheel.componentClass()->fields(), *element, scope);
    // Runs after readFields and passes over fields given as attributes, so a name written in the
    // text isn't replaced by the node that is called like the field.
    for (const Field& field : wheel.componentClass()->fields()) {
      if (field.bind && !element->attribute(field.name)) field.bind(&wheel, scope);
    }
    return wheel;
  }
};

TEST_F(ComponentClassTest, FieldsOfEveryKindComeFromData) {
  const Wheel& wheel = load(R"(<Wheel speed="2.5" mood="wild" colour="#ff000080" cells="cell_{0..2}">
    <prizes><item name="car" icon="cell_1"/><item name="boat" count="3"/></prizes>
  </Wheel>)");
  EXPECT_FLOAT_EQ(wheel.speed, 2.5f);
  EXPECT_EQ(wheel.mood, Mood::Wild);
  EXPECT_FLOAT_EQ(wheel.colour.g, 0);
  ASSERT_EQ(wheel.prizes.size(), 2u);
  EXPECT_EQ(wheel.prizes[0].icon->name(), "cell_1");
  EXPECT_EQ(wheel.prizes[1].count, 3);
  EXPECT_EQ(wheel.cells.size(), 3u);
  // The text mentions neither pointer nor twin: the first takes the node of its name, the second
  // finds none and stays empty without a message.
  EXPECT_EQ(wheel.pointer->name(), "pointer");
  EXPECT_FALSE(wheel.twin);
  EXPECT_THAT(messages, ElementsAre());
}

TEST_F(ComponentClassTest, AMistakeNamesFileLineAndWrongName) {
  struct Case {
    const char *xml, *message;
  };
  for (const auto& [xml, message] :
       {Case{"<Wheel speed=\"fast\"/>", "wheel.xml:1: \"fast\" stands where a number belongs"},
        Case{"<Wheel\n sped=\"1\"/>", "wheel.xml:1: \"Wheel\" has no field \"sped\""},
        Case{"<Wheel mood=\"odd\"/>", "wheel.xml:1: \"odd\" stands where one of calm, wild belongs"},
        Case{"<Wheel pointer=\"nobody\"/>", "wheel.xml:1: no node is named \"nobody\""}}) {
    messages.clear();
    load(xml);
    EXPECT_THAT(messages, ElementsAre(message));
  }
}

TEST_F(ComponentClassTest, OneClassServesSeveralNames) { EXPECT_FLOAT_EQ(load("<W/>", "FastWheel").speed, 9); }

TEST_F(ComponentClassTest, OperationsTakeWhatFits) {
  Wheel& wheel = load("<Wheel/>");
  // Whole numbers fit a double or a bool. A text for a number or an unknown name gives false and
  // leaves no entry in calls.
  EXPECT_TRUE(callOperation(wheel, "spin", 3));
  EXPECT_TRUE(callOperation(wheel, "light", 1));
  EXPECT_TRUE(callOperation(wheel, "stop"));
  EXPECT_FALSE(callOperation(wheel, "spin", std::string("round")));
  EXPECT_FALSE(callOperation(wheel, "destroy"));
  EXPECT_THAT(wheel.calls, ElementsAre("spin 3", "on", "stop"));
}

}  // namespace
