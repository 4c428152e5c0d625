// The store must never hand out what is out of date, and must spare all work that it can.
#include "engine/engine.h"
#include "practice/files.h"
#include "practice/packing.h"
#include "tests/support/packed_content.h"

#include <gmock/gmock.h>

#include <fstream>

namespace fs = std::filesystem;
using namespace std::chrono_literals;
using practice::Packing;
using practice::PackStore;
using Names = std::vector<std::string>;

namespace {

std::string theme(const std::string& gold) { return "<theme><colour name='gold' value='" + gold + "'/></theme>"; }
std::string recipe(const std::string& fill) {
  return "<pictures><recipe name='tile' size='8 8'><box fill='" + fill + "'/></recipe></pictures>";
}
// A like names the file without its folder and then the recipe: "kit.tile" is the tile of
// whichever kit.pictures.xml is found.
std::string pictureLike(const std::string& like) {
  return "<pictures><picture name='one' like='" + like + "'/></pictures>";
}
std::string sound(const std::string& note) {
  return "<sounds><sound name='ping'><tone pitch='" + note + "' length='0.05'/></sound></sounds>";
}

// A small content whose folders draw on one another: dice on the kit of "app", poker's table on
// its own felt, poker's Thai words on the cards of "common". Which folders the tests expect to be
// packed follows from these links.
struct PackingTest : testing::Test {
  PackingTest() {
    write("app/common.theme.xml", theme("#fc0"));
    write("app/kit.pictures.xml", recipe("gold"));
    write("common/cards.pictures.xml", recipe("#00f"));
    write("dice/Dice.layout.xml", "<node name='Dice'/>");
    write("dice/dice.pictures.xml", pictureLike("kit.tile"));
    write("dice/dice.sounds.xml", sound("440"));
    write("poker/felt.pictures.xml", recipe("#0f0"));
    write("poker/table.pictures.xml", pictureLike("felt.tile"));
    write("poker/text/th-th/words.pictures.xml", pictureLike("cards.tile"));
  }

  void write(const std::string& path, const std::string& text) const {
    fs::create_directories((content.path / path).parent_path());
    // The stream is a temporary, so the file is closed, and its text written out, before the next
    // statement reads it.
    std::ofstream(content.path / path) << text;
  }
  // Gives the folders that had to be packed.
  Names pack(const std::string& code = "") {
    // Each call makes a new Packing, so what is known of earlier calls comes from the store alone.
    // Publishing has to wait until all missing folders are packed.
    const Packing packing(content.path, store, code);
    const Names missing = packing.missing();
    for (const std::string& folder : missing) packing.pack(folder);
    mistakes = packing.publish(target.path);
    return missing;
  }
  // Joins the list of hashes and four bundles into one text, so that a single comparison shows
  // whether any of them changed. A file that is absent makes value() throw.
  static std::string downloads(const fs::path& folder) {
    std::string all = practice::readFile(folder / "th-th/AssetFileHash.json").value();
    for (const char* file : {"dice/screens", "dice/pictures", "poker/pictures", "poker/text.th-th-hd"}) {
      all += practice::readFile(folder / "th-th" / file).value();
    }
    return all;
  }

  Engine engine;
  TestFolder content, kept, target;
  PackStore store{kept.path};
  std::string mistakes;
};

TEST_F(PackingTest, AChangePacksWhatDrawsOnItAndGivesTheSameAsPackingFromNothing) {
  // The changes add up, none is undone, so their order matters. For example, new cards concern
  // "common", which holds them, and "poker", whose Thai words draw on them; a button in "app" that
  // nobody uses concerns no folder.
  const struct {
    std::string path, text;
    Names packed;
  } changes[] = {
      {"dice/Dice.layout.xml", "<node name='Cup'/>", {"dice"}},
      {"dice/dice.sounds.xml", sound("880"), {"dice"}},
      {"poker/felt.pictures.xml", recipe("#f00"), {"poker"}},
      {"common/Top.layout.xml", "<node name='Top'/>", {"common"}},
      {"common/cards.pictures.xml", recipe("#0ff"), {"common", "poker"}},
      {"app/button.layout.xml", "<node name='button'/>", {}},
      {"app/kit.pictures.xml", recipe("gold-30"), {"dice"}},
      {"app/common.theme.xml", theme("#f0f"), {"common", "dice", "poker"}},
      {"common/kit.pictures.xml", recipe("#fff"), {"common", "dice"}},  // hides that of "app"
  };
  ASSERT_EQ(pack().size(), 3u);
  for (const auto& [path, text, packed] : changes) {
    SCOPED_TRACE(path);
    const std::string before = downloads(target.path);
    write(path, text);
    EXPECT_EQ(pack(), packed);
    EXPECT_EQ(mistakes, "");
    EXPECT_EQ(downloads(target.path) == before, packed.empty());

    const TestFolder fresh;
    practice::packContent(content.path, fresh.path);
    // EXPECT_TRUE instead of EXPECT_EQ keeps the bytes of whole bundles out of a failure's
    // message.
    EXPECT_TRUE(downloads(target.path) == downloads(fresh.path));
  }
  // The content is the same as before, but results that other code has packed must not be used
  // again.
  EXPECT_EQ(pack("other code").size(), 3u);
}

TEST_F(PackingTest, AChangeReachesPicturesThatDrawOnItThroughOtherFiles) {
  // Makes a chain of three files: felt draws on frames in "common", and frames on the kit in
  // "app". The change below is made at its far end.
  write("poker/felt.pictures.xml", "<pictures><recipe name='tile' like='frames.tile'/></pictures>");
  write("common/frames.pictures.xml", "<pictures><recipe name='tile' like='kit.tile'/></pictures>");
  pack();
  write("app/kit.pictures.xml", recipe("#f00"));
  EXPECT_EQ(pack(), (Names{"common", "dice", "poker"}));

  const TestFolder fresh;
  practice::packContent(content.path, fresh.path);
  EXPECT_TRUE(downloads(target.path) == downloads(fresh.path));
}

TEST_F(PackingTest, AMistakeIsToldAsLongAsItIsThere) {
  write("dice/dice.pictures.xml", pictureLike("kit.none"));
  // The second layout equals the first, so nothing has changed; the third changes a file other
  // than the one with the mistake. The mistake must be told each time.
  for (const char* layout : {"<node name='A'/>", "<node name='A'/>", "<node name='B'/>"}) {
    write("dice/Dice.layout.xml", layout);
    pack();
    EXPECT_THAT(mistakes, testing::HasSubstr("kit.none"));
  }
}

// Once all is in the store, the packer has nothing to say but mistakes.
TEST(Packer, FindsNoMistakeInOurContent) {
  PackedContent::withSamples();
  testing::internal::CaptureStderr();
  const PackedContent again(sourceFolder() / "showroom/content/samples");
  EXPECT_EQ(testing::internal::GetCapturedStderr(), "");
}

TEST_F(PackingTest, AFolderThatLostABundleIsPackedAgain) {
  pack();
  for (const auto& entry : fs::directory_iterator(kept.path)) {
    // True when both paths lead to one and the same file, so the store's entry is found through
    // the published bundle, whatever its name in the store.
    if (fs::equivalent(entry, target.path / "en-us/dice/pictures")) fs::remove(entry);
  }
  EXPECT_EQ(pack(), Names{"dice"});
}

TEST_F(PackingTest, TheStoreDropsWhatWasUsedLongestAgo) {
  const auto now = fs::file_time_type::clock::now();
  for (const auto& [name, age] : {std::pair{"old", 30h}, {"used", 40h}, {"older", 3h}, {"newer", 2h}}) {
    store.write(name, "12345");
    fs::last_write_time(kept.path / name, now - age);
  }
  // Reading counts as use: without it, "used" would be the oldest of all, at 40 hours, and the
  // first to go.
  store.read("used");
  const auto left = [&] {
    Names names;
    for (const auto& entry : fs::directory_iterator(kept.path)) names.push_back(entry.path().filename());
    return names;
  };
  // Four files of 5 bytes are well below 100, so only age counts, and "old" is past 24 hours.
  store.sweep(24h, 100);
  EXPECT_THAT(left(), testing::UnorderedElementsAre("used", "older", "newer"));
  // The three that are left take 15 bytes; one must go to reach 10, and "older" has been unused
  // the longest.
  store.sweep(24h, 10);
  EXPECT_THAT(left(), testing::UnorderedElementsAre("used", "newer"));
}

}  // namespace
