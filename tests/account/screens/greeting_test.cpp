/*
 * Drives the windows that greet a player in the lobby and counts in wentOn how often one of them
 * hands control on. The tests first arrange flags, configuration or answers of the practice
 * service, then greet, let time pass, and check what is open, what was said and what the wallet
 * holds. Since a window that has nothing to show also calls back, wentOn together with isOpen
 * tells one that was passed over from one that still waits. The last test does without windows and
 * feeds loginReward directly.
 */
#include "engine/device/settings.h"
#include "engine/drawing/picture_view.h"
#include "models/activities/activity_new.h"
#include "shell/common/greeter.h"
#include "shell/services/agency_manager.h"
#include "tests/account/screens/forms_test.h"

namespace {

// The card is open.
struct GreetingTest : FormsTest {
  GreetingTest() : FormsTest({R"({"do": "greeting"})"}) {}

  int wentOn = 0;
  void greet(const char* window, Greeter::Step step = Greeter::Step::Open) {
    common().window<Greeter>(window)->greet(step, [this] { ++wentOn; });
    pass(0.3);
  }
  static bool isOpen(const char* window) { return common().window(window)->isShowing(); }
};

TEST_F(GreetingTest, TheCardReachesTheGalleryOnlyOnRequest) {
  const TestFolder gallery;
  engine.device().setPictures(gallery.path);
  greet("actMemoryUI");
  pass(2);
  EXPECT_TRUE(std::filesystem::is_empty(gallery.path));
  press("savePicture_btn");
  EXPECT_EQ(message(), table("AccountCard").message("saved_msg"));
  EXPECT_FALSE(std::filesystem::is_empty(gallery.path));
}

// CloseAll leaves flags 13 and 14 unset, so the card and the question both come back at the next
// start. In the question itself the left answer returns to bindAgency, and only the right one lets
// it go for good.
TEST_F(GreetingTest, OnlyClosingByHandSettlesCardAndQuestion) {
  common().CloseAll();
  EXPECT_FALSE(user().checkRookie(14) || user().checkRookie(13));
  startAgain();
  press("noted_btn");
  press("noAgency_btn");
  answerLeft();
  EXPECT_TRUE(isOpen("bindAgency"));
  press("noAgency_btn");
  answerRight();
  startAgain();
  EXPECT_TRUE(isOpen("loginRewardUI") && !isOpen("actMemoryUI") && !isOpen("bindAgency"));
}

TEST_F(GreetingTest, AListedChannelIsNeverAskedAndAttributionEndsAtTheFourthTime) {
  global().agencyManager.setNowChannelCode("shop");
  global().config.appIntroduce_json.Set("terminal", JSON::Parse({"other", "shop"}));
  // Three greetings leave flag 15 unset and the fourth sets it. The stored count, kept under the
  // player's gid, therefore ends at 3 although there were four greetings.
  for (const bool isSettled : {false, false, false, true}) {
    greet("bindAgency");
    EXPECT_EQ(user().checkRookie(15), isSettled);
  }
  EXPECT_TRUE(wentOn == 4 && user().checkRookie(13) && !isOpen("bindAgency"));
  EXPECT_EQ(engine.settings().whole("KX_AppsflyerCheckCountGID" + user().gid), 3);
  EXPECT_EQ(seen("member/bindAgency"), 0);
}

TEST_F(GreetingTest, TheNoticeKeepsItsCoolDownAndWaitsOnlySoLongForItsPicture) {
  const JSON notice{{"url", "https://example.com/"}, {"picPath", "pictures/notice.png"}, {"cd", 30}};
  global().config.appIntroduce_json.Set("lostSign", notice);
  // The picture takes 15 seconds. At 9.3 seconds the window still waits for it, at 10.3 it is open
  // without it.
  practice.order(R"({"do": "late", "route": "pictures/notice.png", "seconds": 15})");
  greet("lsUI");
  pass(9);
  EXPECT_FALSE(isOpen("lsUI"));
  pass(1);
  EXPECT_TRUE(shown("noPicture_obj"));
  common().window("lsUI")->Close();
  pass(10);
  // This greeting comes 20.3 seconds after the first, within the cd of 30, so it is passed over.
  // The next comes at 30.6, when the late picture has arrived as well.
  greet("lsUI");
  EXPECT_TRUE(wentOn == 2 && !isOpen("lsUI"));
  pass(10);
  greet("lsUI");
  EXPECT_TRUE(shown("texture_ui")->get<PictureView>()->picture());
}

TEST_F(GreetingTest, TheRewardSurvivesAFailureAndGoesOnOnlyOnce) {
  const double before = user().player_gold;
  common().window<Greeter>("actMemoryUI")->greet(Greeter::Step::Open, {});
  common().CloseAll();
  greet("loginRewardUI");
  refuse("dailyLogin/getReward", -1);
  press("take_btn");
  EXPECT_EQ(readAlert(), text("tryAgain_msg"));
  press("take_btn");
  readAlert();
  common().CloseAll();
  EXPECT_EQ(wentOn, 1);
  EXPECT_EQ(user().player_gold, before + 1000);
  greet("loginRewardUI");
  EXPECT_TRUE(wentOn == 2 && !isOpen("loginRewardUI"));
}

TEST_F(GreetingTest, ARewardWhoseAnswerWasLostIsInTheWalletAfterTheNextPress) {
  const double before = user().player_gold;
  greet("loginRewardUI");
  practice.order(R"({"do": "broken", "route": "dailyLogin/getReward"})");
  press("take_btn");
  readAlert();
  press("take_btn");
  // Two presses add 1000 and not 2000: the repeated request must not pay a second time.
  EXPECT_EQ(user().player_gold, before + 1000);
}

TEST_F(GreetingTest, ARewardThatNamesNoWalletLeavesItAlone) {
  const double before = user().player_gold;
  greet("loginRewardUI");
  reply("dailyLogin/getReward", 0, {{"gold", 1000}});
  press("take_btn");
  EXPECT_EQ(user().player_gold, before);
}

TEST_F(GreetingTest, TakenDaysFollowFromNewAndDay) {
  // The number of days taken is the day, plus one when new is 0, kept within 0 and 5. Thus day 3
  // gives three marks with new 1 and four with new 0, while 9 ends at five and -1 at none.
  for (const auto& [isNew, day, taken] : {std::tuple{1, 0, "....."}, {0, 0, "x...."}, {1, 3, "xxx.."}, {0, 3, "xxxx."},
                                          {1, 9, "xxxxx"}, {1, -1, "....."}}) {
    reply("dailyLogin/getInfo", 0, {{"new", isNew}, {"day", day}, {"rewardList", std::vector{1, 2, 3, 4, 5}}});
    loginReward().getInfo();
    pass(0.2);
    std::string days;
    for (const LOGINREWARD& reward : loginReward().rewards) days += reward.haveGet ? 'x' : '.';
    EXPECT_EQ(days, taken);
    EXPECT_EQ(loginReward().canOpenReward(), isNew == 1);
  }
}

}  // namespace
