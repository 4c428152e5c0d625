/*
 * Plans in which order the reels stop, what is heard at each stop and which reels are held back in
 * suspense. The tests fill a plate, let the scatters be found on it and hand the spin to the
 * planner, which returns one entry for each stop. Most then write the plan as a short text, one
 * sign for each stop, to compare it at a glance. The entries that are still to come also decide
 * the sound of an early stop by the player.
 */
#include "slot/kit/reels/roll_plan.h"

#include "slot/kit/reply/plate_reply.h"
#include "tests/slot/kit/small_game.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// One entry for each cell of four rows and five reels, with 0 where no wild is shown.
const std::vector<int> noWilds(20, 0);

TEST(RollPlan, StopsGoReelByReelAndWildsStayFromTheSecondFreeSpin) {
  std::vector<int> shown = noWilds;
  // Cell 5 is the second row of reel 0, the second cell to stop.
  shown[5] = wild;
  const auto firstStops = [&](int freeSpin) {
    const auto plan = planRoll(smallGame(), {.slotdata = plateWithScatters({}), .now_times = freeSpin}, shown);
    EXPECT_TRUE(std::ranges::is_sorted(plan, {}, &ReelStop::at));
    return std::vector{plan[0].cell, plan[1].cell, plan[2].cell, plan[3].cell, plan[4].cell};
  };
  EXPECT_THAT(firstStops(0), ElementsAre(0, 5, 10, 15, 1));
  EXPECT_THAT(firstStops(1), ElementsAre(0, 5, 10, 15, 1));
  // The wild stays from free spin 2 on, so cell 5 has no stop and the sixth cell, 6, moves up into
  // the first five.
  EXPECT_THAT(firstStops(2), ElementsAre(0, 10, 15, 1, 6));
}

TEST(RollPlan, AScatterSoundsWhileEnoughOfThemCanStillCome) {
  struct Case {
    std::vector<int> scatters;
    std::string sounds;
    std::size_t stopped;  // when the player stops the rest; the middle reel has the stops 8 to 11
    std::string early;
  };
  // Only the middle reel counts here, with the cells 2, 7, 12 and 17, and two scatters are enough.
  // At 12 one cell is still open, so the scatter is heard; at 17 none is left and it stays silent.
  const Case cases[] = {
      {{17}, "", 0, "all_stop"},
      {{12}, "scatter_1 ", 0, "scatter_1"},
      {{7, 17}, "scatter_1 scatter_2 ", 0, "scatter_2"},
      {{2, 7, 12}, "scatter_1 scatter_2 scatter_3 ", 10, "scatter_3"},
      {{2, 7}, "scatter_1 scatter_2 ", 10, "all_stop"},
      {{0, 1, 4}, "", 0, "all_stop"},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(testing::PrintToString(one.scatters));
    const SpinData spin{plateWithScatters(one.scatters)};
    std::vector<ReelStop> plan = planRoll(smallGame(), spin, noWilds);
    std::string sounds;
    for (const ReelStop& stop : plan) sounds += stop.sound == "reel_stop" ? "" : stop.sound + " ";
    EXPECT_EQ(sounds, one.sounds);
    // Only the stops still to come are passed on. With 2 and 7 already landed no scatter remains,
    // so the plain all_stop is heard.
    EXPECT_EQ(planEarlyStop(std::span(plan).subspan(one.stopped)), one.early);
  }
}

TEST(RollPlan, ScattersByReelSoundWhileOpenReelsCanBringThreeAndTwoHoldTheRest) {
  GameSettings game = smallGame();
  game.rows = game.scattersNeeded = 3;
  game.scatterRule = GameSettings::ScatterRule::ByReel;
  game.scatterReels = {0, 1, 2, 3, 4};
  game.roll.stopSounds = RollSettings::StopSounds::EachReel;
  // A trigger with its default values holds all later reels once two reels have brought a scatter.
  game.roll.suspense.triggers.emplace_back();
  struct Case {
    std::vector<int> scatters, revealed;
    std::string stops;  // "|" a suspense begins, "." silent, "-" the stop sound, else the scatter's
    std::string early;
  };
  // A scatter on reel 2 can still become three with reels 3 and 4, but one on reel 3 can't. On a
  // held reel the scatter is heard at the last stop, whatever its row.
  const Case cases[] = {
      {{3, 4}, {}, "..-..-..-..-..-", "all_stop"},     {{2, 8}, {}, "..-..-1.-.2-|..-", "scatter_2"},
      {{10, 4}, {}, "..1..-..-..-..-", "scatter_1"},   {{0, 6, 3}, {}, "1.-.2-|..-|..3|..-", "scatter_3"},
      {{2, 4}, {3}, ".....-..-..-..-", "all_stop"},    {{0, 1, 9}, {3}, "...1.-2.-|..-|..3", "scatter_3"},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(testing::PrintToString(one.scatters));
    SpinData spin{.slotdata = SlotData(3, 5), .revealedReels = one.revealed};
    for (const int cell : one.scatters) spin.slotdata.reels[cell] = scatter;
    // Comes after the cells and the rule are set, because the scatters are found by both.
    findScatters(game, spin.slotdata);
    std::vector<ReelStop> plan = planRoll(game, spin, noWilds);
    std::string stops;
    for (const ReelStop& stop : plan) {
      if (stop.waits) stops += '|';
      stops += stop.sound.empty() ? '.' : stop.sound == "reel_stop" ? '-' : stop.sound.back();
    }
    EXPECT_EQ(stops, one.stops);
    EXPECT_EQ(planEarlyStop(plan), one.early);
  }
}

TEST(RollPlan, ColumnsRingInARowAndHoldTheirBreathUnlessTheSpinHasAHook) {
  GameSettings game = smallGame();
  game.reel = GameSettings::ReelKind::Column;
  game.scatterRule = GameSettings::ScatterRule::InARow;
  game.scatterReels = {0, 1, 2, 3, 4};
  game.roll.suspense.triggers = {{.on = {0, 1}}};
  game.roll.slow.hook = 0;
  struct Case {
    std::vector<int> scatters;
    int hook, freeSpin;
    std::string kinds, sounds;  // for each reel: plain, suspense (rare in capitals) or slow ("w"); its scatter sound
    std::string early;          // when reel 0 has landed
  };
  // In a row means from reel 0 without a gap. Cells 5, 1 and 13 lie on reels 0, 1 and 3, so the
  // third is silent. Cells 0 and 5 share reel 0 and count once, so no suspense follows.
  const Case cases[] = {
      {{5, 1, 13}, -1, 0, "ppsSs", "12---", "scatter_2"}, {{0, 6, 17}, -1, 3, "ppsSs", "123--", "all_stop"},
      {{1, 2, 3}, -1, 0, "ppppp", "-----", "all_stop"},   {{0, 5, 2}, -1, 0, "ppppp", "1----", "all_stop"},
      {{0, 1}, 0, 0, "ppwww", "12---", "scatter_2"},      {{0, 1, 2}, 2, 0, "ppppp", "123--", "scatter_3"},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(testing::PrintToString(one.scatters));
    SpinData spin{.slotdata = SlotData(4, 5), .now_times = one.freeSpin, .hook = one.hook};
    for (const int cell : one.scatters) spin.slotdata.reels[cell] = scatter;
    findScatters(game, spin.slotdata);
    // The last argument names the reels that are held for the rare time if they are in suspense.
    // Reel 0 never is here, so only reel 3 shows a capital.
    std::vector<ReelStop> plan = planRoll(game, spin, noWilds, {0, 3});
    std::string kinds, sounds;
    for (const ReelStop& stop : plan) {
      // The letters follow the order of the StopKind values, so a value added between them shifts
      // the text.
      kinds += stop.seconds == game.roll.suspense.rareSeconds ? 'S' : "psew"[static_cast<int>(stop.kind)];
      sounds += stop.sound == "reel_stop" ? '-' : stop.sound.back();
    }
    EXPECT_EQ(kinds, one.kinds);
    EXPECT_EQ(sounds, one.sounds);
    EXPECT_EQ(planEarlyStop(std::span(plan).subspan(1)), one.early);
  }
}

TEST(RollPlan, ScattersOfAnyKindAreHeardUpToTheReelsThatTheSettingsName) {
  GameSettings game = smallGame();
  game.reel = GameSettings::ReelKind::Column;
  game.scatterKinds = 3;
  game.scatterReels = {0, 1, 2, 3, 4};
  // The first scatter is heard up to reel 1, the second up to reel 2 and the third up to reel 3.
  game.roll.scattersHeardUpTo = {1, 2, 3};
  struct Case {
    std::vector<int> topRow;
    std::string sounds, early;  // "-" is the stop sound, "." silence; the early stop comes when two reels have landed
  };
  // A first scatter on reel 2 comes too late, and those after it stay unheard too. A fourth one
  // has no limit in the list and is silent, while 24 is no scatter and gets the stop sound.
  const Case cases[] = {
      {{0, 21, 22, 23, 0}, "-123-", "scatter_3"}, {{0, 0, 21, 21, 21}, "-----", "all_stop"},
      {{21, 21, 0, 0, 21}, "12---", "all_stop"},  {{21, 21, 21, 21, 24}, "123.-", "scatter_3"},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(testing::PrintToString(one.topRow));
    SpinData spin{.slotdata = SlotData(4, 5)};
    std::ranges::copy(one.topRow, spin.slotdata.reels.begin());
    findScatters(game, spin.slotdata);
    std::vector<ReelStop> plan = planRoll(game, spin, noWilds);
    std::string sounds;
    for (const ReelStop& stop : plan) {
      sounds += stop.sound.empty() ? '.' : stop.sound == "reel_stop" ? '-' : stop.sound.back();
    }
    EXPECT_EQ(sounds, one.sounds);
    EXPECT_EQ(planEarlyStop(std::span(plan).subspan(2)), one.early);
  }
}

TEST(RollPlan, TriggersSayWhichReelsAreHeldAndTheReelBehindAHeldOneWaits) {
  using Triggers = std::vector<RollSettings::Trigger>;
  // The first trigger holds reel 2 after scatters on reels 0 and 1. The second holds reel 4 after
  // wilds on reels 2 and 3, but not in a free spin.
  const Triggers two{{.on = {0, 1}, .holds = {2}}, {.symbol = wild, .on = {2, 3}, .holds = {4}, .inFreeGames = false}};
  const Triggers anyTwo{{}}, whileLanding{{.whileLanding = true}};
  struct Case {
    const Triggers& triggers;
    std::vector<int> scatters, wilds;
    int freeSpin;
    std::string kinds;  // for each reel: held, waiting or plain
  };
  // Scatters at 0 and 5 share a reel, so anyTwo begins only behind reel 2, where 12 lies. With
  // whileLanding the holding goes on only as long as the held reel brings a scatter: 7 on reel 2
  // makes reel 3 held as well.
  const Case cases[] = {
      {two, {0, 6}, {}, 0, "..hw."},          {two, {0, 7}, {}, 0, "....."},
      {two, {0, 6}, {12, 18}, 0, "..hwh"},    {two, {0, 6}, {12, 18}, 1, "..hw."},
      {anyTwo, {0, 5, 12}, {}, 0, "...hh"},   {anyTwo, {3, 4}, {}, 0, "....."},
      {whileLanding, {0, 1, 3}, {}, 0, "..hw."}, {whileLanding, {0, 1, 7}, {}, 0, "..hhw"},
  };
  GameSettings game = smallGame();
  game.reel = GameSettings::ReelKind::Column;
  game.scatterReels = {0, 1, 2, 3, 4};
  for (const Case& one : cases) {
    SCOPED_TRACE(testing::PrintToString(one.scatters));
    game.roll.suspense.triggers = one.triggers;
    SpinData spin{.slotdata = SlotData(4, 5), .now_times = one.freeSpin};
    for (const int cell : one.scatters) spin.slotdata.reels[cell] = scatter;
    for (const int cell : one.wilds) spin.slotdata.reels[cell] = wild;
    findScatters(game, spin.slotdata);
    std::string kinds;
    for (const ReelStop& stop : planRoll(game, spin, noWilds)) {
      // Held is asked first, because a held stop may wait too and would otherwise read as waiting.
      kinds += stop.kind == StopKind::Suspense ? 'h' : stop.waits ? 'w' : '.';
    }
    EXPECT_EQ(kinds, one.kinds);
  }
}

}  // namespace
