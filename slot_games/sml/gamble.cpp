/*
 * Runs the double-up as a state machine in which state_ decides what a press may do. InitGamble
 * opens the face and StartGamble sets the stake and enters IDLE; a pick moves on to CHOOSE and
 * asks the server, and the answer stops the odds frame and starts showResult. A loss closes the
 * face, while a win either waits in WAITCLICK for another stake, is taken, or is celebrated at the
 * limit. Paying passes through TAKE, and ExitGamble ends in FINAL and calls the hook that
 * InstallGamble stored.
 */
#include "slot_games/sml/gamble.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "lobby/top_bar/top_ui.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/gamble/gamble_game_data.h"
#include "slot/gamble/gamble_payout.h"
#include "slot/kit/show/show_clips.h"
#include "slot_games/sml/scene.h"

namespace {

constexpr int takeOrGamble = 2;  // the bar's message
constexpr float oldPick = 0.42f, lostPick = 0.5f;

// Takes the second half of a double stake off the top bar.
void lowerTopBar(double money) {
  // A ratio of zero or less takes nothing off; otherwise 500 in money at a ratio of 4 lowers the
  // bar by 125, and the result is rounded to two decimals.
  const double ratio = global().QOR->rooms.returnNowRatioValue(user().room);
  const double less = ratio > 0 ? roundHalfToEven(money / ratio, 2) : 0;
  if (slot().IsGold()) topUI().setGold(topUI().gold_value() - less);
  else topUI().setChip(topUI().chip_value() - less);
}

}  // namespace

void SML_Gamble::describe(ClassTable<SML_Gamble>& table) {
  using Self = SML_Gamble;
  table.field("container", &Self::container_)
      .field("covered", &Self::covered_)
      .field("animator", &Self::animator_)
      .field("gamedata", &Self::gamedata_)
      .field("payout", &Self::payout_)
      .field("win_lab", &Self::win_lab_)
      .field("win_card", &Self::win_card_)
      .field("lose_card", &Self::lose_card_)
      .field("littlewin_card", &Self::littlewin_card_)
      .field("smallLight", &Self::smallLight_)
      .field("bigLight", &Self::bigLight_)
      .field("takeBtn", &Self::takeBtn_)
      .field("gambleDoubleBtn", &Self::gambleDoubleBtn_)
      .field("doubleLabel", &Self::doubleLabel_)
      .field("doubleMoreLabel", &Self::doubleMoreLabel_)
      .field("buttonState", &Self::buttonState_)
      .field("history_back", &Self::history_back_)
      .field("winLight", &Self::winLight_)
      .field("clickBig", &Self::clickBig_)
      .field("clickSmall", &Self::clickSmall_)
      .field("fail", &Self::fail_)
      .field("win", &Self::win_)
      .field("move", &Self::move_)
      .field("bgmVolume", &Self::bgmVolume_);
  table.operation("SetDoubleBetFalse", &Self::SetDoubleBetFalse)
      .operation("SetDoubleBetTrue", &Self::SetDoubleBetTrue)
      .operation("ClickItem", &Self::ClickItem)
      .operation("ClickTake", &Self::ClickTake)
      .operation("ClickFinalTake", &Self::ClickFinalTake)
      .operation("CrackMachineEnd", &Self::CrackMachineEnd);
}

// ---- opening

void SML_Gamble::InstallGamble(SML_SSManager& game, const std::string& scorecard, TakeEvent take) {
  // This has to run before a double-up opens: the later steps reach the bar, the frame and the
  // ratio through game_, and ExitGamble calls the hook stored here.
  game_ = &game;
  OnTake_ = std::move(take);
  gamedata_->scorecard_str = scorecard;
  ChengeOld();
}

// Meeting the limit exactly counts as reaching it: 500 units at a ratio of 2 are 1000 in money and
// reach a limit of 1000.
bool SML_Gamble::reachesLimit(double units) const { return units * game_->NowRatio() >= GamblePayout::gambleMaxBet(); }

void SML_Gamble::SetDoubleGambleBtn(bool isAllowed, double win) {
  gambleDoubleBtn_->setUsable(isAllowed && !reachesLimit(2 * win));
  const TextTable& texts = game_->gameTexts();
  const std::string units = formatNumber(win, "N0"), money = formatNumber(win * game_->NowRatio(), "N0");
  doubleLabel_->setText(texts.format("double", units));
  doubleMoreLabel_->setText(texts.format(slot().IsGold() ? "double_gold" : "double_chips", units, money));
}

// Either button opens the double-up, or goes on with one that waits.
void SML_Gamble::offerTaken(bool doubles) {
  // A press while the double button is off must not change doubleBet_.
  if (doubles && !gambleDoubleBtn_->isEnabled()) return;
  if (state_ != STATE::WAITCLICK && state_ != STATE::FINAL) return;
  // Noted before either path is taken, because StartGamble reads it to decide on the second half
  // of the stake and ClickItem sends it with the pick.
  doubleBet_ = doubles;
  if (state_ == STATE::WAITCLICK) StartGamble();
  else game_->bar().ClickGamble();
}

void SML_Gamble::InitGamble(double win) {
  // Both amounts are saved before a double stake is taken, and ExitGamble hands them to the hook
  // unchanged, whatever the picks brought.
  gamedata_->saveGold = user().show_gold();
  gamedata_->saveChip = user().show_chip();
  gamedata_->now_win = win;
  for (const auto& place : history_back_) place->node().setAlpha(oldPick);
  for (const auto& light : winLight_) light->hide();
  for (const auto& card : {win_card_, lose_card_, littlewin_card_}) card->hide();
  covered_->hide();
  container_->show();
  StartGamble();
}

void SML_Gamble::StartGamble() {
  if (doubleBet_) {
    payout_->playEffect(move_);
    // The order matters: a win of 50 units takes the money for 50 more off the bar, and only then
    // becomes a stake of 100.
    lowerTopBar(gamedata_->now_win * game_->NowRatio());
    gamedata_->now_win *= 2;
  }
  gamedata_->now_bet = gamedata_->now_win;
  game_->bar().HideGambleBtn(true);
  game_->bar().SetMsgLab(game_->gameTexts().message("pick_msg"));
  game_->dynamicFrame->GambleStartMove();
  payout_->setMusicVolume(1);
  showWin();
  markChoice(-1);
  setChoosable(true, true);
  state_ = STATE::IDLE;
}

void SML_Gamble::showWin() {
  win_lab_->setText(formatNumber(gamedata_->now_win, "N0"));
  game_->bar().SetTotalWin(gamedata_->now_win);
}

void SML_Gamble::setChoosable(bool picks, bool takes) {
  for (const auto& button : buttonState_) button->setUsable(picks);
  takeBtn_->setUsable(takes);
}

// A type of -1 puts out both lights.
void SML_Gamble::markChoice(int type) {
  smallLight_->setShown(type == 0);
  bigLight_->setShown(type == 1);
}

// ---- a pick

void SML_Gamble::ClickItem(int type) {
  if (state_ != STATE::IDLE) return;
  // Leaving IDLE before the request goes out makes a second press return at the check above, so
  // one stake sends one pick.
  state_ = STATE::CHOOSE;
  setChoosable(false, false);
  markChoice(type);
  payout_->setMusicVolume(bgmVolume_);
  payout_->playEffect(type == 0 ? clickSmall_ : clickBig_);
  game_->audioController->playOnce("run00");
  slot().MacDouble(*this, {.choose = type, .doubleBet = doubleBet_},
                   [this](int error, const JSON& answer) { onAnswer(error, answer); });
}

void SML_Gamble::onAnswer(int error, const JSON& answer) {
  // After an error state_ stays CHOOSE, so further picks and takes are ignored.
  if (error != 0 || !gamedata_->read(answer)) return global().QOR->error_callback();
  // The answer's win is money and becomes whole units here: 1050 at a ratio of 100 gives 10. A
  // ratio below 1 counts as 1, which also rules out a division by zero.
  gamedata_->now_win = std::floor(gamedata_->now_win / std::max(game_->NowRatio(), 1.0));
  gamedata_->haveNextGamble = answer["hasNextGamble"][0].i() == 1;
  SetDoubleGambleBtn(answer["hasNextGamble"][1].i() == 1, gamedata_->now_win);
  game_->dynamicFrame->GambleStopOn(gamedata_->item == 1 ? 2 : 0);
  run(showResult());
}

Routine SML_Gamble::showResult() {
  // The frame already knows where to stop; waiting until it rests keeps the result clip from
  // giving the outcome away early.
  co_await until([this] { return !game_->dynamicFrame->isMoving(); });
  co_await animator_->play("result");
  ChengeOld();
  // The scorecard tells which side was drawn but not whether the player won, so the looks are
  // moved along separately, once for each pick.
  addLook(gamedata_->now_win > 0);
  if (gamedata_->now_win <= 0) co_return co_await showLoss();

  std::vector<ShowClips::Cue> cues{{"PlayWinAudio", [this] { payout_->playEffect(win_); }},
                                   {"SetTargetTotalWin", [this] { showWin(); }},
                                   {"littlewin_aniT", [this] { littlewin_card_->show(); }},
                                   {"littlewin_aniF", [this] { littlewin_card_->hide(); }}};
  co_await animator_->play("win", std::move(cues));
  // The limit is asked first, so a win that reaches it ends the double-up even if the answer
  // allows another.
  if (reachesLimit(gamedata_->now_win)) co_await celebrate();
  else if (gamedata_->haveNextGamble) WaitNextGamble();
  else co_await take();
}

Routine SML_Gamble::showLoss() {
  const auto lose_aniT = [this] {
    payout_->playEffect(fail_);
    // On this path now_win is zero or less, so the shown total drops to it.
    showWin();
    lose_card_->show();
  };
  std::vector<ShowClips::Cue> cues{{"lose_aniT", lose_aniT}, {"lose_aniF", [this] { lose_card_->hide(); }}};
  co_await animator_->play("lose", std::move(cues));
  ExitGamble();
}

void SML_Gamble::WaitNextGamble() {
  payout_->setMusicVolume(1);
  // Picks stay off until StartGamble, since the next stake has to be chosen first, but the win can
  // be taken.
  setChoosable(false, true);
  markChoice(-1);
  game_->bar().SetMsgLab(takeOrGamble);
  game_->bar().ShowGambleBtn();
  game_->dynamicFrame->GambleStartMove();
  state_ = STATE::WAITCLICK;
}

// ---- the machine's last picks, the newest first

void SML_Gamble::ChengeOld() {
  const std::string& picks = gamedata_->scorecard_str;
  for (std::size_t place = 0; place < history_back_.size(); ++place) {
    // A scorecard of "10" with five places gives pick_1, pick_0 and three times pick_none;
    // characters beyond the last place are ignored.
    const bool isKnown = place < picks.size() && (picks[place] == '0' || picks[place] == '1');
    history_back_[place]->setPicture(isKnown ? std::string("pick_") + picks[place] : "pick_none");
  }
}

void SML_Gamble::addLook(bool hasWon) {
  // Going from the oldest place to the newest copies each look before it is overwritten; the other
  // way round, the front look would fill the row. There must be at least one place, and at least
  // as many lights as places.
  for (std::size_t place = history_back_.size() - 1; place > 0; --place) {
    history_back_[place]->node().setAlpha(history_back_[place - 1]->node().alpha());
    winLight_.at(place)->setShown(winLight_.at(place - 1)->isShown());
  }
  history_back_.front()->node().setAlpha(hasWon ? 1 : lostPick);
  winLight_.front()->setShown(hasWon);
}

// ---- paying

void SML_Gamble::ClickTake() {
  if (state_ == STATE::IDLE || state_ == STATE::WAITCLICK) run(take());
}

Routine SML_Gamble::take() {
  // Set before the clip is awaited, so that a second press of take cannot start this routine
  // again.
  state_ = STATE::CHOOSE;
  setChoosable(false, true);
  game_->bar().HideGambleBtn(true);
  co_await animator_->play("take");
  // This must come before the payout starts, as it records the amounts on the top bar and enters
  // TAKE, the one state in which ClickFinalTake can hurry the count.
  countFromTopBar();
  payout_->take([this] { ExitGamble(); });
}

Routine SML_Gamble::celebrate() {
  const auto OnCrackMachine = [this] {
    win_card_->show();
    payout_->Cheer();
  };
  std::vector<ShowClips::Cue> cues{{"OnCrackMachine", OnCrackMachine}};
  co_await animator_->play("limit", std::move(cues));
  setChoosable(false, true);
  countFromTopBar();
  // The callback only shuts out ClickFinalTake; the face closes later through CrackMachineEnd.
  payout_->celebrate([this] { state_ = STATE::CHOOSE; });
}

void SML_Gamble::countFromTopBar() {
  payout_->stopMusic();
  // These are the amounts on the top bar, which a double stake may have lowered, and not the ones
  // saved at the opening.
  gamedata_->enterGold = topUI().gold_value();
  gamedata_->enterChip = topUI().chip_value();
  state_ = STATE::TAKE;
}

void SML_Gamble::ClickFinalTake() {
  if (state_ != STATE::TAKE) return;
  // Leaving TAKE first means that a count can be hurried only once.
  state_ = STATE::CHOOSE;
  payout_->hurry();
}

void SML_Gamble::CrackMachineEnd() {
  if (payout_->hasReachedLimit()) ExitGamble();
}

void SML_Gamble::ExitGamble() {
  // From FINAL the next offer goes through the bar's ClickGamble and not straight to StartGamble.
  state_ = STATE::FINAL;
  container_->hide();
  covered_->show();
  game_->dynamicFrame->GambleEnd();
  OnTake_(gamedata_->saveGold, gamedata_->saveChip);
}
