// What can be worked out without a scene: the batch, the chart, the walk along a path.
#include <gtest/gtest.h>

#include "engine/base/places.h"
#include "engine/base/read_file.h"
#include "fishing/common/win_labels.h"
#include "fishing/fish/sea_chart.h"
#include "fishing/fish/spline_walker.h"
#include "fishing/session/queue_mgr.h"

namespace {

// The calls come in nearly the reverse of the order that is expected below, so the order of the
// kinds is set by the batch and not by its caller. Within a kind the order of the calls stays, as
// the three item fish bets show.
TEST(FishingBatch, HoldsEveryKindOfEventWithItsKeysAndInItsOrder) {
  using Item = FishingQueueMgr::Item;
  FishingQueueMgr queues;
  queues.noticeGetLastInfo = true;
  // The later call replaces the earlier one, so the batch tells of betLevel 4 alone.
  queues.SetBarbette(1);
  queues.SetBarbette(4);
  queues.SetLockTarget(3, "G7_2");
  queues.addItemFishBet(Item::NormalDice, {});
  queues.addItemFishBet(Item::GoldenDice, {{"G4", "F02", 5}});
  queues.addItemFishBet(Item::Bomb, {});
  // G1 escapes twice but is listed once, at its first place.
  for (const char* group : {"G1", "G2", "G1"}) queues.addEscape(group);
  queues.addClientFish({"G3", "F01", 0});
  queues.addBet({"G7", "F04", 2}, 4, 9);
  // Times go in as clock readings and come out as the gap to the shot before: 5000, 5120 and 5200
  // become 0, 120 and 80.
  for (const int time : {5000, 5120, 5200}) queues.addBullet(30, time);

  EXPECT_EQ(queues.TakeOut().ToString(), JSON::Parse(R"([
    {"type": "bullets", "bullets": {"data": [{"a": 30, "t": 0}, {"a": 30, "t": 120}, {"a": 30, "t": 80}]}},
    {"type": "bets", "bets": {"data": [
      {"fishGroupID": "G7", "fishType": "F04", "fishNUM": 2, "betLevel": 4, "bulletID": 9}]}},
    {"type": "clientFishs", "fishings": {"data": [{"fishGroupID": "G3", "fishNUM": 0, "fishType": "F01"}]}},
    {"type": "escapeFishs", "escapeFishs": {"data": ["G1", "G2"]}},
    {"type": "itemFishBet", "itemFishType": "I001", "fishTypeList": {"data": []}},
    {"type": "itemFishBet", "itemFishType": "I003", "fishTypeList": {"data": [
      {"fishGroupID": "G4", "fishType": "F02", "fishNUM": 5}]}},
    {"type": "itemFishBet", "itemFishType": "I002", "fishTypeList": {"data": []}},
    {"type": "barbette", "status": {"betLevel": 4, "lockedTarget": "3:G7_2"}},
    {"type": "getLastInfo"}])").ToString());

  // Taking the batch out must also clear the flag, the bet level and the lock, or they would be
  // told again in the next one.
  EXPECT_TRUE(queues.TakeOut().empty());
  queues.addBullet(10, 5600);
  // A new batch counts from its own first shot: 5600 gives 0, not the 400 since the last shot of
  // the batch before.
  EXPECT_EQ(queues.TakeOut()[0]["bullets"]["data"][0]["t"].i(), 0);
}

TEST(FishingWins, TheEffectFollowsTheWinRate) {
  // 24 and 25, and 40 and 41, stand on either side of a limit. A win by an item stays at Normal6
  // even at 500, where 300 without an item is already a BossWin.
  const std::tuple<int, bool, std::string> cases[] = {
      {0, false, ""},        {2, false, "Normal1"},   {24, false, "Normal6"},  {25, false, "BigWin"},
      {40, false, "BigWin"}, {41, false, "MegaWin"}, {300, false, "BossWin"}, {500, true, "Normal6"}};
  for (const auto& [rate, byItem, effect] : cases) EXPECT_EQ(FishingWinLabels::GetByWinRate(rate, byItem), effect);
}

const char* const smallChart = R"({
  "kinds": {"A": {"oneByOneInterval": 2}, "BS1": {}},
  "paths": {"straight": {"points": [[0, 0], [1200, 0], [2400, 0], [3600, 0]]}},
  "formations": {"pair": [[1, 2], [3, 4]]},
  "waves": {"P": [{"id": "A", "lineID": "first"}, {"id": "BS1"},
                  {"id": "A", "lineID": "third", "speed": 3.5, "delay": 2.5, "startPos": [7, 8]}]}})";

TEST(SeaChart, LeavesOutWhatStartsFarFromTheServersTime) {
  const SeaChart chart(JSON::Parse(smallChart));
  // The clock stands at 1000. The lowest start minus 1000 does not fit into 64 bits, nor does the
  // highest one plus a delay, so both must be turned away without overflowing.
  for (const char* start : {"9223372036854775807", "-9223372036854775807", "1000000"}) {
    const std::string group = std::string(R"("groupID": "G", "start": )") + start;
    const auto [fishes, bossStart] = chart.TranslateFishes(JSON::Parse(
        "[{" + group + R"(, "type": "A", "formation": "fn000", "number": [3]},
          {)" + group + R"(, "type": "BS1", "expire": 9223372036854775807, "number": [0]}])"), 1000);
    EXPECT_TRUE(fishes.empty()) << start;
    EXPECT_EQ(bossStart, -1) << start;
    EXPECT_TRUE(chart.layOutWave(JSON::Parse(
        "{" + group + R"(, "pid": "P", "fishList": [{"type": "A", "number": [1]}]})"), 1000).empty()) << start;
  }
}

TEST(SeaChart, LaysOutFilesSchoolsAndWaves) {
  const SeaChart chart(JSON::Parse(smallChart));
  // Number 3 of G1 follows at three intervals of 2, so it begins at 1006. In G2 number 1 takes the
  // second offset, x 3, while number 2 lies past the end of the pair and gets 0.
  const auto [fishes, bossStart] = chart.TranslateFishes(JSON::Parse(R"([
    {"groupID": "G1", "type": "A", "start": 1000, "formation": "fn000", "dir": 1, "number": [3]},
    {"groupID": "G2", "type": "A", "start": 1000, "formation": "pair", "dir": 2, "number": [1, 2, -1]},
    {"type": "BS1", "start": 900, "expire": 1000}, {"type": "BS1", "start": 950, "expire": 1001},
    {"type": "BS1", "start": 990, "expire": 2000}])"), 1000);
  const auto wave = chart.layOutWave(JSON::Parse(
      R"({"groupID": "W1", "pid": "P", "start": 50, "fishList": [{"type": "A", "number": [1]}]})"), 48);
  const auto told = [](const FishRecord& fish) { return std::tuple(fish.id, fish.begin, fish.reverse, fish.offset.x); };

  // At 1000 the boss that expires at 1000 is over, but the one that expires at 1001 still counts,
  // and its start is told rather than 990.
  EXPECT_EQ(bossStart, 950);
  ASSERT_EQ(fishes.size(), 4u);
  EXPECT_EQ(told(fishes[0]), std::tuple("G1_3", 1006, false, 0));
  EXPECT_EQ(told(fishes[1]), std::tuple("G2_1", 1000, true, 3));
  EXPECT_EQ(told(fishes[2]), std::tuple("G2_2", 1000, true, 0));
  ASSERT_EQ(wave.size(), 1u);
  // Number 1 counts among the entries of kind A alone, so it means the third entry and not BS1.
  // Its lineID becomes the type, and its speed of 3.5 is told as 4.
  EXPECT_EQ(told(wave[0]), std::tuple("W1A_1", 52, false, 7));
  EXPECT_EQ(std::tuple(wave[0].type, wave[0].speed), std::tuple("third", 4));

  // Speed 1 covers 30 units a second: 3600 / (4 * 30) is 30, and 3600 / (7 * 30) is cut to 17.
  // Speed 0 and an unknown path give 0 instead of a division by zero or a failure.
  const std::tuple<const char*, int, int> durations[] = {
      {"straight", 4, 30}, {"straight", 7, 17}, {"straight", 0, 0}, {"unknown", 4, 0}, {"SL002", 1, 6}};
  for (const auto& [path, speed, seconds] : durations) EXPECT_EQ(chart.Speed2Duration(path, speed), seconds) << path;
}

TEST(SplineWalker, HurriesOnlyWhileItIsASecondBehindAlsoAcrossTenThousand) {
  const BezierSpline line({{0, 0}, {1000, 0}, {2000, 0}, {3000, 0}});
  for (const bool reverse : {false, true}) {
    for (const int behind : {0, 4}) {
      // 3000 units in 30 seconds are 100 a second, so the walker is due at 800 when the clock
      // shows 19998. One that is 4 seconds behind starts at 400 and has to catch up.
      SplineWalker walker{.spline = &line, .reverse = reverse, .beginTime = 19990, .endTime = 20020};
      walker.setToClock(19998 - behind);
      // The integer division makes the clock jump by whole seconds while the walker moves in
      // tenths. Being up to a second off is therefore normal and must not change the speed.
      for (int tenth = 0; tenth < 100; ++tenth) walker.advance(0.1, 19998 + tenth / 10);
      // 800 and ten seconds' way make 1800, or 3000 - 1800 in reverse. The tolerance is one
      // second's way and a little more.
      EXPECT_NEAR(walker.position().x, reverse ? 1200 : 1800, 101) << reverse << behind;
      EXPECT_EQ(walker.offsetSpeed, 1);
      EXPECT_EQ(walker.direction().x < 0, reverse);
    }
  }
}

// Else fish would appear or vanish in view, or change their speed at a joint.
TEST(SeaChart, OurPathsEndOutOfSightAndAreEven) {
  constexpr float clearance = 220;  // half the largest fish and its shadow, or the edge of a school
  const JSON document = JSON::Parse(readFile(sourceFolder() / "content/8004/sea.json").value());
  const SeaChart chart(document);
  // Without paths the loop would check nothing and still pass.
  ASSERT_FALSE(document["paths"].empty());
  for (const auto& [name, _] : document["paths"]) {
    if (contains(name, "SL")) continue;
    const BezierSpline& path = chart.path(name)->spline;
    const Rect seen = Rect::around({}, {1280 + 2 * clearance, 720 + 2 * clearance});
    EXPECT_FALSE(seen.contains(path.GetPoint(0)) || seen.contains(path.GetPoint(1))) << name;
    for (double at = 0; at < 0.99; at += 0.01) {
      const float step = Vec3(path.GetPoint(at + 0.01) - path.GetPoint(at)).length();
      // A hundredth of the parameter should cover a hundredth of the length: on a path of 2400
      // units a step is 24, and 21.6 to 26.4 is accepted.
      EXPECT_NEAR(100 * step / static_cast<float>(path.totalDistance()), 1, 0.1) << name << " at " << at;
    }
  }
}

}  // namespace
