/*
 * Feeds a RoundMachine with timed server records and writes down which callbacks fire in which
 * second, as in "bet0 stop11 sync14". play() wires clock, watch and machine together, hands over
 * each record when its second comes and moves the engine on for 40 seconds. The string of calls is
 * then compared with the row, so a call that is missing, doubled or late fails the test.
 */
#include "table_games/kit/round_machine.h"

#include <gtest/gtest.h>

#include "engine/engine.h"

namespace {

using enum RoundMachine::Source;
constexpr std::int64_t start = 5'000'000'000;

// Times count from the start. Round 7 bets from 0 to 10; its stop-bet sound lasts from 11 to 13.
struct Arrival {
  int at;
  RoundMachine::Source source;
  int state, round, made, expire;
};
struct Case {
  const char* name;
  std::vector<Arrival> records;
  const char* heard;  // each call with its second
  RoundRules rules = {};
};

std::string play(const Case& one) {
  Engine engine;
  ServerClock clock;
  RoundWatch watch(clock);
  RoundMachine machine(clock, watch, one.rules);
  std::string heard;
  int second = 0;
  const auto hear = [&](const char* what) { heard += (heard.empty() ? "" : " ") + (what + std::to_string(second)); };
  // The comma operator makes this return true, which tells the watch that its sync has gone out.
  watch.onOverdue = [&] { return hear("sync"), true; };
  machine.onWaitBet = [&](auto, const JSON&) { hear("bet"); };
  machine.onSetStartShow = [&](const JSON&) { hear("show"); };
  machine.onStateGetWait = [&](auto) { hear("wait"); };
  machine.onBetCounterDone = [&](bool) {
    hear("stop");
    // This stands in for the stop-bet sound: stop at 11 leads to setStateWaitShow() at 13, which
    // is why a result pushed at 9 or 12 is shown at 13.
    watch.after(2, [&] { machine.setStateWaitShow(); });
  };

  // Each case starts from this entry into the betting of round 7, so its own records list only
  // what follows.
  std::vector<Arrival> records{{0, Entry, 0, 7, 0, 10}};
  records.insert(records.end(), one.records.begin(), one.records.end());
  for (; second < 40; ++second) {
    for (const Arrival& record : records) {
      if (record.at != second) continue;
      machine.InitState(record.source, {{"state", record.state}, {"roundNO", record.round},
                                        {"timestamp", start + record.made}, {"expire", start + record.expire},
                                        {"stateDelayTime", 4}, {"stateTotalTime", 16}, {"stateGapTime", 5}});
    }
    // The four frames add up to one second. Records are handed over before them, so their calls
    // carry the current second.
    engine.frame(0);
    engine.frame(0.25);
    engine.frame(0.5);
    ++second;  // the frame that follows is the first of the next second
    engine.frame(0.25);
    --second;
  }
  return heard;
}

TEST(RoundMachine, FollowsTheRecords) {
  const RoundRules eager{.roundKey = "expire", .sortsOutRecords = false, .bettingClockLead = 1, .syncPatience = 3,
                         .holdsEarlyResult = false, .lateCountsFromStart = true};
  // With the default rules a sync follows 4 seconds after the expiry of the record in force: 10
  // gives sync14 and 28 gives sync32. The round that expires at 40 has none, since 44 lies beyond
  // the seconds played.
  const Case cases[] = {
      {"no record", {}, "bet0 stop11 sync14"},
      {"a result before the sound", {{9, Push, 1, 7, 12, 28}}, "bet0 stop11 show13 sync32"},
      {"a result during it", {{12, Push, 1, 7, 12, 28}}, "bet0 stop11 show13 sync32"},
      {"a result after it", {{15, Push, 1, 7, 15, 31}}, "bet0 stop11 sync14 show15 sync35"},
      {"a stale result", {{17, Push, 1, 7, 12, 28}}, "bet0 stop11 sync14"},
      {"a result with too little time left", {{15, Push, 1, 7, 15, 20}}, "bet0 stop11 sync14 wait15 sync24"},
      {"a result of another round", {{5, Push, 1, 8, 5, 21}}, "bet0 wait5 sync25"},
      {"a repeated betting record", {{5, Sync, 0, 7, 2, 10}}, "bet0 stop11 sync14"},
      {"a sync just in time", {{16, Sync, 1, 7, 16, 28}}, "bet0 stop11 sync14 show16 sync32"},
      {"a sync too late", {{17, Sync, 1, 7, 17, 28}}, "bet0 stop11 sync14 wait17 sync32"},
      {"a sync in the show", {{12, Push, 1, 7, 12, 28}, {20, Sync, 1, 7, 20, 28}}, "bet0 stop11 show13 sync32"},
      {"a new round during the sound, which then must not close it",
       {{12, Push, 0, 8, 12, 22}, {15, Push, 1, 8, 15, 40}},
       "bet0 stop11 bet12 stop23 show25"},
      {"other rules: no record", {}, "bet0 stop10 sync16", eager},
      {"other rules: an early result", {{5, Push, 1, 9, 5, 21}}, "bet0 show5 sync28", eager},
      {"other rules: a late one", {{11, Push, 1, 9, 11, 22}}, "bet0 stop10 wait11 sync29", eager},
  };
  for (const Case& one : cases) EXPECT_EQ(play(one), one.heard) << one.name;
}

}  // namespace
