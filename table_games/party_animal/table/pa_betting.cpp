/*
 * Runs the player's side of the betting: clicks change the session's slip, and step sends it at
 * intervals while needUpdateBet_ holds. isOpen_ says whether betting is open and isAuto_ whether
 * the last bet is laid for the player; needUpdateBet_ is separate from both and can outlast the
 * closing. install must come first, since the session is reached through the scene. What is seen
 * is drawn from the slip and these flags by showBets and showControls.
 */
#include "table_games/party_animal/table/pa_betting.h"

#include "engine/engine.h"
#include "engine/text/label.h"
#include "engine/time/clock.h"
#include "shell/windows/window_manager.h"
#include "store/offers/bankrupt_offer.h"
#include "table_games/kit/button_bar.h"
#include "table_games/kit/chip_bar.h"
#include "table_games/kit/state_labels.h"
#include "table_games/kit/table_texts.h"
#include "table_games/party_animal/pa_texts.h"
#include "table_games/party_animal/scene/pa_scene.h"
#include "table_games/party_animal/ui/pa_pay_table.h"
#include "table_games/party_animal/ui/pa_seats.h"

using Refusal = BetSlip::Refusal;

namespace {

void prompt(const std::string& text) { WindowManager::Prompt(text, false); }

}  // namespace

void paBetting::describe(ClassTable<paBetting>& table) {
  table.field("payTableUI", &paBetting::payTableUI_)
      .field("playerUI", &paBetting::playerUI_)
      .field("betCoinUI", &paBetting::betCoinUI_)
      .field("bottomBtnUI", &paBetting::bottomBtnUI_)
      .field("stateUI", &paBetting::stateUI_)
      .field("totalBet_lab", &paBetting::totalBet_lab_)
      .field("betSound", &paBetting::betSound_);
}

PartyAnimal& paBetting::session() const { return scene_->session(); }

void paBetting::install(partyAnimalSceneManager& scene) {
  scene_ = &scene;
  payTableUI_->clickPayAreaEvent = [this](int area) { clickPayAreaEvent(area); };
  betCoinUI_->onClickBetCoin = [this](int index) { session().slip.chooseChip(index); };
  bottomBtnUI_->on("cancel_btn", [this] { onCleanTable(); });
  bottomBtnUI_->on("lastBet_btn", [this] { onLastBet(); });
  bottomBtnUI_->on("auto_btn", [this] { onOpenAuto(); });
  bottomBtnUI_->on("disAuto_btn", [this] { setAuto(false); });
  session().onBetCallback = [this](int code, const JSON& reply) {
    if (code == 0 && reply["betted"].exist()) session().loadBets(reply["betted"]);
    if (needUpdateBet_ || isOpen_) showBets();
    else if (code != 0) showStakes();  // the money waits for the end of the show
  };
  session().onBetRefused = [this](BetSlip::Verdict verdict) {
    // It is tried again each second: the gold may be out with the safe.
    if (verdict.refusal == Refusal::BelowTotal || verdict.refusal == Refusal::NoGold) return;
    // A slip refused for another reason is emptied, or step would offer the same stakes again.
    WindowManager::Alert(paTexts().message("bet_306"));
    session().slip.clear();
    showBets();
  };
}

// ---- the round

void paBetting::initTable() {
  const BetSlip& slip = session().slip;
  if (!betCoinUI_->Init(slip.limits().chips, slip.chosenChip())) session().onShowErrorMsg("");
  needUpdateBet_ = false;
  close();
  showBets();
}

void paBetting::newRound() {
  session().slip.newRound();
  needUpdateBet_ = false;
  close();
  showBets();
}

void paBetting::open() {
  // A second call in the same betting must not restart the timer or lay the automatic bet again.
  if (std::exchange(isOpen_, true)) return;
  needUpdateBet_ = true;
  sending_.reset();
  // With an empty slip the last bet is laid and sent at once; if it is refused, automatic play
  // ends.
  if (isAuto_) onOpenAuto();
  showControls();
}

void paBetting::TimeUpBetting() {
  // needUpdateBet_ is left on, so step goes on sending after the close until, for instance,
  // newRound or dropUnsent turns it off.
  send();
  close();
}

void paBetting::close() {
  isOpen_ = false;
  showControls();
}

void paBetting::dropUnsent() {
  needUpdateBet_ = false;
  session().slip.clear();
  close();
  showBets();
}

void paBetting::leave() {
  needUpdateBet_ = isAuto_ = false;
  close();
}

void paBetting::step() {
  if (needUpdateBet_ && sending_.advance(engine().clock().frameTime()) > 0) send();
}

void paBetting::send() { session().betTable(isAuto_); }

// ---- what the player does

void paBetting::clickPayAreaEvent(int area) {
  if (isOpen_ && !isAuto_) take(session().slip.add(area, session().player.gold), true);
}

void paBetting::onCleanTable() {
  if (!isOpen_) return;
  // Keeps step from sending until a new stake is taken. The showBets below shows the unsent chips
  // gone; the one in the hook follows when the server has dropped the accepted ones.
  needUpdateBet_ = false;
  session().cancelBetted([this] { showBets(); });
  showBets();
}

void paBetting::onLastBet() {
  // With stakes down and a last bet known the button does nothing, so the bet is not laid on top
  // of them. Without a last bet it goes on, so that take can tell a refusal.
  if (isOpen_ && (session().slip.lastTotal() == 0 || session().slip.total() == 0) && repeatLastBet()) send();
}

bool paBetting::repeatLastBet() { return take(session().slip.repeat(session().player.gold), false); }

bool paBetting::take(BetSlip::Verdict verdict, bool ofChip) {
  if (!verdict) {
    tell(verdict, ofChip);
    return false;
  }
  scene_->playSE(betSound_);
  needUpdateBet_ = true;
  showBets();
  return true;
}

void paBetting::onOpenAuto() {
  const BetSlip& slip = session().slip;
  // Stakes already down are enough for automatic play, and so is a known last bet while betting is
  // closed, as open lays it later. Otherwise the last bet must be taken now, or automatic play
  // stays off.
  if (slip.total() > 0 || (!isOpen_ && slip.lastTotal() > 0)) return setAuto(true);
  setAuto(repeatLastBet());
  if (isAuto_) send();
}

void paBetting::setAuto(bool on) {
  isAuto_ = on;
  showControls();
  // While betting is closed the money shown is left alone, since showBets would change it during
  // the show.
  if (isOpen_) showBets();
}

void paBetting::tell(BetSlip::Verdict verdict, bool ofChip) {
  const BetSlip& slip = session().slip;
  const auto money = [](Amount amount) { return tableMoney(static_cast<double>(amount)); };
  switch (verdict.refusal) {
    case Refusal::NoGold: return moneyNoEnough();
    case Refusal::Excluded: return WindowManager::Prompt(paTexts().message("bet_310"), true);
    case Refusal::AboveTotal: return prompt(paTexts().format("bet_309", money(slip.limits().maxTotal)));
    case Refusal::AboveArea:
      // A chip is told the maximum of its area. A repeated bet falls through to the general
      // message, which a chip never gets.
      if (ofChip) return prompt(paTexts().format("bet_308", money(slip.range(verdict.area).max)));
      [[fallthrough]];
    default:
      if (!ofChip) prompt(paTexts().message("bet_305"));
  }
}

void paBetting::moneyNoEnough() {
  if (!openBankrupt()) prompt(paTexts().message("bet_307"));
}

// ---- what is seen

void paBetting::showStakes() {
  const BetSlip& slip = session().slip;
  payTableUI_->showOwn(slip);
  totalBet_lab_->setText(tableMoney(static_cast<double>(slip.total())));
}

void paBetting::showBets() {
  const BetSlip& slip = session().slip;
  showStakes();
  scene_->setPlayerState(slip.total() > 0 || isAuto_ ? TableScene::Playing : TableScene::AtTable);
  // Gold of 1000 with 200 placed and 100 on its way shows as 700, before the server has answered.
  scene_->setTopValue(session().freeGold(), session().player.chip, session().player.gem);
  playerUI_->OnChangeAsset(session().freeGold());
  showControls();
}

void paBetting::showControls() {
  // Chips, areas and seats open and close together. Automatic play closes them even while betting
  // is open, and the label then says Placed.
  const bool takesChips = isOpen_ && !isAuto_, hasBet = session().slip.total() > 0;
  using enum ButtonBar::State;
  bottomBtnUI_->setAuto(isAuto_);
  bottomBtnUI_->setState(!takesChips ? CLOSE : hasBet ? IDLE_HAVEBET : IDLE);
  if (takesChips) betCoinUI_->openBetCoin();
  else betCoinUI_->closeBetCoin();
  payTableUI_->resetArea(takesChips);
  playerUI_->setChangeable(takesChips);
  stateUI_->setBetState(!isOpen_  ? StateLabels::Bet::Blank
                        : isAuto_ ? StateLabels::Bet::Placed
                                  : StateLabels::Bet::Open);
}
