/*
 * Runs the bundle manager against a practice service on this machine that serves a small packed
 * content. A check asks the service for its list of bundles, a load fetches what the device lacks,
 * and takeSceneBundles then makes the loaded bundles those of the current scene. startAnew
 * replaces the manager and the downloader but keeps the service and the data folder, so a second
 * start finds what the first one stored. The service records requests by route, which tells a
 * fetch from a read of stored files.
 */
#include "shell/bundles/asset_bundle_manager.h"

#include "engine/base/read_file.h"
#include "engine/device/settings.h"
#include "engine/drawing/screen.h"
#include "practice/packing.h"
#include "session/web/downloader.h"
#include "session/web/web_server.h"
#include "shell/bundles/scrambling.h"
#include "shell/root/language_manager.h"
#include "shell/scenes/scene_loader.h"
#include "tests/support/practice_service.h"
#include "tests/support/shell_test.h"

#include <fstream>

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pair;
using testing::SizeIs;
using testing::UnorderedElementsAre;
namespace fs = std::filesystem;

// Defined by the sanitizer runtime, so the test program has to be linked with it.
extern "C" std::size_t __sanitizer_get_current_allocated_bytes();

namespace {

void write(const fs::path& path, const std::string& text) {
  fs::create_directories(path.parent_path());
  std::ofstream(path) << text;
}

// Of a bundle's first file, which the archive still names. A second time mends it.
void damageAFile(const fs::path& bundle) {
  std::string bytes = *readFile(bundle);
  Decrypt(bytes);
  constexpr std::size_t header = 30;  // before the file's name
  // The byte at 26 is the length of the name behind the header. With a name of 16 bytes the index
  // is 30 + 16 = 46, the first byte of the file's content. The cast keeps lengths above 127 from
  // turning negative.
  char& first = bytes.at(header + static_cast<unsigned char>(bytes.at(26)));
  first = static_cast<char>(~first);
  Encrypt(bytes);
  std::ofstream(bundle, std::ios::binary) << bytes;
}

// What the practice service offers in all these tests.
const fs::path& packedContent() {
  // Packed once and shared by the tests, so a test that alters the served files must restore them.
  // The folder comes first because the packing needs it and it must outlive the path.
  static const TestFolder folder;
  static const fs::path packed = [] {
    const fs::path content = folder.path / "content";
    write(content / "common/Top.layout.xml", "<node name='Top'/>");
    write(content / "lobby/Lobby.layout.xml", "<node name='Lobby'/>");
    write(content / "lobby/lobby.pictures.xml", "<pictures><picture name='star' size='8 8'/></pictures>");
    write(content / "lobby/text/vi-vn/Lobby.json", R"({"message": {"hello_msg": "Xin chào"}})");
    write(content / "lobby/text/en-us/Lobby.json", R"({"message": {"hello_msg": "Hello"}})");
    write(content / "hall/Hall.layout.xml", R"(<node name="Hall"><repeat count="200" columns="20" step="60 -60">
        <include file="button" name="seat_{i}" at="-600 300" text="Seat {i}" picture="wall">
          <TweenAlpha from="0.5" to="1" style="loop"/>
        </include></repeat></node>)");
    write(content / "hall/hall.pictures.xml",
          "<pictures><picture name='wall' size='400 400'><box fill='gold'/></picture></pictures>");
    practice::packContent(content, folder.path / "packed");
    return folder.path / "packed";
  }();
  return packed;
}

struct BundlesTest : ShellTest {
  BundlesTest() { startAnew(); }

  // As if the client had been ended and started again.
  void startAnew() {
    global().ab_manager = std::make_unique<AssetBundleManager>();
    global().downloader = std::make_unique<Downloader>(practice.certificates().authorityFile);
    // Has to come before the next line, since the address is kept in the web server that hangs on
    // QOR.
    global().QORInit();
    global().QOR->webserver->bundleURL = practice.web() + "bundles/";
  }

  // Little time passes in a frame, so that downloads on this machine are never too late.
  int check() {
    // The tests expect 1 when bundles have to be fetched, 0 when nothing has changed and -1 when
    // no list could be had. A result of -9 means that the wait ended without an answer.
    std::optional<int> result;
    bundles().CheckBundles([&](int code, const JSON&) { result = code; });
    await([&] { return result.has_value(); });
    return result.value_or(-9);
  }
  int load(const std::string& scene) {
    std::optional<int> result;
    // Emptied so that a test sees the progress of its latest load only. The flag is true for a
    // download and false for bundles already on the device.
    fractions.clear();
    const auto report = [&](const auto&, float fraction, bool loads) { fractions.push_back({fraction, loads}); };
    bundles().LoadSceneBundles(scene, [&](int error) { result = error; }, report);
    await([&] { return result.has_value(); });
    return result.value_or(-9);
  }
  void loadCommon() {
    for (const std::string& key : bundles().defaultBundles_str) {
      bool done = false;
      bundles().LoadOneBundle(key, true, [&](const auto& name, const BundlePtr& bundle, bool) {
        bundles().common_ab.put(name, bundle);
        done = true;
      });
      await([&] { return done; });
    }
  }
  void order(const char* what, const char* route) { practice.order({{"do", what}, {"route", route}}); }
  std::size_t requests(const char* route) { return practice.seen(route).size(); }

  static AssetBundleManager& bundles() { return *global().ab_manager; }
  fs::path stored(const std::string& key) const { return data.path / "assetbundle/vi-vn" / key; }

  PracticeService practice{{.bundles = packedContent()}};
  std::vector<std::pair<float, bool>> fractions;
};

TEST_F(BundlesTest, ASceneIsFetchedOnceAndThenLoadedFromTheDevice) {
  EXPECT_EQ(check(), 1);
  EXPECT_GT(bundles().checkRedownloadSize("Lobby"), 0);
  EXPECT_EQ(load("lobby"), 0);
  EXPECT_THAT(fractions, Contains(Pair(1.0f, true)));
  EXPECT_EQ(bundles().checkRedownloadSize("Lobby"), 0);
  EXPECT_TRUE(bundles().hasSceneFile("Lobby.layout.xml"));

  EXPECT_EQ(bundles().scene_abs.size(), 0u) << "the old scene still has its own";
  // Until this call the new bundles are held apart from scene_abs. The three are the lobby's
  // screens, pictures and text.
  bundles().takeSceneBundles();
  EXPECT_EQ(bundles().scene_abs.size(), 3u);
  EXPECT_TRUE(engine.content().find("lobby.png", "lobby"));
  EXPECT_EQ(global().tool.texts("lobby", "Lobby").message("hello_msg"), "Xin chào");

  EXPECT_EQ(load("lobby"), 0);
  EXPECT_THAT(fractions, Contains(Pair(1.0f, false)));
  EXPECT_EQ(requests("lobby/screens"), 1u);
}

TEST_F(BundlesTest, TheNextStartFetchesOnlyWhatHasChanged) {
  check();
  loadCommon();
  load("hall");
  load("lobby");
  startAnew();
  EXPECT_EQ(check(), 0);
  loadCommon();
  EXPECT_EQ(load("lobby"), 0);
  // Each of the three was needed once at the first start, so a sum of 3 leaves no request for the
  // second.
  EXPECT_EQ(requests("common/screens") + requests("common/pictures") + requests("lobby/screens"), 3u);

  startAnew();
  practice.order(R"({"do": "reply", "route": "AssetFileHash.json", "sample": "changed"})");
  EXPECT_EQ(check(), 1);
  loadCommon();
  EXPECT_EQ(requests("common/screens"), 2u);
  EXPECT_EQ(requests("common/pictures"), 1u);
}

TEST_F(BundlesTest, AStartThatWasKilledIsGoneOnWith) {
  check();
  bundles().LoadSceneBundles("lobby", [](int) {}, [](const auto&, float, bool) {});
  // Waits for the text alone; the screens may still be under way or already stored. The two lines
  // below lead to the same state in both cases: the text complete, the screens only half there.
  await([&] { return fs::exists(stored("lobby/text.vi-vn-hd")); });
  write(stored("lobby/screens.part"), "half of it");
  fs::remove(stored("lobby/screens"));
  startAnew();
  EXPECT_EQ(check(), 1);
  EXPECT_EQ(load("lobby"), 0);
  EXPECT_EQ(requests("lobby/text.vi-vn-hd"), 1u);
}

TEST_F(BundlesTest, NamesFromTheServerCannotLeaveTheFolder) {
  check();
  load("lobby");
  // Keys such as lobby/screens have two parts below the language's folder. These files do not fit
  // that: one lies beside the folder, one has a single part and one has three.
  const fs::path outside[] = {data.path / "assetbundle/x/y", stored("x"), stored("a/b/c")};
  for (const fs::path& file : outside) write(file, "mine");
  practice.order(R"({"do": "reply", "route": "AssetFileHash.json", "sample": "hostile"})");
  EXPECT_EQ(check(), 1);
  for (const fs::path& file : outside) EXPECT_TRUE(fs::exists(file)) << file;
  EXPECT_THAT(warnings, Contains(HasSubstr("\"../x\"")));
  EXPECT_EQ(load("../lobby"), 1);
  bundles().setDefaultGameID("../../x");
  EXPECT_EQ(bundles().defaultGameID(), "1000");
}

TEST_F(BundlesTest, AFailedDownloadCanBeTriedAgain) {
  check();
  // No order is taken back, yet the last load succeeds, so an order spoils one load only. A file
  // left under its final name would pass for a stored bundle.
  for (const char* what : {"short", "missing"}) {
    order(what, "lobby/screens");
    EXPECT_EQ(load("lobby"), 1) << what;
    EXPECT_FALSE(fs::exists(stored("lobby/screens")));
  }
  EXPECT_EQ(load("lobby"), 0);
}

// The client knows an older list. Of that it renews what it needs now; all else is still compared at the next start.
TEST_F(BundlesTest, NewContentIsLoadedByItsNewList) {
  JSON list = nullptr;
  bundles().CheckBundles([&](int, const JSON& known) { list = known; });
  await([&] { return static_cast<bool>(list); });
  const std::string old = R"(["old",7])";
  // The edits must reach the manager's own list, so this works only as long as a copied JSON
  // shares its content with the original.
  for (const char* folder : {"common", "lobby"}) list[folder].json().Set("screens", JSON::Parse(old));
  EXPECT_EQ(load("lobby"), 0);
  EXPECT_EQ(requests("AssetFileHash.json"), 2u);
  const JSON kept = JSON::Parse(engine.settings().text("AssetFileHashvi-vn"));
  // Were this entry renewed without its bundle, the next start would see no difference and keep
  // the old screens.
  EXPECT_EQ(kept["common"]["screens"].json().ToString(), old);
  EXPECT_NE(kept["lobby"]["screens"].json().ToString(), old);
}

TEST_F(BundlesTest, ADownloadThatStopsIsGivenUpAfterTwentySeconds) {
  check();
  order("stop", "lobby/screens");
  std::optional<int> result;
  bundles().LoadSceneBundles("lobby", [&](int error) { result = error; }, [](const auto&, float, bool) {});
  await([&] {
    return fs::exists(stored("lobby/screens.part")) && fs::exists(stored("lobby/pictures")) &&
           fs::exists(stored("lobby/text.vi-vn-hd"));
  });
  // 19 seconds end before the first look at 20. Another 25 make 44, which is past the second look
  // at 40, where nothing has been added since the first.
  pass(19);
  EXPECT_FALSE(result);
  pass(25);  // the first look sees that something has come, the second that nothing more has
  await([&] { return result.has_value(); });
  EXPECT_EQ(result, 1);
  EXPECT_EQ(load("lobby"), 0);
}

TEST_F(BundlesTest, AStoredFileThatIsNoBundleIsFetchedAnew) {
  check();
  load("lobby");
  // The name is right, so the fault shows only when the file is opened; the same load then fetches
  // it again and still ends with 0.
  write(stored("lobby/screens"), "damaged");
  EXPECT_EQ(load("lobby"), 0);
  EXPECT_EQ(requests("lobby/screens"), 2u);
}

// What the server itself has damaged is taken as it is: the rest of the scene works.
TEST_F(BundlesTest, AStoredBundleWithADamagedFileIsFetchedAnewOnce) {
  check();
  load("lobby");
  damageAFile(stored("lobby/screens"));
  EXPECT_EQ(load("lobby"), 0);
  EXPECT_EQ(requests("lobby/screens"), 2u);
  EXPECT_EQ(load("lobby"), 0);
  EXPECT_EQ(requests("lobby/screens"), 2u);

  const fs::path served = packedContent() / "vi-vn/hall/screens";
  // A new fetch brings the same bytes, so the load has to accept them instead of trying on.
  damageAFile(served);
  EXPECT_EQ(load("hall"), 0);
  EXPECT_TRUE(bundles().hasSceneFile("Hall.layout.xml"));
  // Mends the shared file for the other tests. EXPECT goes on after a failure where ASSERT would
  // return, so this line is reached either way.
  damageAFile(served);
}

TEST_F(BundlesTest, ADroppedLoadLeavesNoTraceButItsFiles) {
  check();
  bool told = false;
  bundles().LoadSceneBundles("lobby", [&](int) { told = true; }, [&](const auto&, float, bool) { told = true; });
  bundles().dropSceneBundles();
  pass(0.2);
  EXPECT_FALSE(told);
  EXPECT_FALSE(bundles().hasSceneFile("Lobby.layout.xml"));
  EXPECT_EQ(load("lobby"), 0);
}

TEST_F(BundlesTest, TheListComesFromTheFirstServerThatHasIt) {
  WebServer& servers = *global().QOR->webserver;
  const std::string works = practice.web() + "bundles/", fails = practice.web() + "nothing/";
  bool known = false;  // mirrors offer one list for all languages; the service learns here which one is wanted
  const std::string address = practice.web() + "config/vi-vn/i18nHash.json";
  global().downloader->text(global(), address, [&](const auto&) { known = true; });
  await([&] { return known; });
  servers.bundleURL = "";
  EXPECT_EQ(check(), -1);
  // Addresses are tried in this order, and the one that has the list becomes bundleURL. The backup
  // further down serves when these fail.
  servers.keepBundleURL = {fails, works, fails};
  EXPECT_EQ(check(), 1);
  EXPECT_EQ(servers.bundleURL, works);
  servers.bundleURL = "";
  servers.keepBundleURL = {fails};
  servers.backupBundleURL = works;
  EXPECT_EQ(check(), 1);
  EXPECT_EQ(servers.bundleURL, works);
}

TEST_F(BundlesTest, TheListIsNotWaitedForLongerThanTwentySeconds) {
  order("silence", "AssetFileHash.json");
  std::optional<int> result;
  bundles().CheckBundles([&](int code, const JSON&) { result = code; });
  pass(19);
  EXPECT_FALSE(result);
  pass(2);
  EXPECT_EQ(result, -1);
}

TEST_F(BundlesTest, ANewLanguageHasBundlesOfItsOwn) {
  check();
  load("lobby");
  bundles().takeSceneBundles();
  bool isLate = false;
  // Still pending when the language changes, and its callback must not come after that. The flag
  // is looked at last, when the later loads have given it time to arrive.
  bundles().LoadOneBundle("common/text.vi-vn-hd", true, [&](const auto&, const BundlePtr&, bool) { isLate = true; });
  global().lanManager.setLanguage("en-us");
  EXPECT_EQ(bundles().scene_abs.size(), 0u);
  EXPECT_EQ(check(), 1);
  EXPECT_EQ(load("lobby"), 0);
  bundles().takeSceneBundles();
  EXPECT_EQ(global().tool.texts("lobby", "Lobby").message("hello_msg"), "Hello");
  EXPECT_FALSE(isLate);
}

TEST_F(BundlesTest, ThirtyChangesOfSceneLeaveNothingBehind) {
  check();
  loadCommon();
  load("hall");
  load("lobby");
  engine.screen().resize(640, 360);
  std::vector<std::size_t> memory;
  for (int change = 0; change < 30; ++change) {
    const char* scene = change % 2 ? "Lobby" : "Hall";
    SceneLoader::Load(scene);
    const auto isThere = [&] { return SceneLoader::now().currentScene() == scene && !SceneLoader::now().loading(); };
    ASSERT_TRUE(stepUntil(isThere, [&] { engine.frame(0.05); }));
    pass(1);
    engine.screen().capture();
    engine.frame(0);
    if (change % 2) memory.push_back(__sanitizer_get_current_allocated_bytes());
  }
  // Of the 15 values, taken in the lobby, memory[1] follows change 3, when both scenes have been
  // visited twice, so what is set up once does not count. The last follows change 29: 13 rounds
  // may add 100,000 bytes, about 7,700 each.
  EXPECT_NEAR(static_cast<double>(memory.back()), static_cast<double>(memory[1]), 100'000);
}

}  // namespace
