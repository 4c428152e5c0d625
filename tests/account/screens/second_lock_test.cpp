/*
 * Checks the second password: the check that guards an action, the window that sets or changes the
 * password, and protection by SMS codes. protect opens the check with an action that lets the
 * practice service judge the secret and reports the result through done. What the action was told
 * collects in heard, in order, so that a test can compare the whole course of one or more checks.
 * Settings made on the service's side reach the client by a new login, which is why startAgain
 * follows such orders.
 */
#include "account/screens/security_ui.h"
#include "practice/account/accounts.h"
#include "session/socket/protocol.h"
#include "tests/account/screens/forms_test.h"

namespace {

using testing::ElementsAre;

// Its protected action has the practice service judge the secret.
struct SecondLockTest : FormsTest {
  const TextTable check = table("Security"), choice = table("SecondPwd");
  std::vector<std::string> heard;

  void protect() {
    common().OpenSecurity([this](int code, const std::string& secret, const std::function<void(int)>& done) {
      // A code other than 0 carries no secret to judge; it tells that the check is over. It comes
      // after a success too, so one good try leaves "right" and then "end".
      if (code != 0) return heard.push_back("end");
      bool fits = false;
      practice.with([&](practice::World& world) {
        fits = world.domain<practice::Accounts>().secretFits(*world.players.withGid(user().gid), secret);
      });
      heard.push_back(fits ? "right" : "wrong");
      // Called when the access to the practice world is over. 0 finishes the check, 205 leaves it
      // open for another try.
      done(fits ? 0 : 205);
    });
    pass(0.3);
  }
  void setPassword(const char* password) {
    setting().setSecondPWD(owner, password, {});
    // The client must know of the password before a test goes on, or a check would offer to set
    // one instead of asking for it.
    await([] { return user().userdata.have_safePW(); });
  }
  void turnToSms() {
    // Level and phone are both needed: the tests below show that a lower level leads away and a
    // missing phone leads to BindPhone.
    practice.order(R"({"do": "player", "vip": 4, "tel": "84_5551234"})");
    setPassword("second");
    startAgain();
    common().Open("secondPwdUI");
    press("sms_btn");
    answerLeft();
    pass(3);
  }
  void pressReturn(const char* name) { input(name).handle({.key = Key::Return}); }
};

TEST_F(SecondLockTest, WithoutAPasswordTheCheckOffersToSetOneAndThenAsksForIt) {
  protect();
  EXPECT_EQ(message(), check.message("noSecondPwd_msg"));
  answerRight();
  EXPECT_THAT(heard, ElementsAre("end"));
  press("set_btn");
  // Both fields are filled anew for each row: no repetition, one that differs, and a password of
  // five letters that is repeated correctly but refused.
  for (const auto& [password, repeat, said] : {std::tuple{"second", "", "enterPwd_msg"},
                                               {"second", "secant", "samePwd_msg"},
                                               {"short", "short", "err204"}}) {
    input("setNew_input").setText(password);
    input("setRe_input").setText(repeat);
    press("setSend_btn");
    EXPECT_EQ(readAlert(), choice.message(said));
  }
  for (const char* name : {"setNew_input", "setRe_input"}) input(name).setText("second");
  press("setSend_btn");
  pass(3);
  EXPECT_TRUE(common().commonAllClose());

  protect();
  ASSERT_TRUE(input("pwd_input").hasFocus());
  input("pwd_input").type("secon");
  pressReturn("pwd_input");
  pressReturn("pwd_input");  // behind the alert
  EXPECT_EQ(readAlert(), check.message("pwd_msg01"));
  // The refused text is still in the field, so typing one letter makes "secon" into "second".
  input("pwd_input").type("d");
  press("checkPWD_btn");
  // The first "end" is from the check that found no password. The second Return adds nothing, as
  // there is just one "wrong".
  EXPECT_THAT(heard, ElementsAre("end", "wrong", "right", "end"));
  EXPECT_TRUE(common().commonAllClose());
}

TEST_F(SecondLockTest, AChangeNeedsTheOldPassword) {
  setPassword("second");
  common().Open("secondPwdUI");
  press("edit_btn");
  // The old password is wrong here too, which gives err205. Afterwards only that field is
  // corrected and the new ones keep their text.
  for (const char* name : {"editOld_input", "editNew_input", "editRe_input"}) input(name).setText("another");
  press("editSend_btn");
  EXPECT_EQ(readAlert(), choice.message("err205"));
  input("editOld_input").setText("second");
  press("editSend_btn");
  pass(3);
  protect();
  input("pwd_input").setText("another");
  press("checkPWD_btn");
  EXPECT_THAT(heard, ElementsAre("right", "end"));
}

TEST_F(SecondLockTest, TheCheckWaitsForItsRequestButNotForOneThatWasDropped) {
  setPassword("second");
  std::function<void(int)> pending;
  int calls = 0;
  // Keeping a copy of done leaves the request unanswered. Until it is dropped, another press,
  // another protect and CloseAll must all have no effect.
  common().OpenSecurity([&](int, const std::string&, std::function<void(int)> done) { pending = done, ++calls; });
  input("pwd_input").setText("second");
  press("checkPWD_btn");
  press("checkPWD_btn");
  protect();
  common().CloseAll();
  EXPECT_TRUE(calls == 1 && heard.empty() && !common().commonAllClose());
  // With the last copy gone nobody can answer any more, so the check may close, and it calls the
  // action a second time to say so.
  pending = nullptr;
  common().CloseAll();
  EXPECT_TRUE(calls == 2 && common().commonAllClose());
}

TEST_F(SecondLockTest, BelowItsLevelSmsProtectionLeadsAwayAndSendsNothing) {
  common().Open("secondPwdUI");
  press("sms_btn");
  EXPECT_EQ(message(), choice.format("err201_format", common().returnVipName(4, true)));
  answerRight();
  EXPECT_FALSE(common().window("secondPwdUI")->isShowing());
  EXPECT_EQ(seen(Protocol::Request::applySmsProtection), 0);
}

TEST_F(SecondLockTest, CodesBySmsBeginWithABoundPhone) {
  // No phone is named in this order, unlike in turnToSms, so the press leads to binding one first
  // and then on to the question phoneCheck_msg.
  practice.order(R"({"do": "player", "vip": 4})");
  startAgain();
  common().Open("secondPwdUI");
  press("sms_btn");
  EXPECT_EQ(message(), table("BindPhone").message("noBindPhone"));
  answerRight();
  input("phone_input").setText("5551234");
  press("next_btn");
  input("code_input").setText("1234");
  press("bind_btn");
  press("ok_btn");
  EXPECT_EQ(message(), choice.message("phoneCheck_msg"));
}

TEST_F(SecondLockTest, WithSmsProtectionAWrongCodeKeepsTheFormAndAnUnsentOneEndsTheCheck) {
  turnToSms();
  // Has to be ordered before protect, because opening the check already asks for a code to be
  // sent.
  reply("member/sendSmsCode", 103, nullptr);
  protect();
  EXPECT_EQ(readAlert(), check.message("error103_msg"));
  EXPECT_THAT(heard, ElementsAre("end"));

  protect();
  input("code_input").setText("4321");
  press("checkPhone_btn");
  EXPECT_EQ(readAlert(), check.message("phone_msg01"));
  pass(60);
  press("resend_btn");
  EXPECT_EQ(message(), check.format("resendMsg_format", 3));
  pass(3);
  input("code_input").setText("1234");
  press("checkPhone_btn");
  // The first "end" belongs to the code that could not be sent; the other three are one check with
  // 4321 refused and 1234 accepted.
  EXPECT_THAT(heard, ElementsAre("end", "wrong", "right", "end"));
}

}  // namespace
