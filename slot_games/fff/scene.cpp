/*
 * Hangs the game's reactions on the hooks of round, bar and jackpot game when `afterLobby` runs.
 * The reports of the round set `isIdle_`, which then helps to decide whether the bonus tip may
 * show and whether a win may end auto-spin. A change of bet goes to the effects first and then to
 * the tip.
 */
#include "slot_games/fff/scene.h"

#include "engine/base/owned.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/jackpots/jp_black.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot_games/fff/bonus_tip.h"
#include "slot_games/fff/check_win.h"
#include "slot_games/fff/poker_controller.h"
#include "slot_games/fff/remind_tip.h"

void FFF_SSManager::describe(ClassTable<FFF_SSManager>& table) {
  table.base<SlotScene>().field("bonusTip", &FFF_SSManager::bonusTip_).field("remindTip", &FFF_SSManager::remindTip_);
}

FFF_PokerController& FFF_SSManager::pokerAni() const { return dynamic_cast<FFF_PokerController&>(plate()); }

void FFF_SSManager::beforeBar() { setup.bar.haveAddBetBtn = true; }

void FFF_SSManager::afterLobby() {
  SlotScene::afterLobby();
  round().reports.add(*this, [this](const RoundReport& report) {
    isIdle_ = report.state == BarState::IDLE;
    if (!isIdle_) bonusTip_->CloseBonusTip();
  });
  dynamic_cast<FFF_Main_CheckWin&>(effects()).joinRound();
  bar().Under8Skip();
  // Only a win of a round under way may end auto-spin; between rounds `isIdle_` rules out the last
  // reply.
  bar().game.CustomAutoStopEvent = [this] { return !isIdle_ && reply().ReturnOverKindx9(); };
  bar().game.onBgmResume = [this] {
    // With a jackpot prize the music isn't resumed here; leaving the jackpot game starts it again.
    if (!reply().haveJpPrize) sounds().resumeMusic();
  };
  jackpotGame().OnExitJpToDo = owned(*this, [this] { sounds().playBaseMusic(); });
  bindTips();
}

void FFF_SSManager::bindTips() {
  BarGame& game = bar().game;
  bonusTip_->CanShowTip = [this] { return isIdle_ && !bar().isAuto() && !bar().isReplay; };
  game.OnSetTip = [this] { bonusTip_->InitBonusTip(game_id, bar().betLevel()); };
  game.OnSetBetDo = [this] {
    effects().betChanged(bar().betLevel());
    bonusTip_->CheckBonus(bar().betLevel());
  };
  game.OnStartAuto = [this] { remindTip_->StartAdd(); };
}

void FFF_SSManager::startRound(const JSON& entry) {
  // The stored day is checked before the round starts, so the tip is ready if auto-spin begins.
  remindTip_->InitRemindTip();
  SlotScene::startRound(entry);
}

void FFF_SSManager::onReplay(const JSON& record, ReplayDone done) {
  remindTip_->InitRemindTip();
  SlotScene::onReplay(record, std::move(done));
}
