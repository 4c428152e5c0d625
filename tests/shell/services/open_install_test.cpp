/*
 * Checks that waking the client up with a channel and its data writes one log entry that holds
 * both.
 */
#include "engine/device/device.h"
#include "tests/support/shell_test.h"

namespace {

TEST_F(ShellTest, LogsTheChannelOfALinkThatHasWokenTheClientUp) {
  std::vector<std::string> heard;
  const LogListener listener([&](LogLevel, const std::string& text) { heard.push_back(text); });
  engine.device().wokenUp("tv", R"({"friend":"10001"})");
  EXPECT_THAT(heard, testing::ElementsAre(testing::AllOf(testing::HasSubstr("tv"), testing::HasSubstr("10001"))));
}

}  // namespace
