#include "bank_activity/agency/agency_ui.h"
#include "bank_activity/texts.h"
#include "bank_activity/window/activity_ui.h"
#include "engine/device/settings.h"
#include "engine/widgets/input.h"
#include "models/activities/activity.h"
#include "models/activities/agency.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "practice/core/world.h"
#include "shell/common/written.h"
#include "tests/support/player_test.h"

namespace {

constexpr const char* withPhone = R"({"do": "player", "tel": "84_0912000111"})";
enum Id { wall = 1, master, lottery, buy };

// Notes what is opened in the browser and what is shown in its web view.
struct Phone : Device, WebView {
  bool showsPages = false, isViewShown = false;
  std::vector<std::string> opened;
  std::string loaded;
  Rect frame;

  bool open(const std::string& address) override { return opened.push_back(address), true; }
  WebView& webView() override { return *this; }
  bool canShowPages() const override { return showsPages; }
  void load(const std::string& address) override { loaded = address; }
  void setFrame(Rect pixels) override { frame = pixels; }
  void show(float) override { isViewShown = true; }
  void hide(float) override { isViewShown = false; }
};

struct ActivitiesTest : PlayerTest {
  explicit ActivitiesTest(std::initializer_list<const char*> orders = {withPhone}) : PlayerTest(orders) {
    auto device = std::make_unique<Phone>();
    phone = device.get();
    engine.setDevice(std::move(device));
    engine.device().setNetwork(true);
    pass(2);
  }
  void press(const char* name) {
    tap(name);
    pass(0.5);
  }
  void openAt(int id) {
    activityWindow().OpenActivity(id);
    pass(0.5);
  }
  void greet(const char* window) {
    common().window<Greeter>(window)->greet(Greeter::Step::Open, [this] { ++wentOn; });
    pass(1);
  }
  std::string label(const char* name) const { return shown(name)->getInDescendants<Label>()->text(); }

  Phone* phone;
  int wentOn = 0;
};

TEST_F(ActivitiesTest, ALateAnswerShowsNeitherOnAnotherTabNorOnTheOtherDraw) {
  practice.order(R"({"do": "late", "route": "banner_buy.png", "seconds": 2})");
  openAt(buy);
  press("activity_3");
  pass(3);
  EXPECT_FALSE(shown("buyUI"));

  practice.order(R"({"do": "refuse", "route": "getPlayerLottery", "code": 500})");
  press("lastTicket_obj");
  EXPECT_EQ(label("nextOpen_lab"), activityTexts().message("overTime_msg"));
  EXPECT_FALSE(shown("ticketCount_lab"));

  press("nowTicket_obj");
  const std::string comingDraw = label("nextOpen_lab");
  practice.order(R"({"do": "late", "route": "getPlayerLottery", "seconds": 0.8})");
  tap("lastTicket_obj");
  pass(0.1);
  tap("nowTicket_obj");
  pass(3);
  EXPECT_EQ(label("ticketCount_lab"), activityTexts().format("ticketCount_format", 5));
  press("lastTicket_obj");
  EXPECT_NE(label("nextOpen_lab"), comingDraw);
  press("nowTicket_obj");
  EXPECT_EQ(label("nextOpen_lab"), comingDraw);
  EXPECT_EQ(seen("activity/getPlayerLottery"), 3);
  EXPECT_THAT(phone->opened, testing::IsEmpty());
}

TEST_F(ActivitiesTest, MissingPicturesLeaveNoGapAndAUsablePage) {
  practice.order(R"({"do": "missing", "route": "mini_lottery.png"})");
  practice.order(R"({"do": "missing", "route": "banner_buy.png"})");
  openAt(wall);
  EXPECT_FALSE(shown("banner_3"));
  ASSERT_TRUE(shown("banner_4"));
  EXPECT_EQ(shown("banner_4")->y(), shown("banner_2")->y());
  press("banner_4");
  EXPECT_FALSE(shown("loading_obj"));
  press("go_btn");
  EXPECT_TRUE(common().window("store")->isShowing());
  EXPECT_FALSE(activityWindow().isShowing());
}

TEST_F(ActivitiesTest, ReadMarksAndIconsOutliveANewListAndAFailureKeepsTheOld) {
  const int unread = activity().Count();
  EXPECT_EQ(unread, 7);  // of nine, one has ended and the login has read the master's
  openAt(lottery);
  activityWindow().Close();
  for (const char* order : {R"({"do": "forget"})", R"({"do": "refuse", "route": "getActivity", "code": 500})"}) {
    practice.order(order);
    activity().listIsUpdate.hasChanged();
    activity().updateActivityList(owner, {});
    pass(1);
    EXPECT_EQ(activity().Count(), unread - 1);
    EXPECT_TRUE(activity().activity_list.at(2).banner);
    EXPECT_FALSE(activity().activity_list.at(2).isNew);
    EXPECT_EQ(slot().getGameData("1000")->activityID.at(0).size(), 1u);
  }

  practice.order(R"({"do": "reply", "route": "getActivity", "sample": "empty"})");
  openAt(master);
  EXPECT_TRUE(shown("noActivity_obj"));
  EXPECT_FALSE(shown("activity_2"));
}

TEST_F(ActivitiesTest, TheProfileHearsOfTheProgressThatASpinHasBrought) {
  activity().setActivityUpdateStateInMac(JSON::Parse(R"([{"id": 99, "record": 1}, {"id": 8, "record": 777}])"));
  std::vector<std::int64_t> records;
  activity().standings(owner, [&](const auto& standings) {
    for (const auto& one : standings) records.push_back(one.record);
  });
  pass(1);
  EXPECT_THAT(records, testing::ElementsAre(12500, 777));
}

TEST_F(ActivitiesTest, GemsAreOfferedOnceAndAgainAfterANewStep) {
  const double before = user().player_gem;
  openAt(master);
  practice.order(R"({"do": "refuse", "route": "assist.profitableHandler.getMentorReward", "code": 500})");
  press("earn_btn");
  EXPECT_EQ(message(), masterTexts().message("earnFailed_msg"));
  press("ok_btn");

  practice.order(R"({"do": "late", "route": "assist.profitableHandler.getMentorReward", "seconds": 0.8})");
  press("earn_btn");
  activityWindow().Close();
  pass(2);
  press("ok_btn");
  openAt(master);
  EXPECT_EQ(label("canGetGEM_lab"), "0");
  EXPECT_EQ(user().player_gem, before + 5);

  activityWindow().Close();
  practice.order(R"({"do": "contribute", "points": 1900})");
  pass(1);
  openAt(master);
  EXPECT_EQ(label("canGetGEM_lab"), "110");
  EXPECT_TRUE(shown("over500_obj"));
  EXPECT_TRUE(activity().checkIsApprentices("30005"));
  EXPECT_FALSE(activity().checkIsMaster("30015"));
}

struct WithoutAPhoneTest : ActivitiesTest {
  WithoutAPhoneTest() : ActivitiesTest(std::initializer_list<const char*>{}) {}
};

TEST_F(WithoutAPhoneTest, NoGemsAreClaimedAndTheCodeIsAskedForOnceOneIsBound) {
  openAt(master);
  press("earn_btn");
  press("cancel_btn");
  EXPECT_EQ(seen("assist.profitableHandler.getMentorReward"), 0);

  press("code_btn");
  press("ok_btn");
  shown("phone_input")->get<Input>()->setText("5551234");
  press("next_btn");
  shown("code_input")->get<Input>()->setText("1234");
  press("bind_btn");
  EXPECT_FALSE(shown("edit_input"));
  press("ok_btn");
  EXPECT_TRUE(shown("edit_input"));
}

TEST_F(ActivitiesTest, TheLastLoginChangesItsUnitAtThreeLimits) {
  const int now = global().QOR->timestamp();
  const TextTable texts = masterTexts();
  const std::pair<int, std::string> cases[] = {
      {3599, texts.format("lastLogin_m_format", 60)},    {3600, texts.format("lastLogin_h_format", 1)},
      {86399, texts.format("lastLogin_h_format", 24)},   {86400, texts.format("lastLogin_d_format", 1)},
      {2591999, texts.format("lastLogin_d_format", 30)},
      {2592000, timeText(now - 2592000, texts.format("lastLogin_all_format"))},
  };
  for (const auto& [age, text] : cases) EXPECT_EQ(GetLastLoginTime(now - age), text) << age;
}

TEST_F(ActivitiesTest, TheGreetingShowsTheWebPageOnlyWhereAViewCan) {
  greet("activityWebviewUI");
  EXPECT_EQ(wentOn, 1);
  EXPECT_FALSE(shown("host_lab"));

  phone->showsPages = true;
  greet("activityWebviewUI");
  EXPECT_TRUE(phone->isViewShown);
  EXPECT_THAT(phone->loaded, testing::EndsWith("/notice/events"));
  EXPECT_NEAR(phone->frame.x, 230, 1);
  EXPECT_NEAR(phone->frame.y, 164, 1);
  EXPECT_NEAR(phone->frame.height, 464, 1);
  EXPECT_EQ(wentOn, 1);
  EXPECT_THAT(phone->opened, testing::IsEmpty());
  press("browser_btn");
  EXPECT_THAT(phone->opened, testing::ElementsAre(phone->loaded));
  press("close_btn");
  common().CloseAll();
  EXPECT_EQ(wentOn, 2);
  EXPECT_FALSE(phone->isViewShown);
}

// ---- the agency

struct AdvertTest : ActivitiesTest {
  AdvertTest() : ActivitiesTest({R"({"do": "agency"})"}) {}
  void forgetLastAdvert() { engine.settings().remove("lastOpenAgency" + user().gid); }
};

TEST_F(AdvertTest, TheGreetingGoesOnOnceAfterBothPagesAndAtOnceWithinTheCoolDown) {
  press("close_btn");  // the lobby's own greeting has shown it
  greet("agency");
  EXPECT_FALSE(shown("learn_btn"));
  EXPECT_EQ(wentOn, 1);

  forgetLastAdvert();
  practice.order(R"({"do": "agent"})");
  greet("agency");
  press("learn_btn");
  EXPECT_EQ(wentOn, 1);
  EXPECT_THAT(phone->opened, testing::IsEmpty());
  press("login_obj");
  EXPECT_THAT(phone->opened, testing::ElementsAre(testing::EndsWith("/notice/login")));
  EXPECT_EQ(wentOn, 2);
}

struct MissingAdvertTest : ActivitiesTest {
  MissingAdvertTest() : ActivitiesTest({R"({"do": "agency"})", R"({"do": "missing", "route": "poster_ad.png"})"}) {}
};

TEST_F(MissingAdvertTest, TheGreetingGoesOnWithoutIt) {
  EXPECT_FALSE(common().window<agencyUI>("agency")->canOpen());

  // Pages that have not met the failure yet.
  engine.settings().remove("lastOpenAgency" + user().gid);
  practice.order(R"({"do": "missing", "route": "poster_ad.png"})");
  agencyUI& fresh = *loadLayout(common().node(), "agency").get<agencyUI>();
  fresh.OpenADhaveEvent([this] { ++wentOn; });
  pass(1);
  EXPECT_EQ(wentOn, 1);
  EXPECT_FALSE(fresh.isShowing());
}

struct UnreadableArchiveTest : ActivitiesTest {
  UnreadableArchiveTest()
      : ActivitiesTest({R"({"do": "refuse", "route": "lobby.centerHandler.getArchive", "code": 500, "times": 0})"}) {}
};

TEST_F(UnreadableArchiveTest, StoredHeartsAndNotesSurviveAVisit) {
  const std::string stored = R"({"phrase":[],"agencyHeart":{"30001":1},"agencyIntro":{"30001":"old friend"}})";
  practice.with([&](practice::World& world) {
    const std::string archive = global().QOR->texts.toServerStringEncode(stored, false, false);
    world.players.withGid(user().gid)->records["player"].json().Set("archive", archive);
  });
  practice.order(R"({"do": "agent"})");
  common().Open("singleMasterListUI");
  pass(1);
  press("like_btn");
  EXPECT_EQ(message(), masterTexts().message("noArchive_msg"));
  press("ok_btn");
  practice.order(R"({"do": "forget"})");
  press("close_btn");

  common().Open("singleMasterListUI");
  pass(1);
  EXPECT_EQ(label("tip_lab"), "old friend");
  agency().setHeart("30002", true);
  press("close_btn");
  EXPECT_EQ(user().checkArchiveData("agencyHeart").ToString(), R"({"30001":1,"30002":1})");
  EXPECT_EQ(seen("assist.profitableHandler.getDownline"), 1);
}

}  // namespace
