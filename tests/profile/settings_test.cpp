/*
 * Drives the settings windows against the practice servers: which rows are offered, changing a
 * password, privacy switches and deleting a downloaded game. The tests act through taps and
 * inputs, then compare what is shown with what the server or the client has stored. Messages are
 * closed before the next try.
 */
#include "account/auth.h"
#include "account/login_memory.h"
#include "engine/widgets/input.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/root/client_config.h"
#include "shell/root/navigation.h"
#include "shell/widgets/option_btn_ui.h"
#include "tests/profile/profile_test.h"

namespace {

struct SettingsWindow : ProfileTest {
  // Fills in the form and sends it off, after clearing away the message of an earlier try. The
  // password window itself must already be open.
  void changePassword(const char* old, const char* wanted, const char* repeated) {
    closeMessages();
    for (const auto& [name, text] : {std::pair{"old_input", old}, {"new_input", wanted}, {"re_input", repeated}}) {
      shown(name)->get<Input>()->setText(text);
    }
    tap("changePassword_btn");
  }
};

}  // namespace

TEST_F(SettingsWindow, OffersTheRowsThatFitTheLogin) {
  using enum User::LOGINTYPE;
  struct Case {
    User::LOGINTYPE login;
    const char* buttons;
    bool password, facebook;
  };
  // Only the QOR login has a password to change. Its Facebook row appears when the list of login
  // buttons is empty or names facebook, and is missing when the list holds just guest.
  for (const Case& one : {Case{playNow, "[]", false, false}, {FB, "[]", false, false}, {QOR, "[]", true, true},
                          {QOR, R"(["guest"])", true, false}, {QOR, R"(["guest", "facebook"])", true, true}}) {
    user().login_type = one.login;
    global().config.appIntroduce_json["auth"]["loginBtns"] = JSON::Parse(one.buttons);
    common().OpenSetting();
    EXPECT_EQ(shown("changePWD_row") != nullptr, one.password) << one.buttons;
    EXPECT_EQ(shown("bindFB_row") != nullptr, one.facebook) << one.buttons;
  }
}

TEST_F(SettingsWindow, RemembersANewPasswordAsSoonAsTheServerHasTakenIt) {
  const JSON sign{{"account", "mei2026"}, {"password", "oldOne1"}};
  // The account is registered past the login window, so its name has to be put into the user by
  // hand.
  global().QOR->http(owner, "member/register", {{"info", JSON{{"sign", sign}}}}, {});
  user().account = "mei2026";
  common().Open("changePwdUI");
  pass(1);
  changePassword("oldOne1", "newOne1", "newOne2");
  awaitMessage(texts("SettingUI").message("changePwdNoSame_msg"));
  // Two different new passwords are caught in the client, and no request goes out.
  EXPECT_TRUE(practice.seen("member/updateAccountPassword").empty());
  changePassword("wrong", "newOne1", "newOne1");
  awaitMessage(texts("SettingUI").message("changeFail_msg"));
  // A wrong old password is refused by the server, and the remembered password must not run ahead
  // of it.
  EXPECT_NE(LoginMemory::password(), "newOne1");
  changePassword("oldOne1", "newOne1", "newOne1");
  awaitMessage(texts("SettingUI").message("changeSuccess_msg"));
  EXPECT_EQ(LoginMemory::password(), "newOne1");
  await([this] { return !shown("changePassword_btn"); });

  std::optional<int> code;
  const auto take = [&](int error, const JSON&) { code = error; };
  // Logging in with the remembered password shows that client and server now hold the same one.
  global().QOR->service<Auth>()->AccountLogin("en-us", "mei2026", LoginMemory::password(), take);
  await([&] { return code.has_value(); });
  EXPECT_EQ(code, 0);
}

TEST_F(SettingsWindow, APrivacySwitchShowsOnlyWhatWasSent) {
  common().Open("privacyUI");
  OptionBtnUI &first = *shown("loginTime_opt")->get<OptionBtnUI>(),
              &second = *shown("bigWinShow_opt")->get<OptionBtnUI>();
  first.clickBool();
  // No time has passed since the first click, so this one is not sent and its switch stays off. A
  // second later the same click goes through.
  second.clickBool();
  pass(1);
  EXPECT_TRUE(first.nowBoolean());
  EXPECT_FALSE(second.nowBoolean());
  second.clickBool();
  pass(1);
  EXPECT_TRUE(user().userdata.hasFlag(USERDATA::replayNickname));
}

TEST_F(SettingsWindow, ADeletedGameHasToBeDownloadedAgain) {
  SceneLoader::Load("1024", JSON{{"gameID", "1024"}});
  awaitScene("1024");
  common().OpenSetting();
  pass(1);
  tap("delete_btn");
  // Inside a game the delete window does not open, so the test has to go back to the lobby first.
  EXPECT_FALSE(shown("delSlotUI/window")) << "outside the lobby";
  common().CloseAll();
  global().navigation.HomeEvent();
  awaitScene(SceneConfig::LOBBY);
  // Zero means that nothing is left to download, which makes the size after the deletion
  // meaningful.
  ASSERT_EQ(global().ab_manager->checkRedownloadSize("1024"), 0);

  common().OpenSetting();
  pass(1);
  tap("delete_btn");
  awaitShown("deleteGame_btn");
  tap("deleteGame_btn");
  pass(0.4);
  tap("ok_btn");
  awaitMessage(texts("SettingUI").message("delSuccess_msg"));
  EXPECT_FALSE(shown("deleteGame_btn"));
  EXPECT_GT(global().ab_manager->checkRedownloadSize("1024"), 0);
}
