/*
 * Turns the player's clicks at a card table into changes of the bet slip, sends the bet and deals
 * with the answer. Clicks on fields and the repeat keys fill the slip, showPlaced brings bar and
 * table up to date, and confirm sends it through the session. The reply arrives later in
 * onBetOkEventCallback, which needs the hooks set by install. The round's state decides whether
 * betting is open; the slip judges amounts and says why it refuses.
 */
#include "table_games/cards/card_controls.h"

#include "shell/common/common_manager.h"
#include "shell/windows/window_manager.h"
#include "table_games/cards/auto_bet.h"
#include "table_games/cards/auto_bet_window.h"
#include "table_games/cards/card_bet_bar.h"
#include "table_games/cards/card_round.h"
#include "table_games/cards/card_scene.h"
#include "table_games/cards/card_texts.h"
#include "table_games/cards/road_window.h"
#include "table_games/kit/table_texts.h"
#include "table_games/kit/table_windows.h"

using Refusal = BetSlip::Refusal;

void CardControls::describe(ClassTable<CardControls>& table) {
  table.field("chipInClip", &CardControls::chipInClip_)
      .operation("onClickBetAgain", &CardControls::onClickBetAgain)
      .operation("onClickBetSwitchBankerAndPlayer", &CardControls::onClickBetSwitchBankerAndPlayer)
      .operation("onClickBetReleaseTieAndPairs", &CardControls::onClickBetReleaseTieAndPairs)
      .operation("onClickBetDouble", &CardControls::onClickBetDouble)
      .operation("onClickBetOkEvent", &CardControls::onClickBetOkEvent)
      .operation("onClickCancelBetEvent", &CardControls::onClickCancelBetEvent)
      .operation("clickAutoBtn", &CardControls::clickAutoBtn)
      .operation("clickLuziBtn", &CardControls::clickLuziBtn);
}

CardScene& CardControls::scene() const { return CardScene::of(node()); }
BetSlip& CardControls::slip() const { return scene().session().slip; }
double CardControls::gold() const { return scene().session().player.gold; }

// The handlers capture this object, so it has to live as long as they can be called.
void CardControls::install() {
  scene().bar().onClickBetBtn = [this](int index) { slip().chooseChip(index); };
  scene().session().onBetRefused = [this](BetSlip::Verdict verdict) { onBetRefused(verdict); };
  scene().session().onBetCallback = [this](int code, const JSON& reply) { onBetOkEventCallback(code, reply); };
}

// ---- building a bet

void CardControls::onClickTableBet(int area) {
  // The order matters: the VIP notice appears only if betting is open.
  if (!scene().round().checkNowCanBet() || !onCheckPlayerCanBet(true)) return;
  const auto prompt = [this](const std::string& text) {
    // A refused click also ends auto-bet, before the player reads why.
    scene().autoBet().ResetAuto();
    WindowManager::Prompt(text, false);
  };
  switch (slip().add(area, gold()).refusal) {
    case Refusal::None: return showPlaced();
    case Refusal::AboveArea: return prompt(cardTexts().format("betError202_format", slip().range(area).max));
    case Refusal::Excluded: return prompt(cardTexts().message("betRuleError_msg"));
    case Refusal::NoGold: return prompt(cardTexts().message("betError203_msg"));
    // Other refusals leave the slip's display as it is and say nothing.
    default: return;
  }
}

void CardControls::onClickBetAgain() { rebet(slip().last()); }
// The last bet is copied and the copy changed, so a later repeat still finds the original.
void CardControls::onClickBetSwitchBankerAndPlayer() { rebet(swappedBet(slip().last())); }
void CardControls::onClickBetReleaseTieAndPairs() { rebet(releasedBet(slip().last())); }

// Returns true only if the bet now lies on the table, so a caller can tell a refusal from a
// success.
bool CardControls::rebet(const Bet& bet) {
  scene().bar().clickCloseReBet();
  // Measures the last bet as it was, not the changed one passed in. With a last total of 0 there
  // is nothing to repeat.
  if (slip().lastTotal() < slip().limits().minTotal) {
    WindowManager::Alert(cardTexts().message("firstReBetError_msg"));
    return false;
  }
  // With betting closed, place is not called and the slip stays untouched.
  return scene().round().checkNowCanBet() && takeWholeBet(slip().place(bet, gold()));
}

void CardControls::onClickBetDouble() {
  if (scene().round().checkNowCanBet()) takeWholeBet(slip().doubleUp(gold()));
}

bool CardControls::takeWholeBet(BetSlip::Verdict verdict) {
  if (verdict) showPlaced();
  // Lack of gold is the one refusal told here; for others the caller gets false without a message.
  if (verdict.refusal == Refusal::NoGold) WindowManager::Prompt(cardTexts().message("betError203_msg"));
  return static_cast<bool>(verdict);
}

// Once chips lie on the table the double key takes the place of the repeat key.
void CardControls::showPlaced() {
  scene().bar().switchReBetToDouble();
  scene().showOwnBet();
  scene().playSE(chipInClip_);
}

void CardControls::onClickCancelBetEvent() {
  scene().bar().switchDoubleToReBet();
  // Cleared before the redraw, so the table shows what is left after the cancelling.
  slip().clear();
  scene().showOwnBet();
}

// ---- sending it

bool CardControls::confirm() {
  // If the session does not take the bet, neither the position nor the bar changes. Success here
  // means the bet was handed over; the reply decides whether it counts.
  if (!scene().round().checkNowCanBet() || !scene().session().betTable()) return false;
  scene().setPositionPlaying();
  scene().round().refreshBar();
  return true;
}

// What lies there unconfirmed is taken away; a bet that is on its way stays.
void CardControls::closeBetting() {
  scene().session().lapseBet();
  onClickCancelBetEvent();
}

void CardControls::onBetRefused(BetSlip::Verdict verdict) {
  // Busy is passed over in silence, as no limit was broken.
  if (verdict.refusal == Refusal::Busy) return;
  const BetLimits& limits = slip().limits();
  const TextTable texts = cardTexts();
  // Refusals other than lack of gold and a total above the maximum get the text about the minimum.
  WindowManager::Alert(verdict.refusal == Refusal::NoGold       ? texts.message("betError203_msg")
                       : verdict.refusal == Refusal::AboveTotal ? texts.format("betError202_format", limits.maxTotal)
                                                                : texts.format("betError201_format", limits.minTotal));
}

void CardControls::onBetOkEventCallback(int code, const JSON& reply) {
  // Does not return: the player is told here, and the table is put right by the failure branch
  // below.
  if (code == CardSession::TooLate) {
    scene().autoBet().ResetAuto();
    tellTooLate();
  }
  if (code != 0) {
    // With nothing sent and nothing accepted the player has no stake in the round. An earlier
    // accepted bet of 100 keeps him playing although this one failed.
    if (slip().sentTotal() + slip().acceptedTotal() == 0) scene().restAtTable();
    // An empty slip has nothing to double, so the repeat key comes back.
    if (slip().total() == 0) scene().bar().switchDoubleToReBet();
    scene().showOwnBet();
    return scene().round().refreshBar();
  }
  scene().round().setBetState(CardRound::BetState::HAVEBET);
  scene().showStakePaid(reply);
}

// Puts back a bet that is already running, so it goes into the slip without the checks of place
// and is not sent again. The slip is loaded before the table is redrawn from it.
void CardControls::restore(const Bet& running) {
  slip().load(running);
  scene().showOwnBet();
  scene().round().setBetState(CardRound::BetState::HAVEBET);
  scene().setPositionPlaying();
}

// ---- the other keys

bool CardControls::onCheckPlayerCanBet(bool showMsg) {
  const TableInfo* table = scene().session().table();
  // Without a table no limit applies. The limit itself is enough: level 3 may bet where 3 is
  // asked.
  if (!table || scene().session().player.vip >= table->limitBetVIP) return true;
  if (!showMsg) return false;
  const TextTable texts = cardTexts();
  // The question is answered later, in the callback; this call returns false at once, so the click
  // that led here has no further effect.
  WindowManager::Confirm(*this, texts.format("vipLimitError_format", scene().returnVipName(table->limitBetVIP, true)),
                         texts.button("vipLimitErrorOK_btn"), Window::Usual, texts.button("vipLimitErrorGo_btn"),
                         Window::Main, [](bool go) {
                           if (go) common().OpenStore();
                         });
  return false;
}

void CardControls::clickAutoBtn() {
  if (!onCheckPlayerCanBet(true)) return;
  const CardRound& round = scene().round();
  // An accepted bet blocks the window only during the betting time. In other states of the round
  // auto-bet can be set up for the next one.
  if (round.getBaccaratState() == CardRound::State::BET && round.getBetState() == CardRound::BetState::HAVEBET) {
    WindowManager::Alert(cardTexts().message("haveBet_msg"));
  } else {
    scene().windows().window<AutoBetWindow>()->Open();
  }
}

void CardControls::clickLuziBtn() {
  // Away from a table there is no history, and the key does nothing.
  if (const CardTableInfo* own = scene().session().cardTable()) {
    scene().windows().window<RoadWindow>()->showLuziUI(own->history);
  }
}
