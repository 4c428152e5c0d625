// Whole rounds between the bar and a game: who reports and who is called, in which order.
#include "models/social/marquee.h"
#include "tests/slot/bar/bar_test.h"

namespace {

// The order of the values counts. Held is looked at first; of the others, start() plays those up
// to CutTake by a press of the spin button and gives startAuto() the distance from AutoNormal, so
// AutoFast becomes 1 and AutoGodSpeed 2. The test also expects whatever stands after CutTake to go
// on to another spin, so a new value must fit both comparisons.
enum class Play { ByHand, CutTake, AutoNormal, AutoFast, AutoGodSpeed, Held };

struct Round {
  const char* name;
  Play play;
  Steps steps;
  std::string trace;  // up to the first IDLE
  bool showsJackpots = false;
};

// The pieces are joined as they are, so each but `taken` ends with the one space that note() puts
// between entries. In a skipped roll or count the OnStop entry precedes AFTER_, because skip()
// notes the request and then plays the next AFTER_ step at once.
const std::string rolled = "START_ROLL CAN_SKIP_ROLL AFTER_ROLL ";
const std::string rollSkipped = "START_ROLL CAN_SKIP_ROLL OnStop(SKIP) AFTER_ROLL ";
// No press asks for this NORMAL stop. The bar sends it by itself, and it moves the script on to
// AFTER_ANI.
const std::string counted = "START_ANI CAN_SKIP_ANI OnStop(NORMAL) AFTER_ANI ";
const std::string countSkipped = "START_ANI CAN_SKIP_ANI OnStop(SKIP) AFTER_ANI ";
const std::string taken = "OnTake CAN_SKIP_TAKE SetStateFinish FINISH OnFinish IDLE";

// The amounts are chosen around 8 times a bet of 10: at god-speed a win of 70 has its count
// skipped, while one of 80 is counted in full.
std::vector<Round> rounds() {
  using enum BarState;
  const Steps freeSpin = roll(30, SlotType::FEATURE, true) + winShow();
  // A change stays in the script's report until the next spin clears it, so the reports after
  // GAME_END carry the jackpot too.
  const auto winJackpot = [](RoundReport& report) {
    report.haveJP = true;
    report.finalJPwin = 70;
    report.finalJPwinSTR = "70";
  };
  const Steps jackpot{{0, GAME_END, winJackpot}};
  // This step comes before the START_ROLL of win(30), so the trace begins with that state twice.
  // The flag holds for the rest of the spin: neither roll nor count is skipped, although a win of
  // 30 is small enough for god-speed to skip both.
  const Steps unskippable{{0, START_ROLL, [](RoundReport& report) { report.dontSkipMe = true; }}};
  // A step with a call makes no report, so its NONE state never reaches the trace; what follows
  // there is the bar's own reaction.
  const Steps finish{{.wait = 0, .call = &ScriptedGame::finishWithoutWin}};
  const Steps draw{{.wait = 0, .call = &ScriptedGame::draw}};
  return {
      {"loss", Play::ByHand, loss(), rolled + "IDLE"},
      {"win taken by hand", Play::ByHand, win(30), rolled + counted + "GAME_END take " + taken},
      {"take cut short", Play::CutTake, win(30),
       rolled + counted + "GAME_END take OnTake CAN_SKIP_TAKE cut SetStateFinish FINISH OnFinish IDLE"},
      {"a show without a win", Play::ByHand, roll(0) + winShow() + Steps{{0, IDLE}}, rolled + counted + "IDLE"},
      {"auto, normal", Play::AutoNormal, win(30), rolled + counted + "GAME_END " + taken},
      {"auto, fast", Play::AutoFast, win(70), rolled + countSkipped + "GAME_END " + taken},
      {"auto, god-speed", Play::AutoGodSpeed, win(70), rollSkipped + countSkipped + "GAME_END " + taken},
      {"god-speed, 8 times the bet", Play::AutoGodSpeed, win(80), rollSkipped + counted + "GAME_END " + taken},
      {"god-speed, forbidden to skip", Play::AutoGodSpeed, unskippable + win(30),
       "START_ROLL " + rolled + counted + "GAME_END " + taken},
      {"hold-spin", Play::Held, win(30), rollSkipped + countSkipped + "GAME_END " + taken},
      {"feature spins", Play::AutoGodSpeed,
       roll(0, SlotType::NORMAL, true) + freeSpin + Steps{{0, GAME_END}} + freeSpin + gameEnd(30),
       rollSkipped + rolled + counted + "GAME_END " + rolled + counted +
       "GAME_END OnTake CAN_SKIP_TAKE SetStateFinish FINISH OnInfo(4) OnFinish IDLE"},
      {"free games without a win", Play::ByHand,
       roll(0, SlotType::NORMAL, true) + roll(0, SlotType::FEATURE, true) + finish,
       rolled + rolled + "OnInfo(4) OnFinish IDLE"},
      {"a second spin", Play::ByHand, roll(0) + draw + win(30),
       rolled + "drawn " + rolled + counted + "GAME_END take " + taken},
      {"jackpot", Play::ByHand, roll(0) + jackpot, rolled + "GAME_END OnJpInit exit take " + taken, true},
      {"jackpot that is not shown", Play::ByHand, roll(0) + jackpot, rolled + "GAME_END take " + taken},
  };
}

struct BarCycle : BarTest {
  void start(Play play) {
    if (play == Play::Held) pressSpin();
    else if (play <= Play::CutTake) bar->ClickSpin();
    else startAuto(static_cast<int>(play) - static_cast<int>(Play::AutoNormal));
  }

  // What a player does who looks at the large button.
  void react(Play play) {
    // The wait asks again and again, so a call must do nothing until the button can be used. A
    // CutTake round presses twice, at GAME_END to begin the take and at CAN_SKIP_TAKE to cut it.
    if (!shown("take_btn")) return;
    const bool cuts = play == Play::CutTake && bar->state() == BarState::CAN_SKIP_TAKE;
    if (!cuts && bar->state() != BarState::GAME_END) return;
    // The note precedes the press because the bar may call OnTake inside ClickTake, and the trace
    // expects "take OnTake".
    game->note(cuts ? "cut" : "take");
    bar->ClickTake();
  }

  void showJackpots() {
    bar->game.OnJpInit = [this](const JpWin&, const BarGame::Next& exit) {
      game->note("OnJpInit");
      bar->clickSpace();  // there is nothing to take yet
      // `exit` is copied into the delayed call, since the reference need not outlive OnJpInit. The
      // half second leaves room for the press of space to show an effect, which would put a "take"
      // before "exit".
      game->after(0.5, [this, exit] {
        game->note("exit");
        exit();
        EXPECT_EQ(label("totalwin_lab"), "70");
      });
    };
  }
};

TEST_F(BarCycle, PlaysEachKindOfRoundInItsOrder) {
  for (const Round& round : rounds()) {
    SCOPED_TRACE(round.name);
    install();
    game->steps = round.steps;
    if (round.showsJackpots) showJackpots();
    // Only rounds whose expected trace takes a win order a paying outcome from the server.
    if (round.trace.find("OnTake") != std::string::npos) orderOutcome(R"({"spinResult": {"totalWin": [0, 3]}})");
    start(round.play);
    const auto isOver = [&] {
      react(round.play);
      return game->trace.ends_with("IDLE");
    };
    // The wait ends at the first IDLE. In auto-spin and hold-spin the bar is then already in
    // START_SPIN, but the next OnSpin is not yet noted, so the trace still holds one round.
    await(isOver);
    EXPECT_EQ(game->trace, "OnSpin " + round.trace);
    EXPECT_EQ(label("totalwin_lab"), "0");

    // Auto-spin and hold-spin have begun the next spin; else nothing of this one may follow.
    const bool goesOn = round.play > Play::CutTake;
    EXPECT_EQ(bar->state(), goesOn ? BarState::START_SPIN : BarState::IDLE);
    // The spin that has already begun becomes a loss, so it ends without a take. The release or
    // stop ends the series there: two spins in all, while by hand the stop finds the bar idle and
    // the count stays at one.
    game->steps = loss();
    if (round.play == Play::Held) releaseSpin();
    else bar->ClickStop();
    awaitState(BarState::IDLE);
    pass(2);
    EXPECT_EQ(game->spins, goesOn ? 2 : 1);
    EXPECT_TRUE(game->trace.ends_with("IDLE")) << game->trace;
    expectLedgerShown();
  }
  constexpr int firstSpinStep = 3;
  EXPECT_EQ(user().checkArchiveData("rookie")[firstSpinStep].i(), 1);
}

// Index 0 of the count rule means ten spins, as the "1, 10" in the message shows. The win on the
// last spin checks that it is still taken without a press before auto-spin ends.
TEST_F(BarCycle, EndsAutoSpinAfterTheTenthOfTenSpins) {
  game->steps = loss();
  bar->autoSpin().set(SlotButtonAuto::CountStopIDX, 0);
  startAuto(2);
  EXPECT_EQ(label("msg_lab"), bar->msg_json.format("msg_lab_003", 1, 10));
  awaitSpins(9);
  // These two waits step through the ninth spin and into the tenth, so the win set afterwards
  // falls on the last one.
  awaitState(BarState::START_ROLL);
  awaitState(BarState::START_SPIN);
  game->steps = win(30);
  EXPECT_EQ(label("msg_lab"), bar->msg_json.format("msg_lab_003", 10, 10));
  awaitState(BarState::IDLE);
  EXPECT_EQ(requests(), 10);
  EXPECT_TRUE(shown("spin_btn"));
}

TEST_F(BarCycle, CutsACelebrationShortWhenAutoSpinWasToldTo) {
  // At a bet of 10 this is 14 times the bet, a celebrated win. The tempo is the normal one, so the
  // cut can only come from the rule that is switched on next.
  game->steps = win(140);
  bar->autoSpin().set(SlotButtonAuto::SkipBigWinBool, 1);
  startAuto(0);
  awaitState(BarState::CAN_SKIP_TAKE);
  EXPECT_THAT(game->trace, testing::HasSubstr("CAN_SKIP_ANI OnStop(PLAYER) AFTER_ANI"));
}

TEST_F(BarCycle, FinishesARoundWhileItIsHidden) {
  game->steps = win(30);
  startAuto(0);
  awaitState(BarState::CAN_SKIP_ANI);
  bar->slotBtnUI_obj->hide();
  // Reaching a second spin is the whole check: a count or take that stood still while hidden would
  // never get there.
  awaitSpins(2);
}

TEST_F(BarCycle, FetchesTheNewsOfOthersOnlyAfterTheReelsHaveStopped) {
  using enum BarState;
  // The three seconds between CAN_SKIP_ROLL and AFTER_ROLL leave time for a fetch that comes too
  // early to be counted.
  game->steps = {{0, START_ROLL}, {0.3, CAN_SKIP_ROLL}, {3, AFTER_ROLL}, {1, IDLE}};
  bar->ClickSpin();
  awaitState(BarState::CAN_SKIP_ROLL);
  practice.order(R"({"do": "announce", "record": {"content": "Hello"}})");
  awaitState(BarState::AFTER_ROLL);
  EXPECT_EQ(seen(Protocol::Request::getMarquee), 0);
  await([this] { return shown("emergency_lab"); }, 2);
  EXPECT_EQ(shown("emergency_lab")->get<Label>()->text(), "Hello");

  bar->ClickSpin();
  // The script lasts 0.3 + 3 + 1 = 4.3 seconds, so six cover the whole second spin. With nothing
  // new announced the count of fetches stays at one.
  pass(6);
  EXPECT_EQ(seen(Protocol::Request::getMarquee), 1);
}

TEST_F(BarCycle, TellsOfABigWinAndOfWhatTheServerSent) {
  std::vector<std::string> told;
  marquee().marqueeJSON =
      JSON::Parse(R"({"marquee": {"superWin": "-", "superWinS1": "super {score}", "news": "news"}})");
  marquee().onReceivePushMarquee.add([&](int, const Marquee::MARQUEE_DATA& data) { told.push_back(data.content); });
  game->steps = win(3000);
  orderOutcome(R"({"spinResult": {"totalWin": [0, 300]}, "marqueeList": [{"key": "news"}]})");
  bar->ClickSpin();
  awaitState(BarState::CAN_SKIP_ANI);
  bar->ClickStop();
  EXPECT_EQ(label("totalwin_lab"), "3,000");
  awaitState(BarState::GAME_END);
  // Until the take, the gold on show lags behind the user's by exactly the win. The stop above
  // completed only the count in the win label.
  EXPECT_EQ(topUI().gold_value(), user().mac_gold - 3000);
  bar->ClickTake();
  awaitState(BarState::IDLE);
  EXPECT_THAT(told, testing::ElementsAre("super 3,000", "news"));
  EXPECT_TRUE(global().navigation.over300);
}

TEST_F(BarCycle, OffersADoubleUpOnlyBelowTheLimitAndToAGameThatHasOne) {
  // The limit itself is already too much: 30 is offered and 31 is not.
  slot().gambleMaxBet = 31;
  const struct {
    double win;
    bool hasGamble, offered;
  } cases[] = {{30, true, true}, {31, true, false}, {30, false, false}};
  for (const auto& [amount, hasGamble, offered] : cases) {
    install();
    // The callback is set after install(), on the game just installed; without it the button stays
    // away even for 30.
    if (hasGamble) bar->game.OnGamble = [] {};
    game->steps = roll(amount) + gameEnd(amount);
    bar->ClickSpin();
    awaitState(BarState::GAME_END);
    EXPECT_EQ(shown("gamble_btn") != nullptr, offered) << amount;
    EXPECT_EQ(label("msg_lab"), bar->msg_json.message(offered ? "msg_lab_002" : "msg_lab_004"));
  }
}

}  // namespace
