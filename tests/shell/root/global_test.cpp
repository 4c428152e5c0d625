/*
 * Checks the root object of a freshly started client: the language it speaks, the texts it hands
 * out and the life of the shared screens. The language is held in several places, among them the
 * settings, the fonts and the loaded tables, and the tests see that these agree. Shared screens
 * are made from one bundle, and some of them end with the session, others with the language.
 */
#include "shell/bundles/asset_bundle_manager.h"
#include "engine/device/settings.h"
#include "engine/layouts/files.h"
#include "engine/text/fonts.h"
#include "shell/root/language_manager.h"
#include "tests/support/shell_test.h"

#include <cstdlib>

using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

struct GlobalTest : ShellTest {};

TEST_F(GlobalTest, TheFirstRunSpeaksVietnamese) {
  EXPECT_EQ(global().Language, "vi-vn");
  EXPECT_EQ(engine.settings().text("KXTargetLanguage"), "vi-vn");
  EXPECT_EQ(engine.fonts().language(), "vi-vn");
  EXPECT_EQ(global().system_lan_json["btn_cancel"], "Hủy");
}

TEST_F(GlobalTest, ALanguageIsKeptAndReplacesAllTexts) {
  EXPECT_EQ(global().tool.texts("", "SceneChange").message("download_msg"), "Đang tải xuống…");
  global().lanManager.setLanguage("en-us");
  EXPECT_EQ(global().system_lan_json["btn_cancel"], "Cancel");
  EXPECT_EQ(global().tool.texts("", "SceneChange").message("download_msg"), "Downloading…");
  EXPECT_EQ(languageManager().checkLanguage(), "en-us");
  setenv("CLIENT_LANGUAGE", "th-th", 1);
  EXPECT_EQ(languageManager().checkLanguage(), "th-th");
  setenv("CLIENT_LANGUAGE", "xx", 1);
  // An unknown language in the variable is passed over. The answer is th-th and not en-us, so the
  // call before has replaced the kept language.
  EXPECT_EQ(languageManager().checkLanguage(), "th-th");
  // The environment belongs to the whole process; a value left here would reach the tests that run
  // after this one in it.
  unsetenv("CLIENT_LANGUAGE");
}

TEST_F(GlobalTest, WhatATableLacksIsEmptyAndNamed) {
  // A missing table is an empty object, while a missing key is an empty string with a warning that
  // names table and key.
  EXPECT_FALSE(global().tool.GetLanMsg("", "Nowhere"));
  EXPECT_EQ(global().tool.texts("", "SceneChange").message("no_msg"), "");
  EXPECT_THAT(warnings, Contains(AllOf(HasSubstr("SceneChange"), HasSubstr("no_msg"))));
}

TEST_F(GlobalTest, ReadsItsConfiguration) {
  EXPECT_EQ(global().platform, "Linux");
  EXPECT_EQ(global().version, "1.0.1");
  EXPECT_THAT(warnings, IsEmpty());
}

TEST_F(GlobalTest, SharedScreensAreMadeOnceAndEndWithTheirSession) {
  std::map<std::string, std::string> layouts;
  for (const std::string name :
       {"Top", "LobbyBackGround", "Common", "SlotButton", "MacLobby", "JackpotGame", "Effect", "Gamble"}) {
    layouts[name + ".layout.xml"] = "<node/>";
  }
  global().ab_manager->common_ab.put("common/screens", std::make_shared<Files>(layouts));
  global().InstanceCommon();
  global().InstanceTop();
  global().InstanceSlotTemplates();
  EXPECT_TRUE(global().checkSlotTemplatesDone());
  EXPECT_TRUE(global().lobbyBG);
  EXPECT_FALSE(global().slotGamble->isShown());
  const Ref<Node> common = global().common;
  global().InstanceCommon();
  EXPECT_EQ(global().common, common);

  global().QORInit();
  // A new session drops the common screen, the top bar and the lobby background but leaves the
  // slot templates, which go only when the language changes below.
  EXPECT_FALSE(global().common || global().top || global().lobbyBG);
  EXPECT_TRUE(global().checkSlotTemplatesDone());
  EXPECT_EQ(global().QOR->waitNetWork_msg, global().system_lan_json["waitNetWork_msg"]);
  EXPECT_EQ(global().QOR->newbie_json["defaultPhrase"].count(), 5);
  global().lanManager.setLanguage("en-us");
  EXPECT_FALSE(global().slotGamble);
}

}  // namespace
