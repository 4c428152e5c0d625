/*
 * Leads a jackpot from the bells back to the machine. `OnJpShowBeforeJp` starts a ring clip, and
 * the events of the clips lead on to `OpenJp`, mostly through a fade to black whose end calls
 * `BlackEnd`. When the game closes, the closing clip plays, and `GameEnd` reports the win,
 * restores the machine and fades back. `black_int_` tells what the running fade is for and `win_`
 * which way is taken, so `InitJP` must come first.
 */
#include "slot/jackpots/jp_black.h"

#include "engine/motion/timeline.h"
#include "engine/motion/tweens.h"
#include "lobby/top_bar/top_ui.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "slot/jackpots/jp_game_manager.h"

namespace {

void turnBarAsTheGameStands() {
  // A game that is not found counts as landscape.
  const auto* game = slot().getGameData(slot().local_game_id);
  topUI().setType(game && game->direction != 0 ? TopBar::TYPE::Portrait : TopBar::TYPE::Landscape, false);
}

}  // namespace

void JpBlack::describe(ClassTable<JpBlack>& table) {
  table.field("jpGameManager", &JpBlack::jpGameManager)
      .field("animator", &JpBlack::animator_)
      .field("ani_name", &JpBlack::ani_name_)
      .field("black_obj", &JpBlack::black_obj_)
      .field("fadeTime", &JpBlack::fadeTime_)
      .field("getJpGame", &JpBlack::getJpGame_)
      .field("cover", &JpBlack::cover_)
      .field("bells", &JpBlack::bells_)
      .field("ring", &JpBlack::ring_)
      .field("ring2", &JpBlack::ring2_)
      .operation("JpRing", &JpBlack::JpRing)
      .operation("JpRing2", &JpBlack::JpRing2)
      .operation("OnOpenJp", &JpBlack::OnOpenJp)
      .operation("OnJpEndBlack", &JpBlack::OnJpEndBlack)
      .operation("BlackEnd", &JpBlack::BlackEnd)
      .operation("GameEnd", &JpBlack::GameEnd);
}

void JpBlack::created() {
  jpGameManager->onClose = [this] { onGameClosed(); };
}

// ---- the way in

// The last jackpot may have been left anywhere, or may still be fading out.
void JpBlack::InitJP(const JpWin& win, SoundPtr takeClip, double runTime, Ref<Node> onHideObj) {
  win_ = win;
  takeClip_ = std::move(takeClip);
  run_time_ = runTime;
  OnHideObj_ = std::move(onHideObj);
  black_int_ = Fade::None;
  black_obj_->hide();
  getJpGame_->hide();
  jpGameManager->node().hide();
  cover_->setShown(!win.isReplay);
}

void JpBlack::OnJpShowBeforeJp() {
  animator_->setSpeed(1);
  animator_->play(win_.type == JpWin::Power ? "jp_PowerRing" : "jp_Ring");
}

void JpBlack::ring(const SoundPtr& bells) {
  bells_->stop();
  bells_->playOnce(bells);
}

void JpBlack::OnOpenJp() {
  // The power jackpot has no banner: it goes straight to black.
  if (win_.type == JpWin::Power) return fade(Fade::ToBlack);
  getJpGame_->show();
  animator_->play(ani_name_.at(Intro));
}

void JpBlack::OnJpEndBlack() {
  // A replay skips the darkening, as `OpenJp` begins its own fade at full black.
  if (win_.isReplay) OpenJp();
  else fade(Fade::ToBlack);
}

void JpBlack::fade(Fade purpose) {
  black_int_ = purpose;
  const bool darkens = purpose == Fade::ToBlack;
  black_obj_->show();
  // Each fade starts from its own end, whatever the last one left: 0 to 1 for darkening, 1 to 0
  // for clearing.
  black_obj_->setAlpha(darkens ? 0 : 1);
  TweenAlpha::begin(*black_obj_, darkens ? 1 : 0, fadeTime_);
}

void JpBlack::BlackEnd() {
  // Cleared before the case runs, since `OpenJp` starts the next fade and sets it anew; an end
  // without a purpose does nothing.
  switch (std::exchange(black_int_, Fade::None)) {
    case Fade::ToBlack: return OpenJp();
    case Fade::IntoGame: return black_obj_->hide();
    case Fade::BackToMachine: return node().hide();
    case Fade::None: return;
  }
}

void JpBlack::OpenJp() {
  getJpGame_->hide();
  OnJpOpen();
  if (win_.hasPicks()) {
    topUI().setType(TopBar::TYPE::Landscape, false);
    showMachine(false);
  }
  jpGameManager->node().show();
  jpGameManager->Open(user().room, win_, takeClip_, run_time_);
  fade(Fade::IntoGame);
}

void JpBlack::showMachine(bool shown) {
  if (MacRoom_obj) MacRoom_obj->setShown(shown);
  if (OnHideObj_) OnHideObj_->setShown(shown);
}

// ---- the way out

void JpBlack::onGameClosed() {
  // A replay ends here without `GameEnd`, so no win is reported and the board stays.
  if (win_.isReplay) OnJpExit();
  else animator_->play(ani_name_.at(Closing));
}

void JpBlack::GameEnd() {
  jpGameManager->node().hide();
  cover_->hide();
  turnBarAsTheGameStands();
  // The lobby's pot counts without its bonus; the power jackpot counts as the game's.
  const auto asMoney = [](std::int64_t amount) { return static_cast<double>(amount); };
  OnJPSetOverN(win_.type == JpWin::Lobby ? asMoney(win_.JP0) : asMoney(win_.JP1) + asMoney(win_.bonus));
  showMachine(true);
  topUI().exitJpGame();
  // Starts fully black, which covers the change back. `OnJpExit` is called while it still clears;
  // the node hides at its end.
  fade(Fade::BackToMachine);
  OnExitJpToDo();
  OnJpExit();
}
