// What BSFK brings beside the plain rounds: its runs, its bombs, its keys and the ways out of its bonus round.
#include "practice/slots/games/bsfk/bsfk.h"

#include "engine/time/random.h"
#include "models/player/setting.h"
#include "practice/files.h"
#include "slot/kit/round/plate.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/machine_lobby/mac_info_ui.h"
#include "slot/machine_lobby/mac_lobby_ui.h"
#include "slot_games/bsfk/runs.h"
#include "tests/support/machine_test.h"

using practice::BlastRules;
using testing::ElementsAre;
using testing::UnorderedElementsAreArray;

namespace {

// Reads the pay table that the game itself uses, so the wins expected below depend on that file.
BlastRules rules() {
  return BlastRules(JSON::Parse(*practice::readFileBelow(sourceFolder() / "content/1021", "game.json")));
}

// A board without any group, but for the symbols that are put on it.
std::vector<int> boardWith(const std::map<int, int>& symbols) {
  // Symbols 6 and 7 take turns. As a row has seven cells, an odd number, the pattern shifts from
  // row to row and no two neighbours are alike, neither beside nor below each other.
  std::vector<int> board;
  for (int cell = 0; cell < bsfk::cells; ++cell) board.push_back(6 + cell % 2);
  for (const auto& [cell, symbol] : symbols) board[cell] = symbol;
  return board;
}

// The win has two parts, the second of which is multiplied by the bet: with a bet of 20 it is 5 +
// 1 * 20 = 25.
JSON runOf(const std::map<int, int>& symbols, std::vector<int> main, std::vector<int> other, int life = 0) {
  return {{"reels", boardWith(symbols)}, {"o", main}, {"x", other}, {"win", std::vector{5, 1}}, {"life", life}};
}

// The total is the sum of all runs, those of the bonus round included, so three runs give {15, 3},
// or 75 with a bet of 20.
JSON spinOf(const std::vector<JSON>& runs, const std::vector<JSON>& bonus = {}) {
  const int count = static_cast<int>(runs.size() + bonus.size());
  return {{"runs", runs},
          {"plate", JSON{{"reels", boardWith({})}}},
          {"bonus", JSON{{"runs", bonus}}},
          {"totalWin", std::vector{5 * count, count}}};
}

// The group fills cells 0 to 4, and its symbol 12 counts as a diamond. A small bomb at 5 takes its
// neighbours 6 and 12, the latter one row down. A bomb at 6 doesn't touch the group and goes off
// only through the one at 5. The rainbow reaches the diamond in the far corner, cell 48. Each
// skull costs a life. In the last case cell 7 lies under cell 0, so the group has eight cells.
TEST(BSFKService, TheBestGroupBlastsWithTheBombsThatTouchIt) {
  struct Case {
    std::map<int, int> beside;  // four diamonds and a wild in the first row
    std::vector<int> others;
    int win, life = 0;
  };
  const Case cases[] = {
      {{}, {}, 60},
      {{{42, 2}, {43, 2}, {44, 2}, {45, 2}, {46, 2}}, {}, 60},  // rubies pay less
      {{{6, BlastRules::small}}, {}, 60},                       // it doesn't touch
      {{{5, BlastRules::small}}, {5, 6, 12}, 64},
      {{{5, BlastRules::small}, {6, BlastRules::small}}, {5, 6, 12, 13}, 63},
      {{{5, BlastRules::rainbow}, {48, 12}}, {5, 48}, 72},
      {{{5, BlastRules::skull}, {7, BlastRules::skull}}, {5, 7}, 60, -2},
      {{{5, 1}, {6, 1}, {7, 1}}, {}, 192},
  };
  const BlastRules game = rules();
  for (Case one : cases) {
    one.beside.insert({{0, 1}, {1, 12}, {2, BlastRules::wild}, {3, 1}, {4, 1}});
    const BlastRules::Run run = game.judge(boardWith(one.beside));
    EXPECT_THAT(run.others, UnorderedElementsAreArray(one.others));
    EXPECT_EQ(run.win, one.win);
    EXPECT_EQ(run.life, one.life);
  }
}

TEST(BSFKRuns, ClientAndServiceAgreeOnPlatesCellsWinsAndLives) {
  const BlastRules game = rules();
  Random random;
  random.seed(3);
  int bonusRounds = 0;
  for (int turn = 0; turn < 300; ++turn) {
    BlastRules::Round round = game.drawRound(random);
    const auto runs = bsfk::readRuns(practice::BSFK::resultOf(round), {2, 20});
    // Must be noted before the next line, which appends the bonus runs to the ordinary ones so
    // that both lists can be compared place by place.
    bonusRounds += !round.bonus.empty();
    round.runs.insert(round.runs.end(), round.bonus.begin(), round.bonus.end());
    ASSERT_TRUE(runs && runs->size() == round.runs.size());
    int lives = 0;
    for (std::size_t place = 0; place < runs->size(); ++place) {
      const bsfk::Run& read = (*runs)[place];
      const BlastRules::Run& drawn = round.runs[place];
      ASSERT_EQ(std::tie(read.first_reels, read.mainBlast, read.otherBlast),
                std::tie(drawn.reels, drawn.group, drawn.others));
      ASSERT_EQ(read.mainWin, 2 * drawn.win);
      // A bonus run may only begin while a life is left. Ordinary runs collect lives and bombs in
      // the bonus round take them away, so bonusLessNum is added as a negative number.
      ASSERT_TRUE(!read.isBonus || lives > 0);
      lives += read.bonusNum + (read.haveBomb ? read.bonusLessNum : 0);
    }
    // Without a bonus round fewer than three lives were collected. With one, it goes on until they
    // are used up.
    ASSERT_LT(lives, round.bonus.empty() ? 3 : 1);
  }
  EXPECT_GT(bonusRounds, 0);
}

// The same run is read once as an ordinary run and once as a bonus run. The first collects two
// items from its main blast and ignores the bomb, while the second collects nothing but minds the
// bomb. The win is 2 * (5 + 20) = 50.
TEST(BSFKRuns, OnlyItemsInTheMainBlastOfAnOrdinaryRunAreCollected) {
  const JSON run = runOf({{0, 11}, {1, 12}, {2, 22}, {3, 23}, {4, 15}, {5, bsfk::deadBombIDX}}, {0, 1, 2, 3}, {4, 5});
  const auto runs = *bsfk::readRuns(spinOf({run}, {run}), {2, 20});
  EXPECT_EQ(std::tuple(runs[0].bonusNum, runs[0].haveBomb, runs[0].mainWin), std::tuple(2, false, 50.0));
  EXPECT_EQ(std::tuple(runs[1].bonusNum, runs[1].haveBomb), std::tuple(0, true));
}

// In turn: no runs at all, a cell just past the last one, 48, a cell below 0, a symbol that
// doesn't exist, a bonus run with nothing but its lives, and a sound run without the plate, bonus
// and total that belong to it.
TEST(BSFKRuns, BrokenRepliesAreRefused) {
  const JSON sound = runOf({}, {0}, {});
  for (const JSON& broken : {spinOf({}), spinOf({runOf({}, {49}, {})}), spinOf({runOf({}, {0}, {-1})}),
                             spinOf({runOf({{3, 36}}, {0}, {})}), spinOf({sound}, {JSON{{"life", -1}}}),
                             JSON{{"runs", std::vector{sound}}}}) {
    EXPECT_FALSE(bsfk::readRuns(broken, {1, 20})) << broken.ToString();
  }
}

class BSFKTest : public MachineTest {
protected:
  BSFKTest() { sitDown("1021"); }

  // Takes the whole outcome and not just the spin result, so that a jackpot can be put beside it.
  // It has to be ordered before the spin is started.
  void play(const JSON& outcome) {
    practice.order(JSON{{"do", "next"}, {"gameID", "1021"}, {"outcome", outcome}});
    bar().ClickSpin();
  }
};

// The three bombs of the first run must not repeat a sound. The bonus run takes five lives where
// two were collected, and the count must stop at 0 instead of showing -3.
TEST_F(BSFKTest, EachSoundOfABlastIsHeardOnceAndLivesEndAtZero) {
  std::vector<std::string> heard;
  scene().sounds().begins.add([&](const std::string& sound) {
    if (sound.find("Blasting") != std::string::npos || sound.starts_with("Card")) heard.push_back(sound);
  });
  const JSON bombs = runOf({{0, 12}, {1, 13}, {2, 25}, {3, 27}, {4, 34}}, {0, 1}, {2, 3, 4});
  play({{"spinResult", spinOf({bombs, runOf({{0, 23}}, {0}, {})}, {runOf({{1, 35}}, {0}, {1}, -5)})}});
  await([&] { return shown("collectFireAni") != nullptr; });
  EXPECT_EQ(label("floatCollect"), "2");
  EXPECT_EQ(label("collect"), "0");
  EXPECT_THAT(heard, ElementsAre("Blasting_Medium", "Blasting", "Card_0", "Shantou_Blasting", "Blasting", "Card_1",
                                 "Shantou_Blasting", "Blasting", "Card_0"));
}

// Each of the three runs wins 25, but the jackpot cuts the show short. The base win is therefore
// that of the first run alone, while the total still holds all 75 and the jackpot's prize.
TEST_F(BSFKTest, AJackpotEndsTheRoundAfterItsFirstRunWithAllOfTheWin) {
  RoundReport end;
  scene().round().reports.add([&](const RoundReport& report) { end = report; });
  const JSON run = runOf({}, {0}, {});
  play({{"spinResult", spinOf({run, run}, {run})}, {"jackpot", JSON{{"type", 1}}}});
  awaitBar(BarState::GAME_END);
  EXPECT_EQ(end.baseWin, 25);
  EXPECT_EQ(end.totalWin, 75 + scene().data().spinCallBack_json["jpPrize"]["win"].d());
  EXPECT_TRUE(scene().Jp_obj->isShown());
}

TEST_F(BSFKTest, AReplayThatIsLeftInTheBonusRoundLeavesNothingBehind) {
  const JSON run = runOf({{0, 12}, {1, 35}}, {0}, {1}, -1);
  const JSON record{{"macNO", 3}, {"bet", 20}, {"spinResult", spinOf({run}, {run, run})}};
  // Leaves a bomb and sevens on the plate, so that the check for symbols below 7 can only pass if
  // the replay lays out a plate of its own.
  scene().plate().show(boardWith({{0, 25}}));
  scene().MacLobby_obj->get<MacLobbyUI>()->macInfoUI().onReplay(record, [](bool) {});
  EXPECT_THAT(scene().plate().symbols(), testing::Each(testing::Lt(7))) << "it begins on plain gems";
  await([&] { return shown("collectFireAni") != nullptr; });
  scene().round().onReplayExit(false);
  scene().ML2MR(bar().mac_no, false, nullptr);
  // Long enough for steps of the abandoned round that are still due to show themselves.
  pass(5);
  for (const char* part : {"free_look", "collectBar", "comboCard", "runWin", "winPlateObj", "totalWinPlate"}) {
    EXPECT_FALSE(shown(part)) << part;
  }
  EXPECT_EQ(shown("tile_0")->scale().x, 1);
  EXPECT_EQ(bar().state(), BarState::IDLE);
}

TEST_F(BSFKTest, TheMusicIsLowUnderTheTotalAndStaysOffIfThePlayerSwitchesItOffThere) {
  const SoundSource& music = *shown("musicPlayer")->get<SoundSource>();
  // The round with the music on comes first, because the setting stays off once it has been
  // switched. In the second round the end of the lowered music must not bring the sound back.
  for (const bool staysOn : {true, false}) {
    spin("group");
    awaitBar(BarState::GAME_END);
    EXPECT_LT(music.volume(), 1);
    if (!staysOn) Setting::setBgm(false);
    takeWin();
    EXPECT_EQ(music.volume(), staysOn ? 1 : 0);
  }
}

TEST_F(BSFKTest, ABrokenReplyTakesTheErrorRoad) {
  int errors = 0;
  global().QOR->error_callback = [&] { ++errors; };
  // Taken before the spin, because a refused reply must leave the same symbols on the plate as
  // before it.
  const std::vector<int> before = scene().plate().symbols();
  play({{"spinResult", spinOf({runOf({}, {49}, {})})}});
  await([&] { return errors == 1; });
  pass(1);
  EXPECT_EQ(scene().plate().symbols(), before);
}

}  // namespace
