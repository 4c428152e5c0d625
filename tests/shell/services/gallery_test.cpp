/*
 * Tries the gallery on a temporary folder that the device takes for the player's pictures.
 * PickImage opens a list of tiles, and a click or the close button ends it with a code and perhaps
 * a picture, which pick() writes down as text. SaveScreenShot goes the other way and puts files
 * into the same folder.
 */
#include "engine/device/device.h"
#include "engine/widgets/button.h"
#include "shell/services/gallery_lib.h"
#include "shell/services/picture_list.h"
#include "tests/support/shell_test.h"

#include <fstream>

using testing::ElementsAre;
using testing::UnorderedElementsAre;
namespace fs = std::filesystem;

namespace {

struct GalleryTest : ShellTest {
  GalleryTest() { engine.device().setPictures(pictures.path); }

  // The age is set by hand because the list shows the newest first, and files written in quick
  // succession could not be told apart reliably.
  void put(const char* name, const std::string& content, int hoursAgo) const {
    std::ofstream(pictures.path / name, std::ios::binary) << content;
    fs::last_write_time(pictures.path / name, fs::file_time_type::clock::now() - std::chrono::hours(hoursAgo));
  }
  void pick() {
    GalleryLib::PickImage(100, [this](int code, const std::optional<Image>& picture) {
      answers.push_back(joined(code, " ", picture ? picture->width : 0, "x", picture ? picture->height : 0));
    });
  }
  Node* find(const char* name) const { return engine.stage().persistent().findDescendant(name); }
  std::vector<std::string> listed() const {
    std::vector<std::string> names;
    for (const Node* tile : find("picture_list")->findDescendant("pictures")->children()) {
      if (tile->isShown()) names.push_back(tile->name());
    }
    return names;
  }
  std::vector<std::string> stored() const {
    std::vector<std::string> names;
    for (const auto& entry : fs::directory_iterator(pictures.path)) names.push_back(entry.path().filename());
    return names;
  }
  // The callback writes into a local vector, so the answers must have come before this returns.
  std::vector<bool> save(int times) {
    std::vector<bool> results;
    const auto note = [&](bool saved) { results.push_back(saved); };
    for (int i = 0; i < times; ++i) GalleryLib::SaveScreenShot(1700000000, note);
    return results;
  }

  TestFolder pictures;
  std::vector<std::string> answers;
};

TEST_F(GalleryTest, ThePlayerChoosesAmongThePicturesOfTheFolder) {
  put("old.PNG", writePng(Image(400, 200)), 3);
  put("new.png", writePng(Image(20, 30)), 1);
  put("broken.jpg", "rubbish", 2);
  put("notes.txt", "", 0);
  fs::create_directory(pictures.path / "folder.png");
  // A second PickImage takes over the list that is open, and the first caller is never answered.
  GalleryLib::PickImage(100, [](int, const auto&) { FAIL() << "it was replaced"; });
  pick();
  EXPECT_THAT(listed(), ElementsAre("new.png", "broken.jpg", "old.PNG"));
  for (const char* name : {"new.png", "broken.jpg", "old.PNG"}) {
    // The list is still open in the first round; each click closes it, so the later rounds open it
    // again.
    if (!find("picture_list")) pick();
    find(name)->get<Button>()->click();
    EXPECT_EQ(find("picture_list"), nullptr);
  }
  pick();
  find("pictureListClose_btn")->get<Button>()->click();
  // Code 0 brings a picture, 1 means that it can't be read and 2 that the list was closed. The
  // limit of 100 shrinks 400x200 to 100x50 but leaves 20x30 as it is.
  EXPECT_THAT(answers, ElementsAre("0 20x30", "1 0x0", "0 100x50", "2 0x0"));
}

TEST_F(GalleryTest, OnlyWhatComesIntoViewIsRead) {
  const std::string file = writePng(Image(40, 30));
  for (int i = 0; i < 60; ++i) put(joined("picture ", i, ".png").c_str(), file, i);
  pick();
  const auto isRead = [&](int i) { return find(joined("picture ", i, ".png").c_str())->get<PictureTile>()->isRead; };
  await([&] { return isRead(14); });
  EXPECT_FALSE(isRead(59));
  // Jumps far down in one go, so the tiles in the middle, such as 30, never come into view and
  // stay unread.
  find("picture_list")->findDescendant("scroll")->get<ScrollView>()->setOffset(10000);
  await([&] { return isRead(59); });
  EXPECT_FALSE(isRead(30));
}

// Both shots carry the same time, so the second gets a number in its name instead of overwriting
// the first.
TEST_F(GalleryTest, ScreenshotsNeverReplaceEachOther) {
  EXPECT_THAT(save(2), ElementsAre(true, true));
  EXPECT_THAT(stored(), UnorderedElementsAre("KX_ScreenShot_1700000000.png", "KX_ScreenShot_1700000000 (2).png"));
  for (const auto& entry : fs::directory_iterator(pictures.path)) {
    std::ifstream file(entry.path(), std::ios::binary);
    const auto image = readImage(std::string{std::istreambuf_iterator<char>(file), {}});
    ASSERT_TRUE(image);
    EXPECT_EQ(image->width, 1280);
  }
}

TEST_F(GalleryTest, AFolderThatCantBeWrittenKeepsNoScreenshot) {
  engine.device().setPictures("/proc/self");  // read-only for everybody
  EXPECT_THAT(save(1), ElementsAre(false));
  put("file", "", 0);
  // A path that leads to a file can't serve as a folder, so nothing can be written below it.
  engine.device().setPictures(pictures.path / "file");
  EXPECT_THAT(save(1), ElementsAre(false));
}

}  // namespace
