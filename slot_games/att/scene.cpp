/*
 * Ties the ATT poker scene to the bar. Once the lobby is done it replaces several hooks of the
 * bar's game, so that jackpots and the taking of a win pass through the methods here. Changes in
 * the round's state arrive in hear(), which starts the effects of a deal and clears away a take
 * when the round finishes. The count on the bar and the one on the hold card both get their pace
 * from takeSpeed(), and the delayed part of a take is held in takeWait_ so that it can be
 * cancelled.
 */
#include "slot_games/att/scene.h"

#include "slot/bar/bar_bet.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/poker/poker_table.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/att/check_win.h"
#include "slot_games/att/gamble.h"
#include "slot_games/att/pay_board.h"
#include "slot_games/att/state_bar.h"

#include <algorithm>

void ATT_SSManager::describe(ClassTable<ATT_SSManager>& table) {
  using Self = ATT_SSManager;
  table.base<PokerScene>()
      .field("holdCard", &Self::holdCard)
      .field("stateBar", &Self::stateBar)
      .field("gambleController", &Self::gambleController)
      .field("skipTakeCol", &Self::skipTakeCol_)
      .field("takeBets", &Self::takeBets_)
      .field("longestTake", &Self::longestTake_)
      .field("normalAutoWait", &Self::normalAutoWait_)
      .field("fastStopWaitDeltaTime", &Self::fastStopWaitDeltaTime_)
      .operation("ClickBet", &Self::ClickBet);
}

// A cast to a reference throws std::bad_cast if the scene holds data of another class; there is no
// null to test for.
ATT_GameData& ATT_SSManager::reply() const { return dynamic_cast<ATT_GameData&>(data()); }
ATT_Main_CheckWin& ATT_SSManager::checkWin() const { return dynamic_cast<ATT_Main_CheckWin&>(effects()); }

// ---- installing, and sitting down

void ATT_SSManager::afterLobby() {
  holdCard->Install(reply());
  PokerScene::afterLobby();
  bindBar();
  round().reports.add(*this, [this](const RoundReport& report) { hear(report.state); });
}

void ATT_SSManager::bindBar() {
  BarGame& game = bar().game;
  game.takeDone_clip = nullptr;
  game.randStateInfo = [this](const JSON& entry) { GetBonus(entry); };
  game.CustomTakeTime = [this] { return spin().slotdata.totalWin / takeSpeed(spin().slotdata.totalWin); };
  game.CustomInfoUpdate = [this] {
    return cards().currentData.type == poker::FourOfAKind || cards().currentData.type == cards().fiveOfAKind();
  };
  // The old handler is copied into the lambda before the new one is assigned, so OnTake() can
  // still call it. A second call of bindBar() would wrap the wrapper.
  game.OnTake = [this, usualTake = game.OnTake] { OnTake(usualTake); };
  game.OnJpInit = [this, play = game.OnJpInit](const JpWin& jpInitData, const Next& exit) {
    // The effects are left before the jackpot plays. The state bar turns to Won once it has
    // played, before the bar goes on through exit().
    checkWin().leaveForOtherGame();
    play(jpInitData, [this, exit] {
      stateBar->SetState(ATT_StateBarController::Won);
      exit();
    });
  };
}

void ATT_SSManager::GetBonus(const JSON& entry) {
  ATT_GameData::Jackpots amounts = holdCard->mJPValue();
  ATT_GameData::readJackpots(entry["randStateInfo"], amounts);
  holdCard->SetMJP(amounts);
}

void ATT_SSManager::EnterMacEvent(int err, const JSON& data, Completion next) {
  PokerScene::EnterMacEvent(err, data, std::move(next));
  bar().SetBet(0, false);
}

void ATT_SSManager::ClickBet() {
  // The level changes only while the bar is idle. With 5 levels, level 4 leads back to 0; the
  // lower bound of 1 avoids a division by zero when there are none.
  if (bar().state() == BarState::IDLE) bar().SetBet((bar().betLevel() + 1) % std::max(bar().bet->levelCount(), 1));
}

// ---- a round

void ATT_SSManager::hear(BarState state) {
  if (state == BarState::START_ROLL && cards().currentData.isFirst) checkWin().onDeal();
  if (state != BarState::FINISH) return;
  // A take may still be waiting when the round finishes. If it weren't cancelled, its call would
  // come after the end.
  takeWait_.cancel();
  skipTakeCol_->hide();
}

double ATT_SSManager::takeSpeed(double win) const {
  constexpr double slowest = 0.01;
  // With a total bet of 5 and the default settings, a win of 120 counts at 60 a second and takes 2
  // seconds. A win of 1,200 would take 20 at that pace, so 1,200 / 8 = 150 applies and it takes 8.
  // The smallest speed keeps the division in CustomTakeTime from having a zero below it.
  return std::max({takeBets_ * bar().nowSpinTotalBet(), win / longestTake_, slowest});
}

void ATT_SSManager::OnTake(const Hook<void()>& usualTake) {
  checkWin().onTake();
  // Fast play ends here without the usual handler: the show stops, and the bar is told after a
  // fixed time that the take can be skipped. Both ways set autoWait_time, since the value of the
  // last take would otherwise remain.
  if (bar().FastSpeed() || bar().GodSpeed()) {
    show().stop();
    bar().game.autoWait_time = fastStopWaitDeltaTime_;
    takeWait_ = after(fastStopWaitDeltaTime_, [this] { bar().OnCanSkipTake(); });
    return;
  }
  bar().game.autoWait_time = normalAutoWait_;
  // The speed is fixed now and captured, so a change of bet or spin during the wait doesn't alter
  // the count on the hold card.
  const double speed = takeSpeed(spin().slotdata.totalWin);
  takeWait_ = after(bar().isAuto() ? normalAutoWait_ : 0, [this, speed] { holdCard->OnTake(speed); });
  skipTakeCol_->show();
  usualTake();
}

// ---- the gamble

void ATT_SSManager::installGamble(const JSON&, Next over) {
  gambleController->InitGamble(*this, [this, over](double gold, double chip) {
    sounds().stopMusic();
    // The result is kept before over() lets the round continue.
    keepGambled(gold, chip);
    over();
  });
}

void ATT_SSManager::playGamble(double win) {
  sounds().playMusic("gamble_music");
  OnCloseEffect();
  checkWin().leaveForOtherGame();
  table().CardsLiveAni();
  gambleController->OpenGamble(win);
}
