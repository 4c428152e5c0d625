#include <gmock/gmock.h>

#include "bank_activity/master/reward_track.h"
#include "models/activities/activity_data.h"
#include "models/activities/downline_record.h"

TEST(ActivityRules, KindAndTimeDecideWhatIsSeenAndWhatIsCounted) {
  const USERDATA newcomer;
  USERDATA buyer, vip, linked;
  buyer.InitFlag(USERDATA::hasPurchased, '1');
  vip.vip = 1;
  linked.fbid = "77";
  constexpr int now = 100;
  const struct {
    const char* type;
    int start, end;
    const USERDATA& player;
    bool isSeen, isCounted;
  } cases[] = {
      {"other", 100, 101, newcomer, true, true},    {"other", 50, 100, newcomer, false, false},
      {"other", 101, 200, newcomer, false, false},  {"other", 101, 0, newcomer, true, false},
      {"buy", 0, 0, newcomer, true, true},          {"buy", 0, 0, buyer, false, true},
      {"buy", 0, 0, vip, true, false},              {"buy", 0, 100, newcomer, false, false},
      {"bindFacebook", 0, 0, newcomer, true, true}, {"bindFacebook", 0, 0, linked, false, false},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(&one - cases);
    const ACTIVITY activity{.activityType = one.type, .start = one.start, .end = one.end};
    EXPECT_EQ(activity.isVisible(one.player, now), one.isSeen);
    EXPECT_EQ(activity.asksToBeRead(one.player, now), one.isCounted);
  }
}

TEST(ActivityRules, TheRoadIsLitAsFarAsTheContributionHasCome) {
  const float marks[] = {0.2f, 0.8f};
  const struct {
    int total, next, stretch;
    bool isBeyond;
    float share;
  } cases[] = {
      {0, 100, 500, false, 0},   {50, 100, 500, false, 0.1f},
      {100, 300, 500, false, 0.2f}, {250, 300, 500, false, 0.65f},
      {300, 800, 500, true, 0},  {700, 800, 500, true, 0.8f}, {800, 800, 500, true, 1},
      {50, 0, 500, false, 0},    {700, 800, 0, true, 0},  // nothing to divide by
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(&one - cases);
    const JSON data{{"mentorRewards", JSON::Parse(R"([{"threshold": 100}, {"threshold": 300}])")},
                    {"totalContribution", one.total},
                    {"nextRewardTHR", JSON{{"threshold", one.next}}},
                    {"otherMentorReward", JSON{{"deltaThreshold", one.stretch}}}};
    EXPECT_EQ(RewardTrack::isBeyondSteps(data), one.isBeyond);
    EXPECT_NEAR(RewardTrack::shareOf(data, marks), one.share, 1e-5);
  }
}

TEST(ActivityRules, TheDownlineStandsByGroupThenByKey) {
  using Record = activityMasterApprenticeData;
  const Downline all{{Record::apprentice, "a", "", 5, 500'000'000'000, 30},
                     {Record::apprentice, "H", "", 1, 20, 40, true},
                     {Record::apprentice, "b", "", 9, 10, 20},
                     {Record::agent, "x", "", 7, 30, 10},
                     {Record::mentor, "M"}};
  using enum DownlineList;
  const struct {
    DownlineList list;
    SortKey key;
    bool mostFirst;
    const char* order;
  } cases[] = {
      {Both, SortKey::Level, true, "MHbxa"},      {Both, SortKey::Level, false, "MHaxb"},
      {Both, SortKey::Gold, true, "MHaxb"},       {Both, SortKey::Gold, false, "MHbxa"},
      {Both, SortKey::Absence, true, "MHxba"},    {Both, SortKey::Absence, false, "MHabx"},
      {Apprentices, SortKey::Level, true, "Hba"}, {Agents, SortKey::Level, true, "x"},
  };
  for (const auto& one : cases) {
    std::string order;
    for (const Record& record : sortedDownline(all, one.list, one.key, one.mostFirst)) order += record.gid;
    EXPECT_EQ(order, one.order) << &one - cases;
  }
}
