// In every slot game: the other players, a win from a machine's past, and the player's own best spin. The room shows
// the server's money tenfold.
#include "engine/layouts/data.h"
#include "engine/widgets/button.h"
#include "models/slots/slot.h"
#include "practice/slots/pasts.h"
#include "slot/bar/bar_bet.h"
#include "slot/bar/bar_win.h"
#include "slot/kit/free/free_choice.h"
#include "tests/slot/rounds/rounds_files.h"
#include "tests/support/machine_test.h"

namespace {

// Runs once for each game that has a file of rounds; samples, stakes and choices come from there,
// so the test itself knows no rules of a game.
class ReplayTest : public MachineTest, public testing::WithParamInterface<std::string> {
protected:
  static constexpr double ratio = 10;

  // The ratio takes effect through updateServerData, and that has to happen before a game is
  // opened.
  ReplayTest() {
    global().QOR->sysConfig_json["roomInfo"].json().Set("ratio", std::vector(4, ratio));
    slot().updateServerData([] {});
    pass(1);
  }

  // In the server's money. A game with stakes of its own shows units.
  double shownWin() const {
    std::string digits = bar().win->shownText();
    std::erase(digits, ',');
    return std::stod(digits) * bar().bet->unitValue() / ratio;
  }

  void press(const char* name) { pass(0.5), tap(name), pass(0.5); }

  // Gives the win that it ends with.
  double watchReplay() {
    // The button for another look is there during the replay but disabled until it ends. Stopping
    // at every step shortens the wait, which may still take up to 600 seconds of a long round.
    await([this] { return shown("replay_btn"); });
    const Button& again = *shown("replay_btn")->get<Button>();
    await([&] { return bar().ClickStop(), again.state() != Button::Disabled; }, 600);
    return shownWin();
  }

  // The sample with the most to show, but without a jackpot, which hides the bar's win in a replay.
  std::string longestSample() const {
    std::string longest;
    std::size_t most = 0;
    for (const auto& [sample, reports] : file["rounds"]) {
      const std::string told = reports.json().ToString();
      const bool isJackpot = sample.find("Pot") != sample.npos || sample.starts_with("jackpot");
      // A round that never reports GAME_END is left out too, because play waits for that state.
      if (!isJackpot && told.find("GAME_END") != told.npos && told.size() > most) longest = sample, most = told.size();
    }
    return longest;
  }

  // Gives the win that it ends with.
  double play(const std::string& sample) {
    if (!file.has("stakes")) bar().SetBet(1);
    // The stakes are names of buttons, each pressed down and released. Games without stakes of
    // their own get the same bet instead.
    for (const std::string& key : splitWords(file["stakes"][sample].str())) {
      for (const bool isDown : {true, false}) scene().node().findDescendant(key)->get<Button>()->press(isDown);
    }
    spin(sample);
    // Null in a game without a free choice.
    FreeChoice* const choice = scene().node().getInDescendants<FreeChoice>();
    await([=, this] {
      if (choice) choice->choose(file["choices"][sample].i());
      if (const std::string& goOn = file["press"].str(); !goOn.empty() && shown(goOn)) tap(goOn.c_str());
      bar().ClickStop();
      return bar().state() == BarState::GAME_END;
    });
    // Has to be read before the win is taken, while the bar still shows it.
    const double win = shownWin();
    takeWin();
    return win;
  }

  // Stays above gameID, which is read from it when the members are initialised in this order.
  const JSON file = fileOf(GetParam());
  const std::string gameID = file["gameID"].str();
};

TEST_P(ReplayTest, APastWinAndABestSpinEndWithWhatTheyPaid) {
  // What was logged during the setup does not count; from here on there may be no warning up to
  // the end.
  warnings.clear();
  practice.order(JSON{{"do", "neighbours"}, {"gameID", gameID}, {"roomNO", 0}, {"macStatus", "01"}});
  SceneLoader::Load(gameID, JSON{{"gameID", gameID}});
  awaitScene(gameID.c_str());
  pass(1);
  // The nodes count from 1, so this is machine 1, the one that the status "01" marks as played.
  press("mac_2");
  ASSERT_TRUE(shown("player_obj"));
  press("replay_0");
  JSON past = nullptr;
  practice.with([&](practice::World& world) {
    const practice::MachineSeat seat({{"gameID", gameID}, {"roomNO", 0}, {"macNO", 1}});
    past = world.domain<practice::Pasts>().replay(seat, "past-1");
  });
  EXPECT_FALSE(past["spinResult"].has("nextMode"));
  const double extraWin = past["spinResult"]["extraWin"].d();  // is shown as the server tells it
  // The extra win is not scaled by the room, so dividing by the ratio makes it too small. With a
  // win of 500, of which 100 extra, the bar shows 400 * 10 + 100 = 4100 and shownWin gives 410 =
  // 500 - 100 + 100 / 10.
  EXPECT_DOUBLE_EQ(watchReplay(), past["win"].d() - extraWin + extraWin / ratio);
  EXPECT_EQ(topUI().gold_value(), user().player_gold);  // nobody sits there

  press("entry_btn");
  await([] { return global().navigation.state == NOWSTATE::MAC_IDLE; });
  // With a lowest multiple of 0 every win is good enough for the list, whatever the sample pays.
  user().egoData.minMultiple = 0;
  user().setEgoConfig(owner, [](int) {});
  const double win = play(longestSample());
  global().navigation.HomeEvent();
  press("exitMac_btn");
  awaitScene(SceneConfig::LOBBY);

  user().getEgoList(owner, {});
  pass(1);
  ASSERT_THAT(user().egoData.list, testing::SizeIs(1));
  const EgoDataItem best = user().egoData.list.front();
  EXPECT_EQ(best.winScore, win);
  // The record is fetched first and then handed to the game as it opens, which plays it at once.
  user().getEgoReplay(owner, best.spinID, [&](int, const JSON& record) {
    common().GoTargetGame(owner, best.gameID, best.roomNO, record, {});
  });
  EXPECT_EQ(watchReplay(), win);
  press("replayBack_btn");
  EXPECT_EQ(global().navigation.state, NOWSTATE::MACLOBBY);
  EXPECT_EQ(topUI().gold_value(), practice.order(R"({"do": "ledger"})")["data"]["wallet"]["gold"].d());
  EXPECT_THAT(warnings, testing::IsEmpty());
}

// The parameter becomes part of the test's name, so it may hold only letters, digits and
// underscores and must not occur twice.
INSTANTIATE_TEST_SUITE_P(Games, ReplayTest, testing::ValuesIn(games()), [](const auto& game) { return game.param; });

}  // namespace
