/*
 * Drives the player's settings against the practice service: text message codes, account binding,
 * a privacy switch and logging out. A test prepares the player's fields or orders a refusal, makes
 * the call and waits for its effect through ask or await. Results are read from the error code,
 * the player's fields and the count of requests that the service has seen.
 */
#include "models/player/setting.h"

#include "session/socket/protocol.h"
#include "tests/models/models_test.h"

namespace {

using SettingTest = ModelsTest;

// Binding looks at the pending number, so the first case ends with 207 although a number is bound.
// A wait of 1 second gives 209, while a time equal to now lets the request go on.
TEST_F(SettingTest, AsksForACodeOnlyWithANumberAndInItsTime) {
  struct Case {
    bool isBind;
    const char *pending, *bound;
    int wait;
    bool isRefused;
    int code;
  };
  user().userdata.needCheckBindPhone = true;
  user().userdata.bind_code = "84";
  for (const Case& one : {Case{true, "", "5555", 0, false, 207}, {false, "", "", 0, false, 207},
                          {true, "7777", "", 1, false, 209}, {true, "7777", "", 0, true, 208},
                          {true, "7777", "", 0, false, 0}, {false, "", "5555", 0, false, 0}}) {
    pass(60);  // between two codes
    setting().InitPhoneData("84", one.pending);
    user().userdata.bind_phone = one.bound;
    setting().canSendSmsTime = global().QOR->timestamp() + one.wait;
    // The server's 201 for the number check reaches the caller as 208, and no code is sent.
    if (one.isRefused) practice.order(JSON{{"do", "refuse"}, {"route", Protocol::Request::checkTel}, {"code", 201}});
    EXPECT_EQ(ask([&](Completion next) { setting().SendSms(owner, one.isBind, "en-us", next); }).error, one.code);
  }
  EXPECT_EQ(seen("member/sendSmsCode"), 2);
  EXPECT_EQ(std::tuple(setting().bindPhone, setting().sendCount, setting().sendMax), std::tuple("5555", 2, 5));
}

TEST_F(SettingTest, AGuestBindsAnAccountAndThenTheSocialLogin) {
  const auto bind = [&](const char* account, const char* fbid) {
    return ask([&](Completion next) { setting().bindAccount(owner, "en-us", account, "secret", fbid, "", "", next); });
  };
  practice.order(R"({"do": "refuse", "route": "member/bindSign", "code": 201})");
  EXPECT_EQ(bind("taken", "").error, 201);
  EXPECT_EQ(user().login_type, User::LOGINTYPE::playNow);

  const Reply first = bind("ada", "");
  EXPECT_EQ(first.data["isSecondBind"].i(), 0);
  EXPECT_EQ(first.data["bindData"]["gid"].str(), user().gid);
  EXPECT_EQ(bind("", "4711").data["isSecondBind"].i(), 1);
  EXPECT_EQ(user().login_type, User::LOGINTYPE::QOR);
  EXPECT_EQ(std::tuple(user().account, user().userdata.account, user().fbid), std::tuple("ada", "ada", "4711"));
  EXPECT_EQ(ask([&](Completion next) { setting().bindFB(owner, "en-us", "", "", next); }).error, 206);
}

TEST_F(SettingTest, ASwitchComesBackInTheFlagsThoughItsCallerIsGone) {
  {
    // The window is gone at the end of the block. That has to silence its callback, while the
    // answer still updates the flags.
    const Service window;
    setting().setPrivacyLoginTime(window, true, [](int) { ADD_FAILURE(); });
  }
  await([] { return user().userdata.hasFlag(USERDATA::hidesLoginTime); });
}

TEST_F(SettingTest, ALogoutAtAMachineWaitsForThePlayerAndTellsTheServer) {
  bool leaves = false, hasLeft = false;
  // leaves is captured by reference, so the second Logout gets another answer from the same
  // handler.
  setting().logoutKeepEvent = [&](int, const std::function<void(bool)>& answer) { answer(leaves); };
  const auto closeConnection = [&] {
    hasLeft = true;
    global().QOR->QORDestory();
  };
  setting().Logout(closeConnection);
  EXPECT_TRUE(!hasLeft && global().QOR->isLogin);
  leaves = true;
  setting().Logout(closeConnection);
  EXPECT_TRUE(hasLeft && !global().QOR->isLogin);
  // The notice has no answer to wait for, so the test waits until the service has counted it.
  await([&] { return seen(Protocol::Notify::logout) == 1; });
}

}  // namespace
