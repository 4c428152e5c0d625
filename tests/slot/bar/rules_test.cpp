// The rules of the bar that need no machine: win levels, the end of auto-spin, the marquee's record.
#include <gmock/gmock.h>

#include "engine/device/settings.h"
#include "engine/engine.h"
#include "slot/bar/slot_button_auto.h"
#include "slot/bar/win_levels.h"
#include "slot/bar/win_marquee.h"

namespace {

using Auto = SlotButtonAuto;

// A level counts as reached on its border, but the sound rises only above it: 80 at 10 is exactly
// 8 times and gives Medi with sound 2, 80.1 gives sound 3. 4.5 at 0.1 * 3 must be 15 times,
// although plain division of doubles falls just short. A bet of zero yields no level.
TEST(WinLevels, AreReachedInWholeThousandths) {
  const struct {
    double win, bet;
    WinLevel level;
    int sound;
  } cases[] = {
      {0, 10, WinLevel::None, -1},        {10, 10, WinLevel::None, 0},     {79.999, 10, WinLevel::None, 2},
      {80, 10, WinLevel::Medi, 2},        {80.1, 10, WinLevel::Medi, 3},   {4.5, 0.1 * 3, WinLevel::Big, 3},
      {500, 10, WinLevel::Mega, 4},       {99'999'999, 1e6, WinLevel::Mega, 5},
      {1e12, 10, WinLevel::Super, 5},     {500, 0, WinLevel::None, 0},
  };
  for (const auto& [win, bet, level, sound] : cases) {
    EXPECT_EQ(WinLevels().of(win, bet), level) << win;
    EXPECT_EQ(soundLevel(win, bet, std::array{1.0, 3.0, 8.0, 15.0, 50.0, 100.0}), sound) << win;
  }
  // With these borders 4 times the bet reaches the third level, Mega. A list of three is not
  // enough to set the levels, so the same win gives None.
  EXPECT_EQ(WinLevels::from(std::array{2.0, 3.0, 4.0, 5.0}).of(40, 10), WinLevel::Mega);
  EXPECT_EQ(WinLevels::from(std::array{2.0, 3.0, 4.0}).of(40, 10), WinLevel::None);
}

struct AutoSpin : testing::Test {
  // By the defaults the count rule has index 1, which is 25 spins, and the bet rule index 0, which
  // is 20 times the bet.
  Auto load() const {
    const JSON defaults = JSON::Parse(R"({"tempo": 1, "choice": [0, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0]})");
    return {{{10, 25, 50}, {20, 50}, {15, 50, 100, 100}}, "7", defaults};
  }
  Auto start(Auto::Choice rule) const {
    // Stored choices would win over the defaults, so they are removed first and just the given
    // rule is on.
    engine.settings().remove("AUTOSETTING7");
    Auto model = load();
    model.set(rule, 1);
    model.StartAutoEvent();
    return model;
  }

  Engine engine;
};

TEST_F(AutoSpin, StopsAtTheBordersOfItsRules) {
  const struct {
    Auto::Choice rule;
    int spin;
    Auto::Outcome outcome;
    BarState state;
    bool stops;
  } cases[] = {
      {Auto::CountStopBool, 24, {}, BarState::AFTER_ROLL, false},
      {Auto::CountStopBool, 25, {}, BarState::AFTER_ROLL, true},
      {Auto::CountStopBool, 25, {5, 1}, BarState::GAME_END, false},  // the last win is still taken
      {Auto::CountStopBool, 25, {5, 1}, BarState::FINISH, true},
      {Auto::BetStopBool, 1, {5.999, 0.3}, BarState::GAME_END, false},
      {Auto::BetStopBool, 1, {6, 0.1 * 3}, BarState::GAME_END, true},
      {Auto::BetStopBool, 1, {6, 0}, BarState::GAME_END, false},
      {Auto::FreeStopBool, 1, {.free = true}, BarState::GAME_END, true},
      {Auto::BonusStopBool, 1, {.bonus = true}, BarState::GAME_END, true},
      {Auto::JpStopBool, 1, {.jackpot = true}, BarState::GAME_END, true},
      {Auto::CustomStopBool, 1, {.custom = true}, BarState::AFTER_ROLL, true},
      {Auto::SkipBigWinBool, 99, {900, 1, true, true, true, true}, BarState::FINISH, false},
  };
  for (const auto& one : cases) {
    Auto model = start(one.rule);
    // Starting counts as the first spin, hence one addition fewer than the number of the spin: 24
    // additions reach the border of 25.
    for (int spin = 1; spin < one.spin; ++spin) model.addAutoCount();
    model.CheckAutoState(one.outcome, one.state);
    // The pointer difference gives the index of the case, since the rows have no names.
    EXPECT_EQ(!model.isStart(), one.stops) << "case " << &one - cases;
  }
}

// The win must be at least 8 times the bet and below the chosen level: 79 at 10 is too little and
// 150 at 10 has reached the 15 of index 0. The last index has no upper end, as 900 times shows. 80
// at 10.9 is skipped although the quotient is about 7.3, so the fraction of that bet does not
// count, while 4 at 0.5 is still 8 times.
TEST_F(AutoSpin, SkipsBigWinsBelowTheChosenLevel) {
  const struct {
    int index;
    double win, bet;
    bool skips;
  } cases[] = {{0, 79, 10, false},  {0, 80, 10.9, true}, {0, 150, 10, false},
               {3, 9000, 10, true}, {0, 4, 0.5, true},   {3, 4, 0, false}};
  for (const auto& [index, win, bet, skips] : cases) {
    Auto model = start(Auto::SkipBigWinBool);
    model.set(Auto::SkipBigWinIDX, index);
    EXPECT_EQ(model.CheckSkipBigWin(win, bet, 8), skips) << win;
  }
}

// Text that cannot be read, or is no object, leaves the defaults 1 and 1. In a readable object a
// missing entry becomes 0, and an index outside the three counts, 44 or -1, becomes the last one,
// 2.
TEST_F(AutoSpin, MakesTheBestOfWhatIsStored) {
  const struct {
    const char* stored;
    int tempo, countIndex;
  } cases[] = {
      {"", 1, 1},
      {R"({"tempo": 2, "choi)", 1, 1},
      {"[3]", 1, 1},
      {R"({"tempo": 2, "choice": [1]})", 2, 0},
      {R"({"tempo": 0, "choice": [1, 44]})", 0, 2},
      {R"({"tempo": 0, "choice": [1, -1]})", 0, 2},
  };
  for (const auto& [stored, tempo, countIndex] : cases) {
    engine.settings().set("AUTOSETTING7", stored);
    EXPECT_EQ(load().tempoIDX, tempo) << stored;
    EXPECT_EQ(load().index(Auto::CountStopIDX), countIndex) << stored;
  }
  // Starting also stores the choices: the defaults with the seventh entry switched on.
  start(Auto::JpStopBool);
  EXPECT_EQ(engine.settings().text("AUTOSETTING7"), R"({"tempo":1,"choice":[0,1,0,0,0,0,1,0,0,0,0,0]})");
}

TEST(WinMarquee, NamesTheKindOfWin) {
  const struct {
    AnnouncedWin win;
    std::string key;
    int style;
  } cases[] = {
      {{.level = WinLevel::Medi}, "", 0},
      {{.level = WinLevel::Super, .room = 3}, "", 0},
      {{.level = WinLevel::Big}, "bigWin", 3},
      {{.level = WinLevel::Mega}, "megaWin", 3},
      {{.jackpotType = 0}, "winJP0", 1},
      {{.jackpotType = 1}, "winJP1", 2},
      {{.jackpotType = 2}, "winJP2", 0},
  };
  // An empty key means that nothing is announced. The style cannot tell this, since winJP2 has
  // style 0 as well.
  for (const auto& [win, key, style] : cases) {
    EXPECT_EQ(winMarquee(win)["key"].str(), key);
    EXPECT_EQ(winMarquee(win)["style"].i(), style) << key;
  }
}

}  // namespace
