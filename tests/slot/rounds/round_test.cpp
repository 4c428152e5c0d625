// Plays the samples of every slot game to "IDLE". A game takes part by the "rounds.json" in its practice folder:
//
//   {"gameID": "1000", "rounds": {SAMPLE: ["NORMAL START_ROLL CAN_SKIP_ROLL …", "FEATURE START_ROLL …"]}}
//
// These are the reports that the bar must get, each list led by its "slotType". A sample may have an entry in
// "betLevels", and one whose reply lists no symbols has its plates, reel by reel, in "plates". Where the player chooses
// free games, "choices" has the option to take. Where a spin has respins, "rests" names the plate that stays.
//
// One whose plates land as "plates" has them and then become those of the reply says "grows": true.
// A game whose spins are chains of "runs" says "chains": true. Each run's plate must come to rest.
//
// A game with stakes of its own lists under "stakes" the keys to press before each sample. Its plate is the stops of
// its "reels", and it plays fast auto-spin and hold-spin in place of god-speed.
//
// One that waits for the player names under "press" the button that goes on. Under "notAtGodSpeed" it may name a
// report that is left out there.
#include "engine/layouts/data.h"
#include "engine/motion/timeline.h"
#include "engine/widgets/button.h"
#include "practice/slots/kit/pay_tables.h"
#include "slot/bar/bar_bet.h"
#include "slot/bar/bar_buttons.h"
#include "slot/bar/slot_button_auto_ui.h"
#include "slot/jackpots/jp_black.h"
#include "slot/jackpots/jp_game_manager.h"
#include "slot/jackpots/jp_game_pick.h"
#include "slot/kit/free/free_choice.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/round/plate.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/show/show_clips.h"
#include "tests/slot/rounds/rounds_files.h"
#include "tests/support/bar_names.h"
#include "tests/support/machine_test.h"

namespace {

enum class Play { ByHand, NormalAuto, GodSpeed, AlwaysStop, WithoutClips, FastAuto, HoldSpin };
constexpr const char* playNames[] = {"ByHand", "NormalAuto", "GodSpeed", "AlwaysStop", "WithoutClips", "FastAuto",
                                     "HoldSpin"};

std::vector<std::tuple<std::string, Play>> plays() {
  std::vector<std::tuple<std::string, Play>> all;
  for (const std::string& game : games()) {
    std::vector ways{Play::ByHand, Play::NormalAuto, Play::AlwaysStop};
    if (fileOf(game).has("stakes")) ways.insert(ways.end(), {Play::FastAuto, Play::HoldSpin});
    else ways.insert(ways.end(), {Play::GodSpeed, Play::WithoutClips});
    for (const Play way : ways) all.emplace_back(game, way);
  }
  return all;
}

std::vector<std::string> reportsOf(const JSON& lists) {
  std::vector<std::string> reports;
  for (const auto& list : lists) {
    const std::vector<std::string> words = splitWords(list.value.str());
    for (std::size_t word = 1; word < words.size(); ++word) reports.push_back(words[0] + " " + words[word]);
  }
  return reports;
}

// Of a game with several plates, one after the other.
std::vector<int> symbolsOf(const JSON::Value& reels) {
  std::vector<int> symbols;
  if (reels[0][0].isArray()) {
    for (const auto& plate : reels) std::ranges::copy(symbolsOf(plate.value), std::back_inserter(symbols));
    return symbols;
  }
  for (int row = 0; row < reels[0].count(); ++row) {
    for (const auto& reel : reels) symbols.push_back(reel.value[row].i());
  }
  return symbols;
}

class RoundTest : public MachineTest, public testing::WithParamInterface<std::tuple<std::string, Play>> {
protected:
  void hear(const RoundReport& report) {
    using enum BarState;
    heard.push_back(nameOf(report.slotType) + " " + nameOf(report.state));
    const bool reportsOnlyLoss = scene().settings().round.afterRoll == GameSettings::Round::AfterRoll::LostSpin;
    const bool isSilentWin = report.state == GAME_END && reportsOnlyLoss;
    if (report.state == AFTER_ROLL || isSilentWin) plates.push_back(scene().plate().symbols());
    if (report.state == GAME_END) baseWin = report.baseWin;
    if (report.state == START_ROLL || report.state == GAME_END) {
      EXPECT_EQ(topUI().gold_value(), before - bar().nowSpinTotalBet() * bar().bet->unitValue()) << heard.back();
    }
    if (report.state == IDLE) bar().stopPlayingByItself();
  }

  void dropClips() {
    Timeline& timeline = *scene().clips().node().get<Timeline>();
    const auto none = readData("<Timeline><clips/></Timeline>", "test.xml");
    readFields(&timeline, timeline.componentClass()->fields(), *none, {timeline.node(), timeline.node(), "", *none});
  }

  // Presses all that a jackpot game offers.
  void hurryJackpot() {
    if (!scene().Jp_obj->isShown()) return;
    JpGameManager& game = *scene().jackpotGame().jpGameManager;
    for (const auto& cell : game.picks) cell->OnClick();
    if (game.node().findDescendant("endResultBtn")->isActive()) game.Close();
  }

  void expectDrawnSymbols() {
    if (!shown("equation_lab")) return;
    const Label& equation = *shown("equation_lab")->get<Label>();
    constexpr std::string_view example = "pay_07", mark = example.substr(0, 4);
    const std::string& text = equation.text();
    for (auto at = text.find(mark); at != text.npos; at = text.find(mark, at + 1)) {
      const std::string name = text.substr(at, example.size());
      EXPECT_TRUE(equation.pictures() && equation.pictures()->find(name)) << name;
    }
  }

  void playRound(int option) {
    heard.clear();
    plates.clear();
    baseWin = 0;
    before = topUI().gold_value();
    if (play == Play::NormalAuto || play == Play::FastAuto || play == Play::GodSpeed) {
      bar().ClickAuto();
      bar().autoUI->ClickTempo(play == Play::GodSpeed ? 2 : play == Play::FastAuto ? 1 : 0);
      bar().autoUI->ClickStart();
    } else if (play == Play::HoldSpin) {
      bar().buttons->spinButton().press(true);
    } else {
      bar().ClickSpin();
    }
    FreeChoice* const choice = scene().node().getInDescendants<FreeChoice>();
    await([=, this] {
      if (choice) choice->choose(option);
      if (play == Play::AlwaysStop) bar().ClickStop();
      if (bar().state() == BarState::GAME_END) bar().ClickTake();
      if (!press.empty() && shown(press)) tap(press.c_str());
      hurryJackpot();
      expectDrawnSymbols();
      return !heard.empty() && bar().state() == BarState::IDLE;
    });
    if (play == Play::HoldSpin) bar().buttons->spinButton().press(false);
    pass(1.5);  // nothing may follow
  }

  void stake(const std::string& keys) {
    for (const std::string& name : splitWords(keys)) {
      for (const bool isDown : {true, false}) scene().node().findDescendant(name)->get<Button>()->press(isDown);
    }
  }

  void expectStops() {
    const JSON::Value& result = scene().data().spinCallBack_json["spinResult"];
    std::vector<int> stops;
    for (int place = 1; place < result["plate"]["reels"].count(); ++place) {
      if (const int stop = result["plate"]["reels"][place].i(); stop >= 0) stops.push_back(stop);
    }
    std::ranges::sort(stops);
    EXPECT_EQ(scene().plate().symbols(), stops);
    EXPECT_EQ(baseWin, result["totalWin"][0].d());
  }

  void expectPlates(const JSON::Value& listed, int rests, bool grows) {
    const JSON::Value& result = scene().data().spinCallBack_json["spinResult"];
    std::vector<std::vector<int>> sent;
    for (const auto& plate : listed) sent.push_back(symbolsOf(plate.value));
    if (sent.empty()) {
      sent.push_back(symbolsOf(result["plate"]["reels"]));
      for (const auto& free : result["free"]["results"]) sent.push_back(symbolsOf(free.value["plate"]["reels"]));
    }
    EXPECT_EQ(plates, sent);
    const bool changes = grows || result["plate"]["aft"].exist();
    EXPECT_EQ(scene().plate().symbols(), changes ? symbolsOf(result["plate"]["reels"]) : sent.at(rests));
  }

  void watchChains() {
    Plate& plate = scene().plate();
    plate.atRest = [this, tell = plate.atRest] {
      rested.push_back(scene().plate().symbols());
      tell();
    };
  }

  void expectRuns() {
    const JSON::Value& result = scene().data().spinCallBack_json["spinResult"];
    const auto cellsOf = [](const JSON::Value& run) {
      return practice::numbersOf((run.isArray() ? run[0] : run["reels"]).json());
    };
    std::vector<std::vector<int>> sent;
    for (const auto& run : result["runs"]) sent.push_back(cellsOf(run.value));
    const std::vector<int> last = result.has("plate") ? cellsOf(result["plate"]) : sent.back();
    for (const auto& run : result["bonus"]["runs"]) sent.push_back(cellsOf(run.value));
    EXPECT_EQ(std::exchange(rested, {}), sent);
    EXPECT_EQ(scene().plate().symbols(), last);
  }

  const Play play = std::get<Play>(GetParam());
  const std::string press = fileOf(std::get<0>(GetParam()))["press"].str();
  std::vector<std::string> heard;
  std::vector<std::vector<int>> plates, rested;
  double baseWin = 0, before = 0;  // the second is the credit before the spin
};

TEST_P(RoundTest, EachSampleEndsWithItsReportsItsPlatesAndTheLedgersCredit) {
  const JSON file = fileOf(std::get<0>(GetParam()));
  ASSERT_FALSE(file["rounds"].empty());
  warnings.clear();
  sitDown(file["gameID"].str());
  if (play == Play::WithoutClips) dropClips();
  if (file.has("chains")) watchChains();
  scene().round().reports.add([this](const RoundReport& report) { hear(report); });

  for (const auto& [sample, reports] : file["rounds"]) {
    SCOPED_TRACE(sample);
    bar().SetBet(file["betLevels"][sample].i());
    stake(file["stakes"][sample].str());
    next(sample);
    ASSERT_NO_FATAL_FAILURE(playRound(file["choices"][sample].i()));
    std::vector<std::string> expected = reportsOf(reports.json());
    const bool staysFast = play == Play::GodSpeed && !scene().data().haveJpPrize;  // a jackpot ends auto-spin
    if (staysFast) std::erase(expected, file["notAtGodSpeed"].str());
    EXPECT_EQ(heard, expected);
    if (file.has("stakes")) expectStops();
    else if (file.has("chains")) expectRuns();
    else expectPlates(file["plates"][sample], file["rests"][sample].i(), file.has("grows"));
    expectLedgerShown();
  }
  if (play != Play::WithoutClips) {
    EXPECT_THAT(warnings, testing::IsEmpty());
  }
}

INSTANTIATE_TEST_SUITE_P(Games, RoundTest, testing::ValuesIn(plays()), [](const auto& one) {
  return std::get<0>(one.param) + playNames[static_cast<int>(std::get<1>(one.param))];
});

}  // namespace
