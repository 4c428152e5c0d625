/*
 * Runs the show of a won hand and keeps the pay table in step with the bet. Install gives the win
 * show three steps, each with a condition on the hand and a routine; joinRound subscribes hear to
 * the states of the round. The routines light rows, cards and jokers, partly at the cues of a
 * clip. What they leave lit is put out by CloseAllAni, while roundOver resets the bet lock and the
 * title and resumes the music.
 */
#include "slot_games/fff/check_win.h"

#include "engine/motion/tweens.h"
#include "slot/bar/bar_win.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/fff/pay_row.h"
#include "slot_games/fff/poker_controller.h"
#include "slot_games/fff/scene.h"
#include "slot_games/fff/wild_controller.h"

namespace {

using Look = FFF_PayRow::Look;

constexpr int jokersMultiplier = 3;
constexpr float darkTitle = 0.35f;
constexpr double titleFade = 0.3;

}  // namespace

void FFF_Main_CheckWin::describe(ClassTable<FFF_Main_CheckWin>& table) {
  table.field("rows", &FFF_Main_CheckWin::rows_)
      .field("wildController", &FFF_Main_CheckWin::wildController_)
      .field("fffParent", &FFF_Main_CheckWin::fffParent_)
      .field("betTitle", &FFF_Main_CheckWin::betTitle_)
      .field("macTitle", &FFF_Main_CheckWin::macTitle_);
}

FFF_SSManager& FFF_Main_CheckWin::game() const { return dynamic_cast<FFF_SSManager&>(scene()); }
const fff::Hand& FFF_Main_CheckWin::hand() const { return game().reply().currentData; }

void FFF_Main_CheckWin::Install(SlotScene& scene) {
  GameEffects::Install(scene);
  WinShow& show = scene.show();
  show.addStep("888", {[this] { return hand().type == fff::is888; }, [this] { return FFFPerform(); }});
  show.addStep("threeWild", {[this] { return hand().type == fff::is3wild; }, [this] { return WildPerform(); }});
  show.addStep("winLine", {[this] { return hand().hasPrize(); }, [this] { return WinLinePerform(); }});
  show.ownSkipShow = [] {};  // what is lit stays
  show.closes.add(*this, [this] { CloseAllAni(); });
}

void FFF_Main_CheckWin::joinRound() {
  wildController_->Install(scene().bar().win->runningTotal());
  scene().round().reports.add(*this, [this](const RoundReport& report) { hear(report.state); });
}

// ---- along the round

void FFF_Main_CheckWin::hear(BarState state) {
  const FFF_GameData& reply = game().reply();
  // During a round the pays follow the bet that was played; at IDLE below they go back to the bet
  // chosen on the bar.
  if (state == BarState::START_ROLL || (state == BarState::GAME_END && reply.haveJpPrize)) SetWinLabel(reply.line_bet);
  if (state == BarState::AFTER_ANI) wildController_->SetFinalWin(winText(scene().spin().slotdata.addWin));
  if (state == BarState::CAN_SKIP_TAKE) {
    wildController_->TweenAlphaBack();
    TweenAlpha::begin(*macTitle_, 1, titleFade);
  }
  if (state == BarState::IDLE) SetWinLabel(scene().bar().totalbet());
}

void FFF_Main_CheckWin::reset() {
  // In a replay the bet stays locked; otherwise this lifts the lock that beginSpecialShow has set.
  lockBet(scene().bar().isReplay);
  TweenAlpha::begin(*macTitle_, 1, 0);
}

void FFF_Main_CheckWin::betChanged(int) {
  // A change during a round is passed over, since the table then belongs to the hand that is
  // shown; IDLE writes the pays afresh.
  if (game().isIdle()) SetWinLabel(scene().bar().totalbet());
}

void FFF_Main_CheckWin::roundOver() {
  reset();
  scene().sounds().resumeMusic();
}

void FFF_Main_CheckWin::lockBet(bool locked) {
  if (locked) scene().bar().DisableAddAndLessBtn();
  else scene().bar().NormalAddAndLessBtn();
  betTitle_->setAlpha(locked ? darkTitle : 1);
}

void FFF_Main_CheckWin::CloseAllAni() {
  for (const auto& row : rows_) row->close();
  game().pokerAni().closeLights();
  wildController_->ResetWildShowObj();
  fffParent_->hide();
}

// ---- the pay table

void FFF_Main_CheckWin::SetWinLabel(double bet) {
  for (int type = 0; type < fff::payRows; ++type) {
    rows_.at(type)->setWin(winText(bet * game().reply().magnification[type]));
  }
}

void FFF_Main_CheckWin::writeWin(int type, int multiplier, bool isGold) {
  // A pay of 10 line bets, times 3, at a line bet of 2 gives 60.
  const double win = game().reply().magnification[type] * multiplier * game().reply().line_bet;
  rows_.at(type)->setLook(isGold ? Look::Gold : Look::Won);
  rows_.at(type)->setWin(scene().gameTexts().format(isGold ? "line_msg01" : "line_msg00", winText(win)));
}

// ---- the steps

void FFF_Main_CheckWin::beginSpecialShow(const char* jingle) {
  scene().sounds().pauseMusic();
  scene().sounds().playEffect(jingle);
  lockBet(true);
  TweenAlpha::begin(*macTitle_, darkTitle, titleFade);
}

Routine FFF_Main_CheckWin::FFFPerform() {
  beginSpecialShow("FFF");
  const auto show888 = [this] {
    // Made transparent before it is shown, so that the fade starts from nothing.
    fffParent_->setAlpha(0);
    fffParent_->show();
    TweenAlpha::begin(*fffParent_, 1, titleFade);
  };
  std::vector<ShowClips::Cue> cues{{"FFFShow", [this] { lightWin(true); }},
                                   {"Show888", show888},
                                   {"FadeOut888", [this] { TweenAlpha::begin(*fffParent_, 0, titleFade); }}};
  co_await scene().clips().play("888", std::move(cues));
  // FadeOut888 only makes it transparent; the node itself is switched off here.
  fffParent_->hide();
}

Routine FFF_Main_CheckWin::WildPerform() {
  beginSpecialShow("WILD");
  const auto markAll = [this] {
    for (const auto& row : rows_) row->showMark(jokersMultiplier, false);
  };
  std::vector<ShowClips::Cue> cues{{"JokerFlash", [this] { JokerFlash(); }},
                                   {"StartAllDouble", markAll},
                                   {"StartTweenScale", [this] { wildController_->StartTweenScale(); }},
                                   {"StartTweenAlpha", [this] { wildController_->StartTweenAlpha(); }},
                                   {"CloseGoldRunLight", [this] { CloseGoldRunLight(); }}};
  co_await scene().clips().play("threeWild", std::move(cues));
}

void FFF_Main_CheckWin::JokerFlash() {
  for (int type = 0; type < fff::payRows; ++type) {
    // The rows are written with three times their pay, whichever of them the hand stands for: 10
    // line bets show as 30.
    writeWin(type, jokersMultiplier, true);
    rows_.at(type)->light(true);
  }
  game().pokerAni().SetPokerFrame();
}

void FFF_Main_CheckWin::CloseGoldRunLight() {
  for (const auto& row : rows_) {
    row->closeLight();
    row->setLook(Look::Rest);
  }
  // Takes the tripled sums and their message off again, so the rows show the plain pay at the
  // played bet.
  SetWinLabel(game().reply().line_bet);
}

// The bar answers the announcement of a small win with its skip before that returns, so all is lit first.
Routine FFF_Main_CheckWin::WinLinePerform() {
  co_await scene().round().showGoodTimeReward();
  // If the bar is to skip the show, the row and the eights are lit without running.
  lightWin(!scene().bar().CheckSkipShow());
  game().pokerAni().SetPokerFrame();
  // A multiplier of 1 gets no mark.
  if (hand().multiplier() > 1) wonRow().showMark(hand().multiplier(), true);
  scene().round().announceWin(false);
  // The condition never comes true, so the step does not end by itself and the win stays lit until
  // the show is ended from outside.
  co_await until([] { return false; });
}

void FFF_Main_CheckWin::lightWin(bool running) {
  // A gold8Num of 1 is already enough for the golden look and its message.
  writeWin(hand().type, hand().multiplier(), hand().gold8Num() > 0);
  wonRow().light(running);
  game().pokerAni().lightEights(running);
}
