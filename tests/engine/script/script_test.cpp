// What a script notices by itself.
#include "engine/script/script.h"

#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/layout.h"
#include "engine/nodes/stage.h"
#include "engine/script/flaws.h"
#include "engine/widgets/touch_area.h"
#include "tests/support/folder.h"

#include <gmock/gmock.h>

#include <fstream>

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct ScriptTest : testing::Test {
  TestFolder folder;
  Engine engine;
  // Read before the constructor's body changes the folder, so it keeps the one to go back to.
  std::filesystem::path before = std::filesystem::current_path();

  ScriptTest() { std::filesystem::current_path(folder.path); }
  // Goes back before the members are destroyed, so the test folder is no longer the current one
  // when its turn comes.
  ~ScriptTest() override { std::filesystem::current_path(before); }

  void show(const std::string& nodes) {
    engine.stage().scene().destroyChildren();
    // A new number for each page gives it a bundle of its own, so no page is answered from an
    // earlier one.
    const std::string bundle = joined("page", ++pages);
    std::filesystem::create_directory(bundle);
    // The stream is a temporary and closes at the end of this statement, so the file is complete
    // before it is loaded.
    std::ofstream(bundle + "/page.layout.xml") << "<node name='page'>" << nodes << "</node>";
    engine.content().load(bundle, folder.path / bundle);
    loadLayout(engine.stage().scene(), "page", bundle);
  }

  int play(const std::string& text, const std::function<void(Script&)>& setUp = [](Script&) {}) {
    std::optional<int> status;
    Script script("test", text);
    // Set before the start, so that an end is noticed however early it comes. The frames below go
    // on until it is called.
    script.ended = [&](int ended) { status = ended; };
    setUp(script);
    script.start();
    while (!status) engine.frame(0.1);
    return *status;
  }

  int pages = 0;
};

const std::string word = "<node name='word' size='200 40'><Label text='Welcome'/></node>";
const std::string other = "<node name='other' at='10 5' size='200 40'><Label text='Goodbye'/></node>";
const std::string spilling = "<node name='word' size='50 40'><Label text='Welcome' lines='no'/></node>";
// Larger than the other nodes, so its place in the page decides: after a node it covers it and
// hides its flaw, before it the flaw is still found.
const std::string mask = "<node name='mask' size='3000 3000'><TouchArea/></node>";

TEST_F(ScriptTest, NamesWhatAPlayerWouldCallBroken) {
  const std::pair<std::string, const char*> cases[] = {
      {spilling, "word \"Welcome\" spills"},
      {"<node name='word' size='50 40'><Label text='Welcome' shrink='yes'/></node>", "word \"Welcome\" has shrunk"},
      {"<node at='630 0'>" + word + "</node>", "word \"Welcome\" is cut"},
      {"<node size='60 60'><Panel clips='yes'/>" + word + "</node>", "word \"Welcome\" is cut"},
      {word + other, "other \"Goodbye\" overlaps"},
      {"<node name='star' size='50 50'><Sprite picture='nova'/></node>", "star lacks its picture \"nova\""},
      {"<node name='far' at='700 0' size='80 80'><TouchArea/></node>", "far lies outside"},
      {mask + spilling, "spills"},
  };
  for (const auto& [nodes, flaw] : cases) {
    show(nodes);
    // Exactly one flaw has to be found, so for two overlapping labels the second is named and the
    // first is not.
    EXPECT_THAT(findFlaws(), ElementsAre(HasSubstr(flaw)));
  }
}

TEST_F(ScriptTest, LetsPassWhatIsScrolledCoveredFadedOrExcused) {
  const std::string cases[] = {
      word,
      "<node size='60 60'><Panel clips='yes'/><ScrollView/>" + word + "</node>",
      spilling + mask,
      "<node alpha='0.1'>" + spilling + "</node>",
      "<node tag='unchecked'>" + spilling + "</node>",
  };
  for (const std::string& nodes : cases) {
    show(nodes);
    EXPECT_THAT(findFlaws(), IsEmpty()) << nodes;
  }
}

TEST_F(ScriptTest, AFlawInAShotFailsIt) {
  show(word);
  EXPECT_EQ(play("shot a.png"), 0);
  show(spilling);
  EXPECT_EQ(play("shot a.png"), 1);
}

TEST_F(ScriptTest, AnErrorInTheLogFailsItUnlessItWasAnnounced) {
  const auto logs = [](Script& script) {
    script.ownSteps["order"] = [](const std::string&) {
      logError("the line is dead");
      // The step itself succeeds, so a status of 1 can come from the logged error alone.
      return true;
    };
  };
  EXPECT_EQ(play("order {}", logs), 1);
  // Announcing an error excuses just the one whose text fits. In the next line a part of the
  // message, "line is dead", is enough.
  EXPECT_EQ(play("error no money\norder {}", logs), 1);
  EXPECT_EQ(play("error line is dead\norder {}", logs), 0);
}

TEST_F(ScriptTest, ExpectsATextByItsKeyWhateverFillsItsPlaces) {
  show("<node name='word' size='400 40'><Label text='You won 1,200 gold'/></node>");
  const auto knows = [](Script& script) {
    script.textsOf = [](const std::string& key) {
      // "1,200" has to pass for the place {0:N0}. The other text differs after its place, so the
      // key "gems" must fail on the same label.
      return std::vector<std::string>{key == "won" ? "You won {0:N0} gold" : "You won {0} gems"};
    };
  };
  EXPECT_EQ(play("expect word @won", knows), 0);
  EXPECT_EQ(play("expect word @gems", knows), 1);
}

TEST_F(ScriptTest, RoamsOverWhatCanBeTouchedAndFailsWhenNothingCan) {
  show("<node name='a' size='80 80'><TouchArea/></node><node name='b' x='200' size='80 80'><TouchArea/></node>");
  std::map<std::string, int> taps;
  for (const char* name : {"a", "b"}) {
    // The name is captured by value because the loop variable is gone when the click comes, while
    // taps lives as long as the test.
    engine.stage().scene().findDescendant(name)->get<TouchArea>()->click.code = [&taps, name] { ++taps[name]; };
  }
  EXPECT_EQ(play("roam 12"), 0);
  // Has to come before the next line, where [] would add a missing name and make the size 2 in any
  // case.
  EXPECT_EQ(taps.size(), 2u);
  EXPECT_EQ(taps["a"] + taps["b"], 12);
  // A page with a label but no touch area, so there is nothing to tap and roaming must fail.
  show(word);
  EXPECT_EQ(play("roam 1"), 1);
}

}  // namespace
