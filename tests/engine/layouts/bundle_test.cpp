/*
 * Checks that a folder and an archive made of it read alike as bundles, that damage to an archive
 * never yields wrong bytes, and that content finds names across several loaded bundles. The
 * fixture writes two small files into a temporary folder, and pack turns the folder into an
 * archive in memory. It opens the folder anew each time, so a test can change a file between two
 * calls and compare the results.
 */
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/files.h"
#include "engine/packer/packer.h"

#include <gmock/gmock.h>

#include <fstream>

using testing::ElementsAre;
using testing::IsEmpty;
using testing::StartsWith;
namespace fs = std::filesystem;

namespace {

struct BundleTest : testing::Test {
  BundleTest() {
    fs::remove_all(folder);
    fs::create_directories(folder / "inner");
    write("a.layout.xml", "<node/>");
    write("inner/b.txt", std::string(5000, 'b'));
  }
  ~BundleTest() override { fs::remove_all(folder); }
  std::string pack() const {
    PackedFiles files;
    const auto bundle = Bundle::open(folder);
    for (const std::string& path : bundle->files()) files[path] = *bundle->read(path);
    return makeArchive(files);
  }
  void write(const std::string& path, const std::string& text) const { std::ofstream(folder / path) << text; }

  // The process number keeps test programs that run at the same time out of each other's folder.
  const fs::path folder = fs::temp_directory_path() / ("bundle_test_" + std::to_string(getpid()));
  std::vector<std::string> messages;
  // Stands after messages, so that the vector is there before the first message can come in and
  // outlives the listener.
  LogListener listener{[this](LogLevel, const std::string& text) { messages.push_back(text); }};
};

TEST_F(BundleTest, FoldersAndTheirArchivesAreAlike) {
  fs::create_symlink("/etc/passwd", folder / "link");
  const std::string packed = pack();
  const auto plain = Bundle::open(folder), archive = Bundle::fromMemory(packed, "a.zip");
  for (const Bundle* bundle : {plain.get(), archive.get()}) {
    EXPECT_THAT(bundle->files(), ElementsAre("a.layout.xml", "inner/b.txt"));
    EXPECT_EQ(bundle->read("a.layout.xml"), "<node/>");
    EXPECT_EQ(bundle->read("inner/b.txt"), std::string(5000, 'b'));
    // inner/../a.layout.xml would end at a file that exists, yet it is refused like the rest, and
    // none of these paths leaves a message.
    for (const char* path : {"inner", "../a.layout.xml", "inner/../a.layout.xml", "/etc/passwd", "link", ""}) {
      EXPECT_FALSE(bundle->read(path)) << path;
    }
  }
  EXPECT_THAT(messages, IsEmpty());
}

TEST_F(BundleTest, TheSameFilesGiveTheSameBytes) {
  const std::string first = pack();
  // Only the time of the file changes here, so times must not go into the archive. The text
  // written below is as long as the old one, so there the content alone has to make the
  // difference.
  fs::last_write_time(folder / "a.layout.xml", fs::file_time_type::clock::now() - std::chrono::hours(500));
  EXPECT_EQ(pack(), first);
  write("a.layout.xml", "<Node/>");
  EXPECT_NE(pack(), first);
}

TEST_F(BundleTest, DamagedArchivesAreRefusedOrMissFiles) {
  const std::string sound = pack();
  for (const std::size_t size : {std::size_t(0), std::size_t(10), sound.size() / 2, sound.size() - 1}) {
    messages.clear();
    EXPECT_FALSE(Bundle::fromMemory(sound.substr(0, size), "a.zip")) << size;
    EXPECT_THAT(messages, ElementsAre(StartsWith("a.zip: damaged archive: ")));
  }
  // Whatever single byte is wrong: a file is right or missing, never wrong.
  for (std::size_t i = 0; i < sound.size(); ++i) {
    std::string damaged = sound;
    // The exclusive or flips four bits, so the byte really differs at each position. An archive
    // that can't be opened at all counts as a missing file.
    damaged[i] = static_cast<char>(damaged[i] ^ 0x55);
    const auto bundle = Bundle::fromMemory(damaged, "a.zip");
    const auto text = bundle ? bundle->read("inner/b.txt") : std::nullopt;
    EXPECT_TRUE(!text || *text == std::string(5000, 'b')) << i;
  }
}

TEST(Content, LooksInItsOwnBundleThenInTheCommonOnes) {
  Engine engine;
  Content& content = engine.content();
  const auto load = [&](const char* name, std::map<std::string, std::string> files, Sharing sharing) {
    content.load(name, std::make_unique<Files>(std::move(files)), sharing);
  };
  load("common", {{"both.layout.xml", "<common/>"}, {"shared.layout.xml", "<common/>"}}, Sharing::Common);
  load("lobby", {{"both.layout.xml", "<lobby/>"}, {"own.layout.xml", "<lobby/>"}}, Sharing::Own);
  load("game", {{"both.layout.xml", "<game/>"}}, Sharing::Own);
  EXPECT_EQ(content.data("both", "layout", "lobby")->name, "lobby");
  EXPECT_EQ(content.data("shared", "layout", "lobby")->name, "common");
  EXPECT_FALSE(content.data("own", "layout", "game"));
  EXPECT_FALSE(content.data("both", "clips", "game"));
  // The list holds the bundle's own files, so shared isn't in it, although data finds it from
  // lobby.
  EXPECT_THAT(content.stems("layout", "lobby"), ElementsAre("both", "own"));

  std::string gone;
  content.unloaded.add([&](const std::string& name) { gone = name; });
  content.unload("lobby");
  EXPECT_EQ(gone, "lobby");
  EXPECT_EQ(content.data("both", "layout", "lobby")->name, "common");
}

TEST_F(BundleTest, ChangedFilesAreReadAnew) {
  Engine engine;
  Content& content = engine.content();
  content.load("room", folder);
  EXPECT_EQ(content.data("a", "layout", "room")->name, "node");
  // Nothing has changed since the load. Later a single call picks up both the changed file and the
  // new one.
  EXPECT_FALSE(content.refresh());
  write("a.layout.xml", "<include/>");
  write("c.layout.xml", "<node/>");
  EXPECT_TRUE(content.refresh());
  EXPECT_EQ(content.data("a", "layout", "room")->name, "include");
  EXPECT_TRUE(content.data("c", "layout", "room"));
}

}  // namespace
