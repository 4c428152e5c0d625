/*
 * Ties the stakes, lamps, sounds and double-up to the hooks of bar and round. beforeBar() reads
 * the settings into board, on which later hooks draw, and afterLobby() fills the hooks and writes
 * the odds. In a round, refusesSpin() answers whether a spin may go out, MyBet() supplies its
 * stakes, and hear() follows the bar's state to tidy the board. Most hooks read the reply or the
 * bar when they are called, so they follow the current round.
 */
#include "slot_games/sml/scene.h"

#include "engine/base/log.h"
#include "engine/text/label.h"
#include "models/player/user.h"
#include "slot/bar/bar_bet.h"
#include "slot/bar/slot_button_auto.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/round/slot_round.h"
#include "slot_games/sml/bowl.h"
#include "slot_games/sml/gamble.h"
#include "slot_games/sml/train.h"

#include <algorithm>
#include <set>

void SML_SSManager::describe(ClassTable<SML_SSManager>& table) {
  using Self = SML_SSManager;
  table.base<SlotScene>()
      .field("bet", &Self::bet)
      .field("lightManager", &Self::lightManager)
      .field("dynamicFrame", &Self::dynamicFrame)
      .field("train", &Self::train)
      .field("bowl", &Self::bowl)
      .field("audioController", &Self::audioController)
      .field("gamble", &Self::doubleUp)
      .field("canClick", &Self::canClick_)
      .field("ratioLabel", &Self::ratioLabel_)
      .field("lowOdds", &Self::lowOdds_)
      .field("highOdds", &Self::highOdds_)
      .field("pays", &Self::pays_)
      .operation("clickBlocker", &Self::clickBlocker);
}

double SML_SSManager::NowRatio() const { return bar().bet->unitValue(); }

// ---- installing

void SML_SSManager::beforeBar() {
  std::vector<std::string> mistakes;
  // Mistakes in the settings are logged and do not stop the set-up; it goes on with the board that
  // read() returns.
  board = BoardSettings::read(settings().own, mistakes);
  for (const std::string& mistake : mistakes) logWarning(game_id, "/game.json: ", mistake);
  setup.bar.specialSpin = [this] { return MyBet(); };
}

void SML_SSManager::afterLobby() {
  SlotScene::afterLobby();
  bindBar();
  showOdds();
  bet->isOpen = [this] { return stakesAreOpen(); };
  bet->staked = [this](int idx) { audioController->playOnce("betAudio_" + std::to_string(idx)); };
  round().haveFree = [this] { return reply().IsTreasureBowl(); };
  // bindBar() must have run by now, since it fills CustomInfoUpdate.
  round().isCountedWin = bar().game.CustomInfoUpdate;
  round().reports.add(*this, [this](const RoundReport& report) { hear(report.state); });
  OnExitMacDo = [this] { audioController->StopAll(); };
}

void SML_SSManager::bindBar() {
  constexpr int fast = 1;
  bar().autoSpin().tempoIDX = std::min(bar().autoSpin().tempoIDX, fast);
  BarGame& game = bar().game;
  game.haveDoubleGamble = true;
  game.refusesSpin = [this] { return refusesSpin(); };
  game.onReleaseAuto = [this] { lightManager->OnStopAuto(); };
  game.CustomAutoStopEvent = [this] { return reply().IsTrain(); };
  game.CustomInfoUpdate = [this] { return reply().IsTrain() || reply().IsTreasureBowl(); };
  game.CustomTakeTime = [this] { return spin().slotdata.totalWin == 1 ? board.fastWashTime : board.commonWashTime; };
  game.OnSetTip = [this] { ratioLabel_->setText(formatNumber(NowRatio(), "F0")); };
  // The earlier hook is captured as play before the new one replaces it. Calling game.OnJpInit
  // from inside would run this lambda again without end.
  game.OnJpInit = [this, play = game.OnJpInit](const JpWin& jpInitData, Next exit) {
    audioController->StopAll();
    play(jpInitData, std::move(exit));
  };
}

void SML_SSManager::showOdds() {
  constexpr int lowSymbol = 8, highSymbol = 11, levels = 3, paying = 17;
  // Symbols 1 and 8 both fall to stake 1, and 14 to 16 to stake 7. A set sorts the odds and drops
  // repeats, so 10, 20 and 10 are shown as ×10 and ×20.
  std::vector<std::set<int>> ofStake(SML_BetController::symbols);
  for (int level = 0; level < levels; ++level) {
    lowOdds_.at(level)->setText(std::to_string(reply().odds(lowSymbol, level)));
    highOdds_.at(level)->setText(std::to_string(reply().odds(highSymbol, level)));
    for (int symbol = 0; symbol < paying; ++symbol) {
      // indexOf() has a stake for each symbol from 0 to 16, so it may be dereferenced here; a
      // larger paying would reach symbols without one.
      ofStake[*SML_BetController::indexOf(symbol)].insert(reply().odds(symbol, level));
    }
  }
  for (std::size_t idx = 0; idx < ofStake.size(); ++idx) {
    std::string text;
    for (const int odds : ofStake[idx]) text += (text.empty() ? "×" : "  ×") + std::to_string(odds);
    pays_.at(idx)->setText(text);
  }
}

// ---- machines and replays

void SML_SSManager::startRound(const JSON& entry) {
  const JSON::Value& boundary = gameParameterJson["betBoundary"][user().room];
  // A room without its own entry falls back on the boundary in the settings. Init() also empties
  // the stakes.
  bet->Init(boundary.exist() ? boundary.i() : board.betBoundary, board.isReset);
  SlotScene::startRound(entry);
}

void SML_SSManager::onReplay(const JSON& record, ReplayDone done) {
  bet->SetReplayBets(record["bets"].json());
  bar().SetSpecialSpinTotalBet(bet->totalBetNum());
  SlotScene::onReplay(record, std::move(done));
}

// ---- a round

bool SML_SSManager::stakesAreOpen() const {
  const bool isByHand = bar().getNowPlayType() == PlayType::NORMAL && !bar().isReplay;
  return bar().state() == BarState::IDLE && isByHand && !bar().infoIsOpen;
}

bool SML_SSManager::refusesSpin() const {
  if (bar().isReplay) return false;
  // Refused without a message: a stake key still held adds another unit when let go, so the total
  // is not settled yet.
  if (bet->ReturnIsPress()) return true;
  const char* reason = bet->totalBetNum() == 0 ? "PleaseClickBets_msg" : NowRatio() < 1 ? "noUnitValue_msg" : nullptr;
  if (reason) BarPart::prompt(gameTexts().message(reason));
  return reason != nullptr;
}

JSON SML_SSManager::MyBet() {
  bar().SetSpecialSpinTotalBet(bet->totalBetNum());
  // The stakes go out in units, the total in money: 5 units at a ratio of 100 give 500.
  return {{"bets", bet->bets()}, {"totalBet", toWhole<std::int64_t>(bet->totalBetNum() * NowRatio())}};
}

void SML_SSManager::hear(BarState state) {
  if (state == BarState::START_ROLL && !bar().isReplay) {
    // Leaves the stakes as they are and marks them, so that the first new stake clears them if the
    // settings ask for it. A replay skips this branch but not the tidying at IDLE.
    bet->BetMustReset();
    doubleUp->SetDoubleGambleBtn(bar().doubleGambleState, spin().slotdata.totalWin);
  } else if (state == BarState::IDLE) {
    bowl->Init();
    bet->ReductionBets();
    audioController->StopEffect();
    lightManager->NoShine();
  }
}

// slotbtns is tested first, so the bar's state is not asked for while it is unset.
void SML_SSManager::step() { canClick_->setShown(slotbtns && bar().state() != BarState::IDLE); }

void SML_SSManager::clickBlocker() {
  lightManager->OnAutoWinPlaySkip();
  doubleUp->ClickFinalTake();
}

// ---- the double-up

void SML_SSManager::installGamble(const JSON& entry, Next over) {
  doubleUp->InstallGamble(*this, entry["scorecard"].text(), [this, over](double gold, double chip) {
    audioController->StopAll();
    // The outcome is stored before over() passes control on.
    keepGambled(gold, chip);
    over();
  });
}

void SML_SSManager::playGamble(double win) {
  audioController->StopAll();
  OnCloseEffect();
  lightManager->NoShine();
  doubleUp->InitGamble(win);
}
