/*
 * Runs the gamble as a state machine. Each change goes through `enter`, which sets panel, guess
 * buttons, take sum and the bar's gamble button to suit the state. OpenGamble fills the ladder and
 * waits for a guess, ClickItem sends it, and onAnswer leads to `win` or `lose`. Both a take and a
 * loss end in OnGambleOver, which hands the saved credit to `OnTake_`. InitGamble has to come
 * first, since the rest works through `game_`.
 */
#include "slot_games/att/gamble.h"

#include "engine/engine.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "lobby/top_bar/top_ui.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/bar/take_run.h"
#include "slot/gamble/gamble_payout.h"
#include "slot/kit/poker/poker_card.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot_games/att/amount_label.h"
#include "slot_games/att/game_data.h"
#include "slot_games/att/scene.h"
#include "slot_games/att/state_bar.h"

using Look = ATT_GambleFrame::Look;
using StateBar = ATT_StateBarController;

void ATT_GambleFrame::describe(ClassTable<ATT_GambleFrame>& table) {
  table.field("amount", &ATT_GambleFrame::amount_)
      .field("lit", &ATT_GambleFrame::lit_)
      .field("running", &ATT_GambleFrame::running_);
}

void ATT_GambleFrame::setAmount(double amount) { att::write(*amount_, amount); }

void ATT_GambleFrame::setLook(Look look) {
  lit_->setShown(look != Look::Plain);
  running_->setShown(look == Look::Current);
}

void ATT_GambleFrame::runDown(double amount, double speed) { att::runDown(*amount_, amount, speed); }

void ATT_GambleController::describe(ClassTable<ATT_GambleController>& table) {
  using Self = ATT_GambleController;
  table.field("parent", &Self::parent_)
      .field("frame", &Self::frame_)
      .field("historySpr", &Self::historySpr_)
      .field("nowSpr", &Self::nowSpr_)
      .field("smallBtn", &Self::smallBtn_)
      .field("bigBtn", &Self::bigBtn_)
      .field("takeSum", &Self::takeSum_)
      .field("winRun", &Self::winRun_)
      .field("waitTime", &Self::waitTime_)
      .operation("ClickItem", &Self::ClickItem)
      .operation("ContinueGamble", &Self::ContinueGamble)
      .operation("OnGambleTake", &Self::OnGambleTake);
}

// Set `nowWin_` before calling this, as the sum on the take button is written from it here.
void ATT_GambleController::enter(State state) {
  mState_ = state;
  parent_->setShown(state != State::Closed);
  for (const auto& button : {smallBtn_, bigBtn_}) button->setUsable(state == State::OnGamble);
  takeSum_->setText(state == State::OnGamble || state == State::CanTake ? winText(nowWin_) : "");
  if (state == State::CanTake) game_->bar().ShowGambleBtn();
  else game_->bar().HideGambleBtn(true);
}

// ---- opening

void ATT_GambleController::InitGamble(ATT_SSManager& game, TakeEvent take) {
  game_ = &game;
  OnTake_ = std::move(take);
  enter(State::Closed);
}

void ATT_GambleController::OpenGamble(double win) {
  const std::vector<double>& ratio = game_->reply().gambleOdds;
  for (std::size_t level = 0; level < frame_.size(); ++level) {
    // A level without odds of its own pays the win times a power of two. With a win of 50 and no
    // odds at all, the levels read 50, 100, 200 and so on.
    frame_[level]->setAmount(win * (level < ratio.size() ? ratio[level] : 1 << level));
    frame_[level]->setLook(level == 0 ? Look::Current : Look::Plain);
  }
  nowLevel_ = 0;
  nowWin_ = win;
  // This credit is handed back if the win is taken before any guess; each valid answer replaces
  // it.
  saveGold_ = user().show_gold();
  saveChip_ = user().show_chip();
  nowSpr_->reset();
  awaitGuess();
}

void ATT_GambleController::ContinueGamble() {
  if (mState_ != State::CanTake) return;
  nowSpr_->close();
  awaitGuess();
}

void ATT_GambleController::awaitGuess() {
  SetHistory();
  game_->stateBar->SetState(StateBar::None);
  game_->bar().SetMsgLab(game_->gameTexts().message("guess_msg"));
  enter(State::OnGamble);
}

void ATT_GambleController::SetHistory() {
  // The history is not emptied between gambles, so its cards carry over. Places not yet filled are
  // hidden.
  for (std::size_t place = 0; place < std::min(historySpr_.size(), cards_.history.size()); ++place) {
    const int card = cards_.history[place];
    historySpr_[place]->node().setShown(card != GambleCards::none);
    if (card != GambleCards::none) historySpr_[place]->show(card);
  }
}

// ---- a guess

void ATT_GambleController::ClickItem(int type) {
  if (mState_ != State::OnGamble) return;
  // Leaving OnGamble before the request goes out makes a second press do nothing, so one guess is
  // sent only once. A take is ignored as well until the answer is there.
  enter(State::Asking);
  const auto answered = [=, this](int error, const JSON& answer) { onAnswer(type, error, answer); };
  slot().MacDouble(*this, {.choose = type}, answered);
}

void ATT_GambleController::onAnswer(int choice, int error, const JSON& answer) {
  // An error, or an answer without `gold` or `item`, changes neither win nor credit.
  if (error != 0 || !answer["gold"].exist() || !answer["item"].exist()) return global().QOR->error_callback();
  nowWin_ = answer["totalWin"].d();
  saveGold_ = answer["gold"].d();
  saveChip_ = answer["chip"].d();
  const bool isBig = answer["item"].i() == 1, isWon = answer["item"].i() == choice;
  // The card joins the history at once, but the row on the screen shows it only when SetHistory
  // runs next, for another guess or after a loss.
  nowSpr_->open(cards_.draw(engine().random(), isBig, isWon));
  game_->stateBar->SetState(isBig ? StateBar::Big : StateBar::Small);
  if (isWon) win();
  else lose();
}

void ATT_GambleController::win() {
  constexpr int takeOrGamble = 2;  // the bar's message
  // The sound is numbered by the level just beaten, so it has to be chosen before the climb: the
  // first right guess plays `gamble_win_0`.
  game_->sounds().playEffect("gamble_win_" + std::to_string(nowLevel_));
  frame_.at(nowLevel_)->setLook(Look::Passed);
  frame_.at(++nowLevel_)->setLook(Look::Current);
  game_->bar().SetTotalWin(nowWin_);
  // With 6 levels the fifth right guess makes `nowLevel_` 5, the top, and the take starts without
  // a choice. Since no guess follows there, the step up can't leave the ladder.
  if (nowLevel_ + 1 == std::ssize(frame_) || nowWin_ >= GamblePayout::gambleMaxBet()) return take();
  game_->bar().SetMsgLab(takeOrGamble);
  enter(State::CanTake);
}

void ATT_GambleController::lose() {
  enter(State::Lost);
  game_->sounds().playEffect("gamble_fail");
  game_->bar().SetTotalWin("0");
  game_->bar().SetMsgLab("");
  for (const auto& level : frame_) {
    level->setAmount(0);
    level->setLook(Look::Plain);
  }
  SetHistory();
  game_->stateBar->SetState(StateBar::Nothing);
  // The pause leaves the losing card in view. The credit handed on afterwards is the one from the
  // answer, already without the win.
  after(waitTime_, [this] { OnGambleOver(); });
}

// ---- the take

void ATT_GambleController::OnGambleTake() {
  if (game_->bar().infoIsOpen) return;  // that press closes the window
  // The first press starts the run and a second one finishes it. The win can also be taken while a
  // guess is awaited.
  if (mState_ == State::OnTake) winRun_->finish();
  else if (mState_ == State::OnGamble || mState_ == State::CanTake) take();
}

void ATT_GambleController::take() {
  enter(State::OnTake);
  game_->stateBar->SetState(StateBar::Taking);
  game_->bar().SetMsgLab("");
  const double speed = game_->takeSpeed(nowWin_);
  // The ladder's label divides the same amount by the same speed, so both runs end together: 300
  // at 100 a second takes 3 seconds.
  winRun_->seconds = nowWin_ / speed;
  frame_.at(nowLevel_)->runDown(nowWin_, speed);
  // The credit runs from what the top bar shows to what was saved last, while the win runs to 0.
  const TakeRun::Amounts from{topUI().gold_value(), topUI().chip_value(), nowWin_};
  winRun_->start(from, {saveGold_, saveChip_, 0}, [this] { OnGambleOver(); });
}

void ATT_GambleController::OnGambleOver() {
  // Closed first, so that whoever `OnTake_` calls finds the gamble over.
  enter(State::Closed);
  OnTake_(saveGold_, saveChip_);
}
