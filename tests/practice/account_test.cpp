/*
 * Puts requests to the practice world as a sample player and moves its clock by hand, to check the
 * limits on phone codes, the reward for binding a phone and the cycle of daily rewards. ask hands
 * the call straight to the world, without a client or a login.
 */
#include <gtest/gtest.h>

#include "tests/support/practice_service.h"

namespace {

constexpr int day = 86400;

// The sample player without a phone.
struct PracticeAccountTest : testing::Test {
  PracticeService service{{.ledClock = true}};

  JSON ask(const char* road, const char* route, const JSON& body = {}) {
    JSON answer;
    service.with([&](practice::World& world) {
      practice::Call call{.road = road, .route = route, .body = body, .player = world.players.withGid("15003")};
      answer = world.answer(call);
    });
    return answer;
  }
  int sendCode() { return ask("web", "member/sendSmsCode", {{"tel", "84_5551234"}})["error"].i(); }
  JSON bind() {
    return ask("game", "lobby.centerHandler.bindTEL", {{"tel", "84_5551234"}, {"password", "1234"}, {"rewardGold", 9}});
  }
};

TEST_F(PracticeAccountTest, CodesAreLimitedAndGrowOldAndThePhonePaysOnce) {
  // The second request comes after 30 seconds and is too early; 31 more make it 61. Five codes
  // have then been sent, so the sixth is refused even after 601 seconds.
  for (const auto& [wait, code] : {std::pair{0, 0}, {30, 206}, {31, 0}, {61, 0}, {61, 0}, {61, 0}, {601, 206}}) {
    service.pass(wait);
    EXPECT_EQ(sendCode(), code);
  }
  // The last code is 601 seconds old by now and no longer valid.
  EXPECT_EQ(bind()["error"].i(), 207);
  service.pass(day);
  EXPECT_EQ(sendCode(), 0);
  // The 9 that the request names as its reward has no effect.
  EXPECT_EQ(bind()["data"]["player"]["gold"].i(), 70000);
  EXPECT_FALSE(bind()["data"]["player"]["gold"].exist());  // only gold that has been paid is named
}

TEST_F(PracticeAccountTest, TheDailyRewardBeginsAnewAfterTheSeventh) {
  service.order(R"({"do": "greeting"})");
  // The eighth round has taken = 7, and 7 % 7 leads back to the first reward.
  for (int taken = 0; taken < 8; ++taken, service.pass(day)) {
    const int gold = ask("web", "dailyLogin/getReward")["data"]["gold"].i();
    EXPECT_EQ(ask("web", "dailyLogin/getReward")["error"].i(), 201);
    const JSON info = ask("web", "dailyLogin/getInfo")["data"].json();
    EXPECT_EQ(std::pair(info["new"].i(), info["day"].i()), std::pair(0, taken % 7));
    EXPECT_EQ(gold, info["rewardList"][taken % 7].i());
  }
}

}  // namespace
