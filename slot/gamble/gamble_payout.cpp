/*
 * Runs the payments of a double-up: `take` and `celebrate` both go through `count`, which drives
 * the numbers, and `hurry` shortens the count. A take keeps its callback in `done_` until
 * `finishTake`; a celebration hands its own to the count. The flags for hurry and limit last until
 * `reset`, which hiding also calls, so one is needed before the next double-up.
 */
#include "slot/gamble/gamble_payout.h"

#include "models/player/setting.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "session/facade/qor.h"
#include "shell/effects/partical_manager.h"
#include "shell/root/global.h"
#include "slot/bar/take_run.h"
#include "slot/gamble/gamble_game_data.h"

void GamblePayout::describe(ClassTable<GamblePayout>& table) {
  using Self = GamblePayout;
  table.field("gamedata", &Self::gamedata_)
      .field("takeRun", &Self::takeRun_)
      .field("music", &Self::music_)
      .field("effects", &Self::effects_)
      .field("mark_obj", &Self::mark_obj_)
      .field("get", &Self::get_)
      .field("getEnd", &Self::getEnd_)
      .field("bgm", &Self::bgm_)
      .field("crackMachine_audio", &Self::crackMachine_audio_)
      .field("cheer", &Self::cheer_)
      .field("fireword", &Self::fireword_)
      .field("runTime", &Self::runTime_)
      .field("superRunTime", &Self::superRunTime_)
      .field("crackMachineRunTime", &Self::crackMachineRunTime_)
      .field("restTime", &Self::restTime_)
      .field("fireworkType", &Self::fireworkType_)
      .operation("Cheer", &Self::Cheer)
      .operation("OnOpenFireWork", &Self::OnOpenFireWork)
      .operation("OnCloseFireWork", &Self::OnCloseFireWork)
      .operation("MarkOpen", &Self::MarkOpen);
}

double GamblePayout::gambleMaxBet() { return global().QOR->rooms.returnNowRatio(slot().gambleMaxBet, user().room, 2); }

// Its source, which lies below it, is still hidden at this moment.
void GamblePayout::shown() {
  after(0, [this] { playMusic(bgm_); });
}

void GamblePayout::reset() {
  if (takeRun_) takeRun_->stop();
  if (mark_obj_) mark_obj_->hide();
  resting_.cancel();
  done_ = nullptr;
  isHurried_ = hasReachedLimit_ = false;
  closeFireworks(true);
}

// ---- paying

void GamblePayout::count(double seconds, Next next) {
  // Credit and win run together: from 1000 with a win of 200, the credit climbs to 1200 while the
  // win falls to 0.
  const Gamble_GameData& data = *gamedata_;
  takeRun_->seconds = seconds;
  takeRun_->loop = hasReachedLimit_ ? nullptr : get_;
  takeRun_->end = hasReachedLimit_ ? nullptr : getEnd_;
  takeRun_->start({data.enterGold, data.enterChip, data.now_win}, {data.saveGold, data.saveChip, 0}, std::move(next));
}

void GamblePayout::take(Next done) {
  done_ = std::move(done);
  count(runTime_, [this] {
    // By default 0.75 seconds of counting and 0.5 of rest; a hurried count has no rest.
    if (isHurried_) finishTake();
    else resting_ = after(restTime_, [this] { finishTake(); });
  });
}

void GamblePayout::finishTake() {
  resting_.cancel();
  // Emptied before the call, so the callback runs once and may itself start another take.
  if (const Next done = std::exchange(done_, nullptr)) done();
}

void GamblePayout::celebrate(Next counted) {
  // Set before `count`, which reads it to leave out the sounds of a plain take.
  hasReachedLimit_ = true;
  OnOpenFireWork();
  playMusic(fireword_);
  playEffect(crackMachine_audio_);
  count(crackMachineRunTime_, [this, counted] {
    // A shortened count may end before the effect started above does.
    if (isHurried_) effects_->stop();
    closeFireworks(false);
    MarkOpen();
    if (counted) counted();
  });
}

void GamblePayout::hurry() {
  // A press during the rest ends it; the first press in a count speeds it up, and later ones in
  // that count do nothing.
  if (resting_.isWaiting()) finishTake();
  else if (!std::exchange(isHurried_, true)) takeRun_->hurry(superRunTime_);
}

void GamblePayout::MarkOpen() { mark_obj_->show(); }

// ---- sound and fireworks

void GamblePayout::playEffect(const SoundPtr& sound) {
  effects_->stop();
  effects_->playOnce(sound);
}

void GamblePayout::setMusicVolume(double volume) {
  if (Setting::bgm()) music_->setVolume(volume);
}

void GamblePayout::playMusic(const SoundPtr& music) {
  music_->stop();
  music_->setClip(music);
  music_->play();
}

void GamblePayout::OnOpenFireWork() {
  hasFireworks_ = true;
  ParticalManager::openFireworkSmall(fireworkType_);
}

// Others use them too.
void GamblePayout::closeFireworks(bool atOnce) {
  if (hasFireworks_) ParticalManager::closeFireworkSmall(atOnce);
  // A gentle close keeps the flag, so a later `reset` can still close them at once.
  if (atOnce) hasFireworks_ = false;
}
