/*
 * Checks downloads end to end: a practice web service offers a file of 300,003 bytes, and the
 * downloader must either put it in place whole or leave the place as it was. fetch clears what
 * earlier downloads recorded and starts one, await runs frames until the callback has recorded an
 * end, and the tests then compare the ends, the warnings and the disk. Failures come from orders
 * given to the service before the request, or from a limit set on the test process.
 */
#include "session/web/downloader.h"

#include <gmock/gmock.h>

#include <csignal>
#include <fstream>
#include <sys/resource.h>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "tests/support/practice_service.h"
#include "tests/support/steps.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
namespace fs = std::filesystem;

namespace {

using FileEnd = Downloader::FileEnd;

struct DownloaderTest : testing::Test, Tracked {
  DownloaderTest() {
    fs::create_directories(folder.path / "bundles/en-us/common");
    std::ofstream(folder.path / "bundles/en-us/common/screens") << content;
  }

  // Dropping the returned handle does not stop the download; a test keeps it only to watch or
  // cancel.
  Download fetch(std::int64_t expected) {
    ends.clear();
    warnings.clear();
    return downloader.file(*this, url, place, expected, [this](FileEnd end) {
      fileEnd = end;
      ends.push_back(end == FileEnd::Stored);
    });
  }
  bool await() {
    return stepUntil([&] { return !ends.empty(); }, [&] { engine.frame(0); });
  }
  std::string stored() const {
    std::ifstream file(place);
    // A missing file reads as an empty string.
    return {std::istreambuf_iterator<char>(file), {}};
  }
  void order(const char* what) { practice.order({{"do", what}, {"route", "common/screens"}}); }

  const std::string content = std::string(300'000, 'x') + "end";
  const std::int64_t size = 300'003;
  TestFolder folder;
  Engine engine;
  PracticeService practice{{.bundles = folder.path / "bundles"}};
  Downloader downloader{practice.certificates().authorityFile};
  const std::string url = practice.web() + "bundles/1.0/en-us/common/screens";
  const fs::path place = folder.path / "stored";
  std::vector<bool> ends;
  FileEnd fileEnd{};
  std::vector<std::string> warnings;
  LogListener listener{[this](LogLevel, const std::string& text) { warnings.push_back(text); }};
};

TEST_F(DownloaderTest, FilesTakeTheirPlaceWhole) {
  fetch(size);
  ASSERT_TRUE(await());
  EXPECT_THAT(ends, ElementsAre(true));
  EXPECT_EQ(stored(), content);
}

TEST_F(DownloaderTest, TextsComeAsTheyAre) {
  std::optional<std::string> got;
  const auto take = [&](const std::optional<std::string>& text) {
    got = text;
    ends.push_back(true);
  };
  downloader.text(*this, url, take);
  ASSERT_TRUE(await());
  EXPECT_EQ(got, content);
  // Without this, await would return at once on the end of the first text.
  ends.clear();
  downloader.text(*this, practice.web() + "bundles/nothing", take);
  ASSERT_TRUE(await());
  // got still held the first text, so an empty value can only come from the second answer.
  EXPECT_EQ(got, std::nullopt);
}

TEST_F(DownloaderTest, WhatDoesNotArriveWholeLeavesTheOldFile) {
  std::ofstream(place) << "old";
  // The short answer holds half of the file: 300,003 / 2 gives 150,001 bytes. The last case gives
  // no order, so the whole file arrives, one byte more than the 300,002 expected.
  const struct {
    const char* order;
    std::int64_t size;
    const char* warning;
    FileEnd end;
  } cases[] = {{"short", size, "150001 of its 300003 bytes", FileEnd::OtherSize},
               {"missing", size, "404", FileEnd::Failed},
               {nullptr, size - 1, "longer than", FileEnd::OtherSize}};
  for (const auto& [what, expected, warning, end] : cases) {
    if (what) order(what);
    fetch(expected);
    ASSERT_TRUE(await());
    EXPECT_THAT(ends, ElementsAre(false));
    EXPECT_EQ(fileEnd, end);
    EXPECT_THAT(warnings, ElementsAre(HasSubstr(warning)));
    EXPECT_EQ(stored(), "old");
    EXPECT_FALSE(fs::exists(place.string() + ".part"));
  }
}

TEST_F(DownloaderTest, AFullDiskIsAFailedDownload) {
  // By default this signal ends the process. Ignored, it lets the write beyond the limit fail with
  // an error instead.
  std::signal(SIGXFSZ, SIG_IGN);
  rlimit before;
  getrlimit(RLIMIT_FSIZE, &before);
  const rlimit small{100'000, before.rlim_max};
  setrlimit(RLIMIT_FSIZE, &small);
  fetch(size);
  const bool ended = await();
  // Restored before the first assertion, which may leave the test and would pass the limit on to
  // later ones.
  setrlimit(RLIMIT_FSIZE, &before);
  ASSERT_TRUE(ended);
  EXPECT_THAT(ends, ElementsAre(false));
  EXPECT_FALSE(fs::exists(place));
  EXPECT_FALSE(fs::exists(place.string() + ".part"));
}

TEST_F(DownloaderTest, ACancelledDownloadMakesRoomForTheNext) {
  order("stop");
  const Download stuck = fetch(size);
  ASSERT_TRUE(stepUntil([&] { return stuck.received() > 0; }, [&] { engine.frame(0); }));
  EXPECT_LT(stuck.received(), size);
  stuck.cancel();
  fetch(size);
  ASSERT_TRUE(await());
  // A single end shows that the cancelled download did not report one as well.
  EXPECT_THAT(ends, ElementsAre(true));
  EXPECT_EQ(stored(), content);
  EXPECT_THAT(warnings, IsEmpty());
}

}  // namespace
