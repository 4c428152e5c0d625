/*
 * Plays a slot machine's sounds by name on separate players, so that music, effects and reel stops
 * don't cut each other off. Effects share one player, while stops go round a list of them; both
 * announce their name through `begins`, which music doesn't. `Install` must come first, as volumes
 * and turns depend on the settings.
 */
#include "slot/kit/scene/slot_sounds.h"

#include "engine/engine.h"
#include "shell/media/audio_controller.h"

void SlotSounds::describe(ClassTable<SlotSounds>& table) {
  table.field("effectPlayer", &SlotSounds::effectPlayer_)
      .field("musicPlayer", &SlotSounds::musicPlayer_)
      .field("stopAudioPlayer", &SlotSounds::stopAudioPlayer_)
      .field("lineAudioPlayer", &SlotSounds::lineAudioPlayer)
      .operation("playEffect", &SlotSounds::playEffect)
      .operation("playStop", &SlotSounds::playStop);
}

void SlotSounds::reset() {
  effectPlayer_->stop();
  stopMusic();
  lowerMusic(1);
  loud_ = false;
  nextSpin_ = 0;
}

void SlotSounds::playSpin() {
  // With `spins` 3 the names run 0, 1, 2, 0; the settings allow no less than 1, so the remainder
  // is defined.
  playEffect("spin_" + std::to_string(nextSpin_));
  nextSpin_ = (nextSpin_ + 1) % settings_.spins;
}

void SlotSounds::playEffect(const std::string& name) {
  effectPlayer_->stop();
  effectPlayer_->playOnce(engine().sounds().find(name, node().bundle()), 0, loud_ ? 1 : settings_.audioLower);
  begins(name);
}

void SlotSounds::stopEffect() { effectPlayer_->stop(); }

void SlotSounds::setLoud(bool loud) { loud_ = loud; }

// The player whose turn comes next is silenced, so that a rattle of stops never takes more voices than there are
// players.
void SlotSounds::playStop(const std::string& name) {
  // Without players the remainder below would divide by zero.
  if (name.empty() || stopAudioPlayer_.empty()) return;
  SoundSource& player = *stopAudioPlayer_[nextStop_++ % stopAudioPlayer_.size()];
  player.stop();
  player.playNamed(name);
  begins(name);
}

void SlotSounds::playMusic(const std::string& name) {
  musicPlayer_->stop();
  musicPlayer_->setClip(engine().sounds().find(name, node().bundle()));
  musicPlayer_->play();
}

void SlotSounds::playBaseMusic() {
  if (settings_.baseMusic) playMusic("base_music");
  else stopMusic();
}

void SlotSounds::stopMusic() {
  musicPlayer_->stop();
  // Without a clip `resumeMusic` does nothing, so stopped music stays away.
  musicPlayer_->setClip(nullptr);
}

void SlotSounds::lowerMusic(double share) { musicPlayer_->setVolume(share * AudioController::bgmVolume()); }

void SlotSounds::pauseMusic() { musicPlayer_->pause(); }

void SlotSounds::pauseMusicForWin() {
  // Unlike `stopMusic` this keeps the clip, so `resumeMusic` can start it anew.
  if (settings_.afterBigWin == GameSettings::Sound::AfterBigWin::Restarts) musicPlayer_->stop();
  else pauseMusic();
}

void SlotSounds::resumeMusic() {
  if (musicPlayer_->clip() && !musicPlayer_->isPlaying()) musicPlayer_->play();
}
