// The way to the login panels, and what can be in it.
#include "practice/packing.h"
#include "tests/support/client_test.h"

#include <fstream>

namespace {

// Bundles with next to nothing in them.
const std::filesystem::path& smallContent() {
  // The object is itself the folder that receives the bundles, while the unpacked content lives in
  // a folder of its own for the length of the constructor.
  struct Packed : TestFolder {
    Packed() {
      const TestFolder content;
      for (const char* folder : {"common", "lobby"}) {
        std::filesystem::create_directories(content.path / folder);
        std::ofstream(content.path / folder / "note.txt") << folder;
      }
      // Lives only for the packing. smallContent is called for an argument of the base's
      // constructor, so this engine is gone before the test's own is made.
      const Engine engine;
      practice::packContent(content.path, path);
    }
  };
  // Packed at the first call and then shared by all tests of this file.
  static const Packed packed;
  return packed.path;
}

struct StartUpTest : ClientTest {
  StartUpTest() : ClientTest({.bundles = smallContent()}) {}

  void start() { SceneLoader::Load(SceneConfig::AUTH, true); }
  // Waits for that message and closes it.
  void answer(const std::string& expected, const char* button = "ok_btn") {
    await([&] { return message() == expected; });
    pass(0.5);
    tap(button);
    // Lets the closed window go, so that a second answer with the same text waits for a new
    // message.
    pass(0.5);
  }
  static std::string ownText(const char* key) { return global().tool.texts("", "AuthUI").message(key); }
};

TEST_F(StartUpTest, WithoutANetworkTheMessageReturnsUntilThereIsOne) {
  engine.device().setNetwork(false);
  start();
  answer(text("noNetWork_msg"));
  answer(text("noNetWork_msg"));
  engine.device().setNetwork(true);
  // The message that was already open stays when the network returns; closing it is what lets the
  // start go on.
  answer(text("noNetWork_msg"));
  awaitChoice();
  EXPECT_EQ(WindowManager::count(), 0);
}

TEST_F(StartUpTest, AFailedDownloadIsTriedAgainWhenThePlayerWantsIt) {
  // The first try and four repeated ones use up the five misses, so the start after cancel_btn
  // finds its content.
  practice.order(R"({"do": "missing", "route": "common/screens", "times": 5})");
  start();
  // While there is a network this may go on for ever.
  for (int i = 0; i < 4; ++i) answer(text("reDownloadAct_msg"));
  const int gates = seen("entry");
  answer(text("reDownloadAct_msg"), "cancel_btn");
  awaitChoice();
  EXPECT_EQ(seen("entry"), gates + 1) << "who gives up begins anew";
}

TEST_F(StartUpTest, ANetworkThatComesAndGoesEndsTheTriesAfterThree) {
  // Each round is one failed try during which the network goes away and returns. After the third,
  // another message replaces the offer to try again.
  practice.order(R"({"do": "missing", "route": "common/screens", "times": 3})");
  start();
  for (int i = 1; i <= 3; ++i) {
    await([&] { return seen("common/screens") == i; });
    engine.device().setNetwork(false);
    await([this] { return message() == text("noNetWork_msg"); });
    engine.device().setNetwork(true);
    answer(text("noNetWork_msg"));
    answer(text("reDownloadAct_msg"));
  }
  answer(text("downloadBundleErr_msg"));
  awaitChoice();
}

TEST_F(StartUpTest, TellsWhyTheGateIsClosed) {
  const auto reply = [this](const char* sample) {
    practice.order({{"do", "reply"}, {"route", "entry"}, {"sample", sample}});
  };
  const std::pair<const char*, std::string> cases[] = {
      {"feature", "This version is no longer in service. Please get the new one."},
      {"status", "We are open again at 10:00."},
      {"closed", ownText("gateClose_msg")},
  };
  for (const auto& [sample, expected] : cases) {
    reply(sample);
    start();
    await([&] { return message() == expected; });
    // Takes the window away without its button, which is why the engine must still be running. The
    // end of the test presses the button, and only then does it quit.
    WindowManager::Reset();
    pass(0.5);
    EXPECT_FALSE(engine.isQuitting());
  }
  reply("closed");
  start();
  answer(ownText("gateClose_msg"));
  EXPECT_TRUE(engine.isQuitting());
}

TEST_F(StartUpTest, AnOpenGateThatDoesNotKnowTheServersIsAnError) {
  // The refusals last for one start. Closing the error begins anew, and with none left the choice
  // of logins is reached.
  practice.order(R"({"do": "refuse", "route": "prefab/getResourcePath", "times": 4})");
  start();
  answer(text("error_msg"));
  awaitChoice();
  EXPECT_FALSE(engine.isQuitting());
}

TEST_F(StartUpTest, TheUpdateWindowHoldsTheStartUntilItIsClosed) {
  practice.order(R"({"do": "reply", "route": "entry", "sample": "update"})");
  start();
  await([this] { return shown("later_btn"); });
  // Long enough for the start to have reached the logins if the window did not hold it back.
  pass(20);
  EXPECT_FALSE(shown("guest_btn"));
  tap("later_btn");
  awaitChoice();
}

}  // namespace
