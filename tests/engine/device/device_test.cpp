/*
 * Checks what the device keeps and what it opens. Settings are written to a temporary folder and
 * read back by a new object, so the values must have gone through the disk. One test kills a
 * writing process to see that values set together stay together. The last part counts which
 * addresses reach the platform's open method.
 */
#include "engine/device/device.h"

#include "engine/device/settings.h"

#include "tests/support/folder.h"

#include <gmock/gmock.h>

#include <csignal>
#include <sys/wait.h>
#include <unistd.h>

namespace {

TEST(Settings, KeepTheirValuesAndKinds) {
  const TestFolder folder;
  {
    Settings settings(folder.path);
    settings.set("level", 7);
    settings.set("volume", 0.1);
    // The length of 7 is needed because the text holds a zero, at which a plain literal would end.
    settings.set("name", std::string("a\"b\\c\0d", 7));
    settings.set("gone", 1);
    settings.remove("gone");
  }
  const Settings settings(folder.path);
  EXPECT_EQ(settings.whole("level"), 7);
  EXPECT_EQ(settings.number("volume"), 0.1);
  EXPECT_EQ(settings.text("name"), std::string("a\"b\\c\0d", 7));
  EXPECT_FALSE(settings.has("gone"));
  // A text asked for as a whole number gives the fallback.
  EXPECT_EQ(settings.whole("name", 3), 3);
}

TEST(Settings, CannotBeReadByOtherUsers) {
  using std::filesystem::perms;
  const TestFolder folder;
  Settings settings(folder.path);
  settings.set("device", "1234");
  for (const auto& file : std::filesystem::directory_iterator(folder.path)) {
    EXPECT_EQ(file.status().permissions() & (perms::group_all | perms::others_all), perms::none) << file;
  }
}

TEST(Settings, SurviveAKillInTheMiddleOfWriting) {
  const TestFolder folder;
  const std::string one(100'000, 'a'), two(100'000, 'b');
  Settings(folder.path).set("document", one);
  int ready[2];
  ASSERT_EQ(pipe(ready), 0);
  const pid_t writer = fork();
  if (writer == 0) {
    Settings settings(folder.path);
    // The child never leaves this loop, else it would run the rest of the tests as well.
    for (int i = 0;; ++i) {
      settings.together([&] {
        settings.set("document", i % 2 ? one : two);
        settings.set("hash", i % 2 ? "a" : "b");
      });
      // The sign comes after four complete rounds, so both keys exist, and the kill meets a writer
      // that goes on writing.
      if (i == 3 && write(ready[1], "x", 1) != 1) _exit(1);
    }
  }
  char sign = 0;
  ASSERT_EQ(read(ready[0], &sign, 1), 1);
  kill(writer, SIGKILL);
  waitpid(writer, nullptr, 0);
  const Settings settings(folder.path);
  const std::string text = settings.text("document");
  EXPECT_TRUE(text == one || text == two);
  // A document of "a" must come with the hash "a". A mixture would show that half of a together()
  // had been stored.
  EXPECT_EQ(text.substr(0, 1), settings.text("hash"));
}

// Notes the addresses instead of opening them.
struct Desktop : Device {
  std::vector<std::string> opened;
  bool open(const std::string& address) override { return opened.push_back(address), true; }
};

TEST(Device, OpensOnlyWebAndTelephoneAddresses) {
  Desktop desktop;
  for (const char* address : {"file:///etc/passwd", "javascript:alert(1)", "https://", "http://a b", "-h", "", "tel:1\n2"}) {
    EXPECT_FALSE(desktop.openAddress(address)) << address;
  }
  EXPECT_TRUE(desktop.openAddress("https://example.org/a?b=c&d"));
  EXPECT_TRUE(desktop.openAddress("tel:+123"));
  EXPECT_EQ(desktop.opened.size(), 2u);
}

}  // namespace
