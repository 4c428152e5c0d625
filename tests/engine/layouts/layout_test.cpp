/*
 * Builds node trees from layouts written as XML and checks the nodes, components and references
 * that come of them, through includes, repeats, copies and the examples of the reference. load
 * puts the files into a bundle called room and builds its main layout under the scene. Lamp counts
 * the calls of light, which shows where a click arrives. Messages are collected, so a test can
 * also ask that loading raised none.
 */
#include "engine/layouts/files.h"
#include "engine/layouts/layout.h"

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/layouts/action.h"
#include "engine/layouts/content.h"
#include "engine/layouts/theme.h"
#include "engine/nodes/stage.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "tests/support/examples.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Lamp : Component {
  std::string text;
  int watts = 40;
  Ref<Lamp> twin;
  Ref<Node> socket_node;
  std::vector<Ref<Node>> bulbs;
  Actions click;
  int lit = 0;
  bool knewTwinWhenCreated = false;
  void light() { ++lit; }
  // Noted at this moment, because after the load twin would be set whether or not it came in time.
  void created() override { knewTwinWhenCreated = static_cast<bool>(twin); }

  static void describe(ClassTable<Lamp>& table) {
    table.field("text", &Lamp::text)
        .field("watts", &Lamp::watts)
        .field("twin", &Lamp::twin)
        .field("socket_node", &Lamp::socket_node)
        .field("bulbs", &Lamp::bulbs)
        .field("click", &Lamp::click)
        .operation("light", &Lamp::light);
  }
};

struct LayoutTest : testing::Test {
  LayoutTest() {
    registerComponent<Lamp>("Lamp");
    // One class under two names: a node can hold both, get<Lamp> finds either, and a layout still
    // tells them apart by name.
    registerComponent<Lamp>("Bulb");
  }
  Node& load(std::map<std::string, std::string> files) {
    engine.content().load("room", std::make_unique<Files>(std::move(files)));
    return loadLayout(engine.stage().scene(), "main", "room");
  }
  Node& load(const std::string& layout) { return load({{"main.layout.xml", layout}}); }

  Engine engine;
  std::vector<std::string> messages;
  LogListener listener{[this](LogLevel, const std::string& text) { messages.push_back(text); }};
};

TEST_F(LayoutTest, NodesComponentsAndReferencesStandBeforeAnythingIsCreated) {
  // Hall's lamp points to far, which comes later in the text, and far points back, so references
  // can be set only once all the nodes stand.
  Node& hall = load(R"(<node name="Hall" at="10 20" size="640 360" hidden="yes">
    <Lamp twin="far" bulbs="row/*" click="far.Lamp.light"/>
    <node name="row" scale="2"><node name="a"/><node name="b"/></node>
    <node name="socket_node" angle="90" alpha="0.5" tag="plug" depth="-3"/>
    <node name="far"><Lamp twin="Hall" socket_node="none" enabled="no"/></node>
  </node>)");
  EXPECT_THAT(messages, IsEmpty());
  EXPECT_EQ(hall.name(), "Hall");
  EXPECT_EQ(hall.size(), (Vec2{640, 360}));
  EXPECT_FALSE(hall.isShown());
  auto& lamp = *hall.get<Lamp>();
  EXPECT_TRUE(lamp.knewTwinWhenCreated);
  EXPECT_EQ(lamp.bulbs.size(), 2u);
  // No attribute names this node: the field took the one that is called like it. far writes none
  // instead, which keeps its field empty.
  EXPECT_EQ(lamp.socket_node->tag(), "plug");
  auto& far = *hall.find("far")->get<Lamp>();
  EXPECT_EQ(far.twin, &lamp);
  EXPECT_FALSE(far.socket_node);
  EXPECT_FALSE(far.isEnabled());
  lamp.click();
  EXPECT_EQ(far.lit, 1);
}

TEST_F(LayoutTest, AnIncludeChangesWhatItsFileBrings) {
  // text and click on the include go to the component at the root of the button. Its label is in
  // the file already and is changed, with watts going to the component called Bulb; extra is new
  // and is added, which makes two children. The second include stays as the file has it.
  Node& hall = load({{"main.layout.xml", R"(<node name="Hall">
                        <include name="ok" file="button" at="0 -120" text="OK" click="Hall.Lamp.light">
                          <node name="label" alpha="0.5"><Bulb watts="7"/></node>
                          <node name="extra"/>
                        </include>
                        <include file="button"/>
                        <Lamp/>
                      </node>)"},
                     {"button.layout.xml", R"(<node name="Button" size="200 60">
                        <Bulb watts="5"/><node name="label"><Bulb text="plain"/><Lamp text="?"/></node>
                      </node>)"}});
  EXPECT_THAT(messages, IsEmpty());
  Node& ok = *hall.find("ok");
  EXPECT_EQ(ok.size(), (Vec2{200, 60}));
  EXPECT_EQ(ok.position(), Vec3(0, -120));
  EXPECT_EQ(ok.get<Lamp>()->text, "OK");
  ok.get<Lamp>()->click();
  EXPECT_EQ(hall.get<Lamp>()->lit, 1);
  EXPECT_EQ(ok.childCount(), 2);
  EXPECT_EQ(ok.find("label")->components().size(), 2u);
  EXPECT_EQ(ok.find("label")->get<Lamp>()->watts, 7);
  EXPECT_EQ(hall.find("Button/label")->get<Lamp>()->text, "plain");
}

TEST_F(LayoutTest, RepeatedNodesCarryTheirIndex) {
  Node& board = load(R"(<node name="Board">
    <repeat count="6" first="1" columns="3" step="10 -20">
      <node name="cell_{i}" at="5 5"><repeat index="layer" count="2"><node name="{layer} of {i}"/></repeat></node>
    </repeat>
    <Lamp bulbs="cell_{1..6}"/>
  </node>)");
  EXPECT_THAT(messages, IsEmpty());
  EXPECT_EQ(board.get<Lamp>()->bulbs.size(), 6u);
  // The sixth cell is number 5 from zero, so column 2 and row 1: 5 + 2 x 10 is 25 and 5 - 20 is
  // -15.
  EXPECT_EQ(board.find("cell_6")->position(), Vec3(25, -15));
  EXPECT_TRUE(board.find("cell_6/1 of 6"));

  // An inner repeat that counts under the same name has its own numbers.
  Node& rows = load(R"(<node>
    <repeat count="2"><node name="row_{i}"><repeat count="3"><node name="cell_{i}"/></repeat></node></repeat>
  </node>)");
  // If the outer number showed through, row_1 would hold three nodes called cell_1 and no cell_2.
  EXPECT_TRUE(rows.find("row_1/cell_2"));
}

TEST_F(LayoutTest, ReferencesInsideATemplatePointIntoItsCopy) {
  Node& list = load(R"(<node name="List">
    <node name="row" at="3 4" scale="0.5" hidden="yes">
      <Lamp twin="icon" socket_node="List" click="icon.Lamp.light; List.Lamp.light" text="x"/>
      <node name="icon"><Lamp enabled="no"/></node>
    </node>
    <Lamp/>
  </node>)");
  Node& row = *list.find("row");
  // Changed after loading, to show that the copy is taken from the row as it is now and not from
  // the file.
  row.get<Lamp>()->text = "y";
  Node& copy = copyOf(row);
  EXPECT_EQ(copy.parent(), &list);
  EXPECT_EQ(copy.position(), row.position());
  EXPECT_EQ(copy.scale(), row.scale());
  EXPECT_FALSE(copy.isShown());
  auto& lamp = *copy.get<Lamp>();
  EXPECT_EQ(lamp.text, "y");
  EXPECT_TRUE(lamp.knewTwinWhenCreated);
  // twin pointed inside the row, so it is turned to the copy's own icon; List lies outside and
  // stays the same node for both. The two actions of the click follow the same rule.
  EXPECT_EQ(lamp.twin, copy.find("icon")->get<Lamp>());
  EXPECT_FALSE(lamp.twin->isEnabled());
  EXPECT_EQ(lamp.socket_node, &list);
  lamp.click();
  EXPECT_EQ(lamp.twin->lit, 1);
  EXPECT_EQ(row.find("icon")->get<Lamp>()->lit, 0);
  EXPECT_EQ(list.get<Lamp>()->lit, 1);
}

TEST_F(LayoutTest, TheExamplesOfTheReferenceLoad) {
  const auto layouts = formatExamples("layout");
  // ASSERT rather than EXPECT, because the test must stop here before it reads past the end of the
  // examples.
  ASSERT_EQ(layouts.size(), 3u);
  const std::string clips = "<clips><clip name='close'/></clips>";
  Node& alert = load({{"main.layout.xml", layouts[0]}, {"button.layout.xml", layouts[1]}, {"alert.clips.xml", clips}});
  EXPECT_EQ(alert.find("ok_btn/label")->get<Label>()->text(), "OK");
  EXPECT_EQ(alert.find("no_btn/label")->get<Label>()->size(), 20);
  EXPECT_EQ(alert.find("star_5")->position(), Vec3(60, -30));
  Node& copy = copyOf(alert);
  EXPECT_EQ(copy.find("no_btn")->get<Button>()->label, copy.find("no_btn/label")->get<Label>());

  const auto themes = formatExamples("theme");
  ASSERT_EQ(themes.size(), 1u);
  loadTheme(*readData(themes[0], "theme"));
  EXPECT_EQ(parseColour("accent"), parseColour("#f5c451"));
  load(layouts[2]);
  EXPECT_THAT(messages, IsEmpty());
}

}  // namespace
