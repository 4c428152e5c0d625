/*
 * Tests avatars against a practice web service that can be ordered to spoil an answer. The fixture
 * points the manager at it and wraps the callbacks in calls that wait, so a test reads as question
 * and answer. The requests the service has seen then tell whether a picture was downloaded or came
 * from what was kept. Uploads, the picture list and the fitting into a square follow.
 */
#include "shell/media/avatar_manager.h"

#include "engine/device/device.h"
#include "engine/widgets/button.h"
#include "session/web/downloader.h"
#include "tests/support/practice_service.h"
#include "tests/support/shell_test.h"

#include <fstream>

using testing::ElementsAre;
using testing::SizeIs;

namespace {

// A picture that doesn't get smaller as a PNG.
Image noise(int width, int height) {
  Image image(width, height);
  std::uint32_t chance = 1;
  for (std::size_t i = 0; i < image.pixels.size(); ++i) {
    // A linear congruential generator with a fixed start, so the picture is the same in each run.
    // Its low bits repeat quickly, hence the top byte is taken; every fourth byte is the alpha and
    // stays opaque.
    chance = chance * 1664525u + 1013904223u;
    image.pixels[i] = i % 4 == 3 ? 255 : static_cast<std::uint8_t>(chance >> 24);
  }
  return image;
}

struct AvatarTest : ShellTest {
  AvatarTest() {
    // The members below are built before this body runs, so practice and avatars can be used here.
    global().downloader = std::make_unique<Downloader>(practice.certificates().authorityFile);
    avatars.avatarUrl = practice.web() + "avatars/";
  }
  PicturePtr pictureOf(const std::string& gid) {
    // The optional tells an answer of null from no answer yet.
    std::optional<PicturePtr> answer;
    avatars.GetAvatar(gid, [&](const std::string&, const PicturePtr& picture) { answer = picture; });
    await([&] { return answer.has_value(); });
    return answer.value_or(nullptr);
  }
  int upload(const Image& picture) {
    int answer = -1;
    avatars.UploadAvatar("10001", picture, [&](int code) { answer = code; });
    await([&] { return answer >= 0; });
    return answer;
  }
  std::size_t requestsFor(const std::string& gid) const { return practice.seen("avatars/" + gid + ".png").size(); }

  PracticeService practice;
  AvatarManager& avatars = *global().avatarManager;
  const PicturePtr nobody = global().tool.getDefaultAvatar();
};

TEST_F(AvatarTest, AllWhoAskMeanwhileShareOneDownload) {
  std::vector<int> order;
  std::vector<PicturePtr> pictures;
  for (const int caller : {1, 2, 3}) {
    // caller is copied, since the answer may come after its turn of the loop has ended.
    avatars.GetAvatar("20001", [&, caller](const std::string&, const PicturePtr& picture) {
      order.push_back(caller);
      pictures.push_back(picture);
    });
  }
  await([&] { return order.size() == 3; });
  EXPECT_THAT(order, ElementsAre(1, 2, 3));
  EXPECT_EQ(pictures.front()->size, (Vec2{256, 256}));
  EXPECT_THAT(pictures, testing::Each(pictures.front()));
  EXPECT_EQ(pictureOf("20001"), pictures.front());
  EXPECT_EQ(requestsFor("20001"), 1u);
}

TEST_F(AvatarTest, AfterThreeFailuresNobodyAsksAgain) {
  // Two pages that are no picture and one short answer make the three failures; the last two of
  // the five asks get the default picture without a request.
  practice.order(R"({"do": "reply", "route": "20001.png", "body": "<html>Welcome</html>", "times": 2})");
  practice.order(R"({"do": "short", "route": "20001.png"})");
  for (int i = 0; i < 5; ++i) EXPECT_EQ(pictureOf("20001"), nobody);
  for (int i = 0; i < 5; ++i) EXPECT_EQ(pictureOf("20002"), nobody);
  EXPECT_EQ(requestsFor("20001"), 3u);
  EXPECT_EQ(requestsFor("20002"), 3u);
}

TEST_F(AvatarTest, OnlyWhatIsShownOrAskedForLatelyIsKept) {
  const PicturePtr shown = pictureOf("20001");
  // The weak pointer keeps nothing alive and expires once the manager lets go of 20003, while
  // shown is held here and is found again without a second download.
  const std::weak_ptr<const Picture> seen = pictureOf("20003");
  for (int i = 0; i < 100; ++i) {
    ASSERT_EQ(upload(Image(8, 8)), 0);  // each is a new picture
  }
  EXPECT_TRUE(seen.expired());
  EXPECT_EQ(pictureOf("20001"), shown);
  EXPECT_EQ(requestsFor("20001"), 1u);
}

TEST_F(AvatarTest, ThePlayersOwnPictureIsAtHand) {
  global().QORInit();
  global().QOR->user->gid = "20001";
  global().QOR->user->avatar = nobody;
  PicturePtr answer;
  global().navigation.otherGameGetAvatar("20001", [&](const std::string&, const PicturePtr& own) { answer = own; });
  // No wait comes before this, so the answer must be given within the call.
  EXPECT_EQ(answer, nobody);
  EXPECT_EQ(requestsFor("20001"), 0u);
}

TEST_F(AvatarTest, AnUploadTakesEffectAtOnceOrLeavesEverythingAsItWas) {
  const Image picture = noise(512, 512);
  practice.order(R"({"do": "cut", "route": "avatars/upload"})");
  EXPECT_EQ(upload(picture), 1);
  practice.order(R"({"do": "refuse", "route": "avatars/upload"})");
  EXPECT_EQ(upload(picture), 1);
  EXPECT_EQ(pictureOf("10001"), nobody);

  EXPECT_EQ(upload(picture), 0);
  // The manager hands out the uploaded picture at its full 512, whereas the download below gives
  // 256.
  EXPECT_EQ(pictureOf("10001")->size, (Vec2{512, 512}));
  PicturePtr stored;
  avatars.DownloadAvatarByURL(avatars.avatarUrl + "10001.png", [&](const PicturePtr& found) { stored = found; });
  await([&] { return stored != nullptr; });
  EXPECT_EQ(stored->size, (Vec2{256, 256}));  // as large as it is shown
}

TEST_F(AvatarTest, APickedPictureIsFittedAndUploaded) {
  const TestFolder pictures;
  engine.device().setPictures(pictures.path);
  std::ofstream(pictures.path / "damaged.jpg") << "no picture";
  std::ofstream(pictures.path / "good.png", std::ios::binary) << writePng(Image(300, 200));
  const auto pick = [&](const char* button) {
    std::pair<int, PicturePtr> answer{-1, nullptr};
    avatars.pickAvatar("10001", [&](int code, const PicturePtr& picture) { answer = {code, picture}; });
    // A button in the list is found by the name of its file; the close button ends the choice with
    // code 2.
    engine.stage().persistent().findDescendant(button)->get<Button>()->click();
    await([&] { return answer.first >= 0; });
    return answer;
  };
  EXPECT_EQ(pick("pictureListClose_btn").first, 2);
  EXPECT_EQ(pick("damaged.jpg").first, 1);
  practice.order(R"({"do": "cut", "route": "avatars/upload"})");
  EXPECT_EQ(pick("good.png"), std::pair(1, PicturePtr()));
  const auto [code, picture] = pick("good.png");
  EXPECT_EQ(code, 0);
  EXPECT_EQ(picture->size, (Vec2{512, 512}));
  EXPECT_EQ(pictureOf("10001"), picture);
}

TEST(Avatar, IsFittedIntoASquare) {
  struct Case {
    int width, height;
    int left, top, right, bottom;  // edges of the picture in the square
  };
  // 1024 x 768 is halved to 512 x 384, and (512 - 384) / 2 leaves 64 rows above and below. 4000 x
  // 1 would shrink to 0.128 rows but keeps one, at 255.
  for (const Case& one : {Case{1024, 768, 0, 64, 512, 448}, Case{300, 600, 128, 0, 384, 512},
                          Case{64, 64, 0, 0, 512, 512}, Case{4000, 1, 0, 255, 512, 256}}) {
    Image white(one.width, one.height);
    std::ranges::fill(white.pixels, 255);
    const Image square = AvatarManager::Split(white, 512);
    ASSERT_EQ(square.width, 512);
    ASSERT_EQ(square.height, 512);
    // The edges start inverted, so the first white pixel sets all four; right and bottom lie one
    // past the last white pixel.
    int left = 512, top = 512, right = 0, bottom = 0;
    for (int y = 0; y < 512; ++y) {
      for (int x = 0; x < 512; ++x) {
        EXPECT_EQ(square.at(x, y)[3], 255);
        if (square.at(x, y)[0] == 0) continue;
        left = std::min(left, x), top = std::min(top, y), right = std::max(right, x + 1), bottom = std::max(bottom, y + 1);
      }
    }
    EXPECT_THAT((std::array{left, top, right, bottom}), ElementsAre(one.left, one.top, one.right, one.bottom))
        << one.width << " x " << one.height;
  }
}

TEST_F(AvatarTest, ALargePictureIsKeptNoLargerThanItIsShown) {
  ASSERT_EQ(upload(Image(2048, 1024)), 0);
  std::optional<PicturePtr> picture;
  avatars.DownloadAvatarByURL(avatars.avatarUrl + "10001.png", [&](const PicturePtr& got) { picture = got; });
  await([&] { return picture.has_value(); });
  ASSERT_TRUE(*picture);
  // The longer side is brought to 256 and the shape is kept: both sides are divided by 8.
  EXPECT_EQ((*picture)->size, (Vec2{256, 128}));
}

}  // namespace
