/*
 * Checks when the relief button of the lobby glows, what a press answers when it does not, and how
 * a grant reaches the player's money. The fixture starts with a player who has neither gold nor
 * chips. The tests then write values into the client's models or give orders to the practice
 * server, press the button, and read the message, the balance or the number of requests seen on
 * the grant route. An order for an answer has to be given before the press that asks for it.
 */
#include "models/bank/bank.h"
#include "models/bank/revive.h"
#include "tests/lobby/in_the_lobby.h"

namespace {

constexpr const char* grantRoute = "assist.profitableHandler.getRevive";

struct ReliefTest : InTheLobby {
  ReliefTest() : InTheLobby({R"({"do": "player", "gold": 0, "chip": 0, "tel": "84_555"})"}) {}

  static TextTable texts() { return global().tool.texts("lobby", "Relief"); }
  bool glows() const { return shown("canGetAni_obj"); }
  std::string ask() { return press("revive_btn"), takeMessage(); }
  // The server's account and the client's copy are emptied together, or the two would disagree
  // about the next grant; the refresh then lets the display follow.
  void loseAll() {
    practice.order(R"({"do": "player", "gold": 0})");
    user().player_gold = 0;
    topUI().refreshMoney();
  }
};

TEST_F(ReliefTest, TheButtonFollowsCountTimeAndWealth) {
  // Gold and safe count together: 999 still glows, while 400 + 600 = 1000 is too rich. A maxCount
  // of -1 sets no limit, even after 7 grants. Where several reasons hold, wealth is named before
  // the used-up count, and the count before the waiting time, which alone gives no message.
  const struct {
    int maxCount, nowCount, wait;
    double gold;
    std::int64_t safe;
    bool glows;
    const char* answer;  // to a press; none: it is ignored
  } cases[] = {
      {3, 2, 0, 999, 0, true},
      {-1, 7, 0, 0, 0, true},
      {3, 0, 0, 1000, 0, false, "tooRich"},
      {3, 0, 0, 400, 600, false, "tooRich"},
      {3, 1, 60, 0, 0, false},
      {3, 3, 0, 0, 0, false, "getMax"},
      {3, 3, 60, 0, 0, false, "getMax"},
      {3, 3, 0, 1000, 0, false, "tooRich"},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(&one - cases);
    revive().maxCount = one.maxCount;
    revive().nowCount = one.nowCount;
    revive().nextGetTime = global().QOR->timestamp() + one.wait;
    bank().goldInCase = one.safe;
    topUI().setGold(one.gold);
    EXPECT_EQ(glows(), one.glows);
    if (one.glows) continue;
    EXPECT_EQ(ask(), one.answer ? texts().message(one.answer) : "");
  }
  EXPECT_EQ(seen(grantRoute), 0);

  // Unlike -1, a maximum of 0 takes the button away altogether.
  revive().maxCount = 0;
  topUI().refreshMoney();
  EXPECT_FALSE(shown("revive_btn"));
}

TEST_F(ReliefTest, TheNextGrantComesWithItsTimeAndTheNextLobby) {
  press("revive_btn");
  EXPECT_EQ(message(), texts().format("reviveDoneGold_format", 5000));
  pass(3);
  EXPECT_EQ(topUI().gold_value(), 5000);

  loseAll();
  EXPECT_EQ(ask(), "");
  pass(60);
  returnToLobby();
  EXPECT_TRUE(glows());
  press("revive_btn");
  pass(3);
  EXPECT_EQ(topUI().gold_value(), 5000);
  EXPECT_EQ(revive().nowCount, 2);
}

TEST_F(ReliefTest, TheButtonOutlivesWhatTheServerAnswers) {
  practice.order(JSON{{"do", "refuse"}, {"route", grantRoute}, {"code", 299}});
  EXPECT_EQ(ask(), texts().format("refused_format", 299));
  EXPECT_TRUE(glows());

  const JSON chips = JSON::Parse(R"({"delta": {"chip": 300}, "player": {"gold": 0, "chip": 300, "gem": 0}})");
  practice.order(JSON{{"do", "reply"}, {"route", grantRoute}, {"body", practice::success(chips)}});
  EXPECT_EQ(ask(), texts().format("reviveDoneChip_format", 300));

  // Another box keeps the prompt from being shown.
  topUI().refreshMoney();
  practice.order(JSON{{"do", "late"}, {"route", grantRoute}, {"seconds", 1}});
  press("revive_btn");
  tap("revive_btn");
  pass(0.1);
  WindowManager::Loading("");
  pass(2);
  EXPECT_EQ(topUI().gold_value(), 5000);
  // One request was refused, one answered with chips and one answered late; the second tap during
  // the wait sent none.
  EXPECT_EQ(seen(grantRoute), 3);
}

TEST_F(ReliefTest, APlayerWithoutAPhoneIsAskedToBindOne) {
  user().userdata.needCheckBindPhone = true;
  user().userdata.bind_phone.clear();
  press("revive_btn");
  press("ok_btn");
  EXPECT_TRUE(common().window("bindPhone")->isShowing());
  EXPECT_EQ(seen(grantRoute), 0);
}

}  // namespace
