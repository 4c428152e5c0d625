/*
 * Drives the windows that bind a phone or an account to a player, as a user would: by typing,
 * pressing buttons and reading what is said. The practice server answers, and refuse or reply
 * orders a particular answer for a route before the press that causes it. Each fixture counts how
 * often the window reports success, so the tests can tell a closed window from a finished binding.
 * Clock time moves only as far as a test lets it pass.
 */
#include "account/login_memory.h"
#include "account/screens/bind_account_ui.h"
#include "account/screens/bind_phone_ui.h"
#include "account/screens/forgot_pwd_ui.h"
#include "engine/device/settings.h"
#include "session/socket/protocol.h"
#include "shell/root/client_config.h"
#include "shell/services/agency_manager.h"
#include "tests/account/screens/forms_test.h"

namespace {

constexpr const char* sendSms = "member/sendSmsCode";

TEST(ForgottenPassword, TheNumberIsMasked) {
  // With an area code, the last three digits stay readable and so do those before the three hidden
  // ones: 0912345678 becomes 0912***678. Six digits keep just the last three, five are hidden
  // entirely, and a text without an underscore comes back as it was.
  for (const auto& [tel, masked] : {std::pair{"886_0912345678", "(886) 0912***678"},
                                    {"66_123456", "(66) ***456"},
                                    {"66_12345", "(66) *****"},
                                    {"66_", "(66) "},
                                    {"0912345678", "0912345678"}}) {
    EXPECT_EQ(ForgotPwdUI::masked(tel), masked);
  }
}

struct BindPhoneTest : FormsTest {
  const TextTable texts = table("BindPhone");
  int successes = 0;

  void open() { bindPhoneWindow().OpenBind(owner, false, [this] { ++successes; }); }
  void sendTo(const char* code, const char* number) {
    // A number once sent is remembered by the window, as a later test shows, so it is dropped
    // first to let one test send several.
    bindPhoneWindow().forgetNumber();
    input("state_input").setText(code);
    input("phone_input").setText(number);
    press("next_btn");
  }
};

TEST_F(BindPhoneTest, ARefusedNumberSaysWhyAndLeadsToTheRightPage) {
  open();
  // Builds the body of an SMS reply whose next sending is allowed the given number of seconds from
  // now.
  const auto timing = [](int wait) {
    return JSON{{"times", 1}, {"repeatMax", 5}, {"nextTime", global().QOR->timestamp() + wait}};
  };
  struct Case {
    const char *code, *number;
    std::function<void()> prepare;
    std::string said;
    const char* page;
  };
  // Each case runs prepare, sends the number, then names the expected alert and the page that must
  // be showing. In the last one the wait of 65 seconds is told as 2 minutes, so a begun minute
  // counts as a whole one, and the code page opens although the sending was refused.
  const Case cases[] = {
      {"", "5551234", [] {}, texts.message("stateEmpty_msg"), "phone_input"},
      {"65", "5551234", [] {}, texts.message("placeDisable_msg"), "phone_input"},
      {"84", "", [] {}, texts.message("phoneEmpty_msg"), "phone_input"},
      {"84", "12", [] {}, texts.message("error103_msg"), "phone_input"},
      {"855", "012555777", [] {}, texts.message("error208_msg"), "phone_input"},
      {"84", "5551234", [&] { reply(sendSms, 299, timing(0)); }, "", "phone_input"},
      {"49", "5551234", [&] { reply(sendSms, 206, timing(65)); }, texts.format("resendFailMsg_format", 2),
       "code_input"},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.said);
    one.prepare();
    sendTo(one.code, one.number);
    EXPECT_EQ(readAlert(), one.said);
    EXPECT_TRUE(shown(one.page));
  }
  // Three of the seven numbers reached the server; the other four were stopped in the window.
  EXPECT_EQ(seen(sendSms), 3);
}

TEST_F(BindPhoneTest, ComesBackToThePendingCodeAndResendsAtZero) {
  open();
  sendTo("84", "5551234");
  press("close_btn");
  // The wait goes on while the window is closed: 50 seconds pass before it opens again and 10
  // after, and together they end the countdown. The press in between sends nothing.
  pass(50);
  open();
  EXPECT_EQ(label("phoneMsg_lab"), texts.format("phoneMsg_format", "+84 5551234"));
  press("resend_btn");
  EXPECT_EQ(seen(sendSms), 1);
  pass(10);
  EXPECT_EQ(label("countdown_lab"), "");
  press("resend_btn");
  EXPECT_EQ(message(), texts.format("resendMsg_format", 3));
  // A successful resend starts the wait anew, so the button is disabled again.
  EXPECT_EQ(shown("resend_btn")->get<Button>()->state(), Button::Disabled);
}

// Goes through the answers in order, all on one number: a wrong code, two ordered refusals, then
// success. The gold is noted before, since the reward is checked against it at the end.
TEST_F(BindPhoneTest, OnlyTheRightCodeInItsTimeBindsAndPays) {
  const double before = user().player_gold, chips = user().player_chip;
  const auto enter = [this](const char* code) {
    open();
    input("code_input").setText(code);
    press("bind_btn");
    return readAlert();
  };
  open();
  sendTo("84", "5551234");
  EXPECT_EQ(enter("4321"), texts.message("error205_msg"));
  // A wrong code leaves what was typed in its box.
  EXPECT_EQ(input("code_input").text(), "4321");
  refuse(Protocol::Request::bindTel, 211);
  EXPECT_EQ(enter("1234"), texts.message("error211_msg"));
  // The two refusals end differently: 211 leads back to the number page, while 207 closes the
  // window and leaves the bubble up.
  EXPECT_TRUE(shown("phone_input"));
  refuse(Protocol::Request::bindTel, 207);
  EXPECT_EQ(enter("1234"), texts.message("error207_msg"));
  EXPECT_FALSE(bindPhoneWindow().isShowing());
  EXPECT_TRUE(successes == 0 && shown("bubble"));

  EXPECT_EQ(enter("1234"), texts.message("bindSuccess_msg"));
  EXPECT_EQ(user().player_gold, before + setting().getBindGold());
  EXPECT_EQ(user().player_chip, chips) << "the answer names only the gold";
  EXPECT_TRUE(successes == 1 && !shown("bubble") && !bindPhoneWindow().isShowing());
  // Once bound, opening says so and reports success straight away, which makes the second success.
  open();
  EXPECT_EQ(readAlert(), texts.message("bindedSuccess_msg"));
  EXPECT_EQ(successes, 2);
}

// While the player is inside a game, opening gives an alert in place of the window.
TEST_F(BindPhoneTest, StaysShutInsideAGame) {
  user().setUserState(User::USERSTATE::OTHER_PLAYING, "8000");
  open();
  EXPECT_EQ(readAlert(), texts.message("isInMac_msg"));
  EXPECT_FALSE(bindPhoneWindow().isShowing());
}

struct BindAccountTest : FormsTest {
  const TextTable texts = table("BindAccount");
  int successes = 0;

  void open() { bindAccountWindow().Open(owner, false, [this] { ++successes; }); }
  // Opens the window before typing, because the boxes can be filled only while it shows.
  void fill(const char* account, const char* password, const char* repeat) {
    open();
    input("regAccount_input").setText(account);
    input("regPWD_input").setText(password);
    input("regRePWD_input").setText(repeat);
  }
  // Fills in the page of the practice social login, which appears some time after the button was
  // pressed; hence the wait.
  void signInSocially() {
    await([this] { return shown("name_input"); });
    input("name_input").setText("Ada");
    press("agree_btn");
  }
};

TEST_F(BindAccountTest, ARefusalKeepsWhatWasTyped) {
  struct Case {
    const char *account, *password, *repeat;
    int ordered;
    std::string said;
  };
  // An ordered value of 0 leaves the server to answer by itself. "short" has five letters and is
  // refused where the six of "secret" pass; "anna" is refused as taken without an order.
  for (const Case& one : {Case{"", "secret", "secret", 0, texts.message("formatError_msg")},
                          {"ada", "secret", "secrets", 0, texts.message("registerPwsNoSame_msg")},
                          {"ada", "short", "short", 0, texts.message("pwdError_msg")},
                          {"anna", "secret", "secret", 0, texts.message("accountExistError_msg")},
                          {"ada", "secret", "secret", 203, texts.message("bindFail_msg")},
                          {"ada", "secret", "secret", 299, ""},
                          {"ada", "secret", "secret", -1, text("tryAgain_msg")}}) {
    if (one.ordered != 0) refuse("member/bindSign", one.ordered);
    fill(one.account, one.password, one.repeat);
    press("register_btn");
    EXPECT_EQ(readAlert(), one.said);
    EXPECT_EQ(input("regPWD_input").text(), one.password);
  }
  // No refusal touched the stored login: it is still the guest's.
  EXPECT_EQ(LoginMemory::type(), "playNow");
  EXPECT_EQ(successes, 0);
}

TEST_F(BindAccountTest, ALostAccountStartsTheFormAnewAndTooManyBindingsCloseIt) {
  fill("ada", "secret", "secret");
  // Code 202 says that the account is lost: after the message is answered, the form is there again
  // with its boxes cleared. Code 201 below closes the window instead.
  refuse("member/bindSign", 202);
  press("register_btn");
  EXPECT_EQ(message(), texts.message("bindErrorNoAccount_msg"));
  answerLeft();
  EXPECT_EQ(input("regPWD_input").text(), "");

  fill("ada", "secret", "secret");
  refuse("member/bindSign", 201);
  press("register_btn");
  EXPECT_EQ(readAlert(), texts.message("bindTooMuch_msg"));
  EXPECT_FALSE(bindAccountWindow().isShowing());
  EXPECT_EQ(successes, 0);
}

TEST_F(BindAccountTest, TheSamePlayerComesBackAfterACutAndAtTheNextStart) {
  const std::string gid = user().gid, channel = global().agencyManager.getNowChannelCode();
  // Quotes, a backslash at the end and Thai letters must come through JSON and storage unchanged,
  // or the logins below would fail.
  const char* password = R"(a"b\c'รหัส\)";
  practice.order(R"({"do": "player", "gold": 777})");
  fill("ada", password, password);
  const auto closeOtherBox = WindowManager::Loading("…");  // keeps the prompt from being shown
  // Two presses while the first is still being answered: one request and one success must come of
  // them.
  bindAccountWindow().clickGoRegister();
  bindAccountWindow().clickGoRegister();
  pass(0.5);
  closeOtherBox();
  EXPECT_EQ(seen("member/bindSign"), 1);
  EXPECT_TRUE(successes == 1 && !bindAccountWindow().isShowing());
  // The default of -1 tells a stored 0 from a setting that was never written.
  EXPECT_EQ(engine.settings().whole("SUPERLOGIN", -1), 0);

  bool isAnswered = false;
  // Cuts the connection in the middle of a request. The request is still answered, after a second
  // login that gives the same gid.
  practice.order(R"({"do": "cut", "route": "lobby.centerHandler.getRemind"})");
  global().QOR->Request(owner, "lobby.centerHandler.getRemind", {}, [&](int, const JSON&) { isAnswered = true; });
  await([&] { return isAnswered; });
  EXPECT_EQ(seen("member/login"), 2);
  EXPECT_EQ(user().gid, gid);

  // After a restart the stored credentials alone must lead back to the same player, with the same
  // gold and channel.
  startAgain();
  EXPECT_EQ(std::tuple(user().gid, user().userdata.account, user().player_gold), std::tuple(gid, "ada", 777));
  EXPECT_EQ(std::tuple(user().userdata.fbid, global().agencyManager.getNowChannelCode()), std::tuple("", channel));
  open();
  EXPECT_TRUE(successes == 2 && !bindAccountWindow().isShowing());
}

TEST_F(BindAccountTest, AGuestMayLinkTheSocialLoginInsteadWhereTheOperatorHasIt) {
  using enum User::LOGINTYPE;
  // The social button is offered to a guest only, and only if the list of login buttons is empty
  // or names it. The last case must be one that offers the button, as it is pressed right after
  // the loop.
  for (const auto& [login, buttons, isOffered] : {std::tuple{FB, "[]", false},
                                                  {playNow, R"(["guest", "account"])", false},
                                                  {playNow, "[]", true},
                                                  {playNow, R"(["guest", "facebook"])", true}}) {
    user().login_type = login;
    global().config.appIntroduce_json["auth"]["loginBtns"] = JSON::Parse(buttons);
    open();
    EXPECT_EQ(shown("facebook_btn") != nullptr, isOffered) << buttons;
  }
  press("facebook_btn");
  signInSocially();
  await([this] { return successes == 1; });
  EXPECT_FALSE(bindAccountWindow().isShowing());
  // For a guest the social login becomes the remembered one.
  EXPECT_EQ(std::tuple(LoginMemory::type(), LoginMemory::fbid()), std::tuple("FB", user().userdata.fbid));
}

TEST_F(BindAccountTest, TheSocialLoginAsASecondWayLeavesTheFirstRemembered) {
  fill("ada", "secret", "secret");
  press("register_btn");
  pass(3);
  // The player is now bound by account. The first social attempt is refused, and the form that
  // comes back has no social button, since he is no longer a guest; clickFBLogin is therefore
  // called directly.
  refuse("member/bindSign", 202);
  bindAccountWindow().clickFBLogin();
  signInSocially();
  await([this] { return !message().empty(); });
  answerLeft();
  EXPECT_TRUE(shown("regAccount_input") && !shown("facebook_btn"));
  bindAccountWindow().clickFBLogin();
  signInSocially();
  await([] { return !user().userdata.fbid.empty(); });
  // The second attempt binds the social ID to the user, yet the stored login still names the
  // account and its password, so the next start uses those.
  EXPECT_EQ(std::tuple(LoginMemory::type(), LoginMemory::account(), LoginMemory::password(), LoginMemory::fbid()),
            std::tuple("QOR", "ada", "secret", ""));
}

}  // namespace
