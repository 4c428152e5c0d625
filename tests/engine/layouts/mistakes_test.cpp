// Whatever is wrong with a data file gives one message, and the rest of the screen stands.
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/layouts/action.h"
#include "engine/layouts/content.h"
#include "engine/layouts/files.h"
#include "engine/layouts/layout.h"
#include "engine/layouts/theme.h"
#include "engine/nodes/stage.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// One field for each kind of value that the cases below get wrong: a whole number, a text, a
// reference to a node and actions. The operation takes an int, so a call with a word as its
// argument does not fit.
struct Bell : Component {
  int tones = 1;
  std::string text;
  Ref<Node> rope;
  Actions rung;
  void ring(int) {}
  static void describe(ClassTable<Bell>& table) {
    table.field("tones", &Bell::tones).field("text", &Bell::text).field("rope", &Bell::rope).field("rung", &Bell::rung);
    table.operation("ring", &Bell::ring);
  }
};

// Each tag gets a line of its own, so the element at depth n opens on line n. That is why the
// complaint about depth 100 is expected at "x:100".
std::string nested(int levels) {
  std::string text;
  for (int i = 0; i < levels; ++i) text += "<node>\n";
  for (int i = 0; i < levels; ++i) text += "</node>\n";
  return text;
}

// The listener is declared behind the list it writes to, so it is made after the list and goes
// before it. Tests that run several cases in one fixture have to clear the list between them.
struct Mistakes : testing::Test {
  Mistakes() { registerComponent<Bell>("Bell"); }
  Engine engine;
  std::vector<std::string> messages;
  LogListener listener{[this](LogLevel, const std::string& text) { messages.push_back(text); }};
};

TEST_F(Mistakes, EachGivesOneMessageAndTheRestStands) {
  struct Case {
    std::string line, message;  // the message begins behind "tower/main.layout.xml:3: "
  };
  // The nested repeats have counts that are allowed singly but ask for 10000 x 10000 = 100 million
  // nodes, so the total size has to be limited as well. The last case makes the same mistake 50
  // times and is still to be told once.
  for (const Case& broken : {
           Case{"<Bel/>", "there is no component \"Bel\""},
           Case{"<Bell tone='2'/>", "\"Bell\" has no field \"tone\""},
           Case{"<node sice='2'/>", "\"node\" has no field \"sice\""},
           Case{"<Bell tones='many'/>", "\"many\" stands where a number belongs"},
           Case{"<Bell tones='2.5'/>", "\"2.5\" stands where a whole number belongs"},
           Case{"<Bell tones='1e12'/>", "\"1e12\" stands where a whole number belongs"},
           Case{"<node at='1 2 3 4'/>", "\"1 2 3 4\" stands where a vector belongs"},
           Case{"<node hidden='true'/>", "\"true\" stands where \"yes\" or \"no\" belongs"},
           Case{"<Bell rope='string'/>", "no node is named \"string\""},
           Case{"<Bell rung='main.Bell.sing'/>",
                "the call \"main.Bell.sing\" names the operation \"sing\", which Bell does not have"},
           Case{"<Bell rung='main.Bell.ring(loud)'/>",
                "the call \"main.Bell.ring(loud)\" has an argument that does not fit"},
           Case{"<include file='belfry'/>", "there is no layout \"belfry\""},
           Case{"<include file='../tower/small'/>", "there is no layout \"../tower/small\""},
           Case{"<include file='/etc/passwd' text='x'/>", "there is no layout \"/etc/passwd\""},
           Case{"<include file='small' txt='x'/>", "\"small\" has no field \"txt\""},
           Case{"<include file='main'/>", "\"main\" includes itself"},
           Case{"<include/>", "\"include\" names no file"},
           Case{"<repeat count='1000000'><node/></repeat>", "1000000 repeats are more than the 10000 that are allowed"},
           Case{"<repeat count='10000'><repeat count='10000'><node/></repeat></repeat>",
                "the layout grows too large here; the rest of it is left out"},
           Case{"<repeat count='50'><Bell tone='2'/></repeat>", "\"Bell\" has no field \"tone\""},
       }) {
    SCOPED_TRACE(broken.line);
    messages.clear();
    engine.content().load("tower", std::make_unique<Files>(std::map<std::string, std::string>{
                                       {"main.layout.xml", "<node name='main'>\n<Bell text='first'/>\n" + broken.line +
                                                               "\n<node name='last'><Bell text='last'/></node></node>"},
                                       {"small.layout.xml", "<node><Bell/></node>"}}));
    // A new scene for each case keeps the nodes of the case before out of this one.
    Node& tower = loadLayout(engine.stage().newScene(), "main", "tower");
    engine.frame(0.02);
    // ElementsAre compares the whole list, so a second message about the same mistake fails the
    // case too.
    EXPECT_THAT(messages, ElementsAre("tower/main.layout.xml:3: " + broken.message));
    EXPECT_EQ(tower.get<Bell>()->text, "first");
    // Here the rest of the layout is left out on purpose, so "last" cannot be expected.
    if (broken.message.starts_with("the layout grows")) continue;
    ASSERT_TRUE(tower.find("last"));
    EXPECT_EQ(tower.find("last")->get<Bell>()->text, "last");
  }
}

TEST_F(Mistakes, AfterASyntaxErrorStandsWhatWasReadBefore) {
  // The message is given whole here, with its place. The children are those directly below the
  // root, not all descendants.
  struct Case {
    std::string text, message;
    std::size_t children;
  };
  for (const Case& broken : {
           Case{"<a>\n<b/>\n<c>\n</a>", "x:4: \"c\" of line 3 is left open (Start-end tags mismatch)", 2},
           Case{"<a>\n  <!-- <d> -->\n  <a b='>'>\n    <a>\n  </a>\n  <b/>\n</a>\n",
                "x:7: \"a\" of line 4 is left open (Start-end tags mismatch)", 1},
           Case{"<a>\n<b/>\n<c d='>\n</a>", "x:3: \"c\" of line 3 is left open (Error parsing element attribute)", 2},
           Case{"<a>\n<b/>\n</a", "x:3: \"a\" of line 1 is left open (Error parsing end element tag)", 1},
           Case{nested(10'000), "x:100: \"node\" lies 100 levels deep; what is inside it is left out", 1},
       }) {
    SCOPED_TRACE(broken.message);
    messages.clear();
    const auto element = readData(broken.text, "x");
    EXPECT_THAT(messages, ElementsAre(broken.message));
    ASSERT_TRUE(element);
    EXPECT_EQ(element->children.size(), broken.children);
  }
  messages.clear();
  // Without a root element there is nothing to keep, so the result is empty instead of a partial
  // tree.
  EXPECT_FALSE(readData("plain text", "x"));
  EXPECT_THAT(messages, ElementsAre("x:1: No document element found"));
}

// The caller gets a node in any case, named after the layout it asked for. The message begins
// without a file and line, as no file was opened.
TEST_F(Mistakes, AMissingLayoutLeavesAnEmptyNode) {
  Node& node = loadLayout(engine.stage().scene(), "nowhere", "tower");
  EXPECT_EQ(node.name(), "nowhere");
  EXPECT_THAT(messages, ElementsAre("there is no layout \"nowhere\" in the bundle \"tower\" or the common ones"));
}

// The include also sets a field, "text", which the unreadable file cannot have. That must not add
// a second message, and a node named after the file still takes its place.
TEST_F(Mistakes, AnUnreadableFileIsReportedOnce) {
  engine.content().load("tower", std::make_unique<Files>(std::map<std::string, std::string>{
                                     {"main.layout.xml", "<node><include file='empty' text='x'/></node>"},
                                     {"empty.layout.xml", "nothing"}}));
  Node& tower = loadLayout(engine.stage().scene(), "main", "tower");
  EXPECT_TRUE(tower.find("empty"));
  EXPECT_THAT(messages, ElementsAre("tower/empty.layout.xml:1: No document element found"));
}

// Both callbacks throw, and both messages are expected: a failure in created() does not keep
// started() from being called. The Bell beside it in the same node must become active all the
// same.
TEST_F(Mistakes, AComponentThatThrowsStopsNobodyElse) {
  struct Broken : Component {
    void created() override { throw std::runtime_error("no bell"); }
    void started() override { throw std::runtime_error("no rope"); }
    static void describe(ClassTable<Broken>&) {}
  };
  registerComponent<Broken>("Broken");
  engine.content().load("tower", std::make_unique<Files>(std::map<std::string, std::string>{
                                     {"main.layout.xml", "<node name='main'><Broken/><Bell/></node>"}}));
  Node& tower = loadLayout(engine.stage().scene(), "main", "tower");
  engine.frame(0.02);
  EXPECT_TRUE(tower.get<Bell>()->isActive());
  EXPECT_THAT(messages,
              ElementsAre("scene/main: a component failed: no bell", "scene/main: a component failed: no rope"));
}

// A bad value and a misspelt element cost only their own entries. In "#fc0" each digit stands for
// two, so gold is ff, cc, 00, which is 1, 204 / 255 = 0.8 and 0. The name "sky" stays unknown.
TEST_F(Mistakes, AThemeKeepsItsSoundColours) {
  loadTheme(*readData("<theme><colour name='gold' value='#fc0'/>\n"
                      "<colour name='sky' value='blu'/>\n<color/></theme>", "t"));
  EXPECT_THAT(messages, ElementsAre("t:2: \"blu\" stands where a colour belongs",
                                    "t:3: \"color\" stands where \"colour\" belongs"));
  EXPECT_EQ(parseColour("gold"), (Colour{1, 0.8f, 0, 1}));
  EXPECT_FALSE(parseColour("sky"));
}

}  // namespace
