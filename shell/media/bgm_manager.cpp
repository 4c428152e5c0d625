/*
 * Drives two sound sources, one for music, which is paused and resumed, and one for effects, which
 * is stopped outright. Each has a flag that says whether it needs `play`, so that repeated
 * requests don't start again what runs already.
 */
#include "shell/media/bgm_manager.h"

#include "engine/engine.h"
#include "shell/media/audio_controller.h"

void BgmManager::describe(ClassTable<BgmManager>& table) {
  table.field("audioSource", &BgmManager::audioSource_)
      .field("effect_adioSource", &BgmManager::effect_adioSource_)
      .field("msgSound", &BgmManager::msgSound);
}

void BgmManager::playBGM(SoundPtr bgm) {
  if (audioSource_->clip() != bgm) {
    audioSource_->stop();  // else a paused piece would go on
    audioSource_->setClip(std::move(bgm));
    // A new piece counts as paused, so that the next line starts it even if the old one was
    // playing.
    isPause_ = true;
  }
  if (std::exchange(isPause_, false)) audioSource_->play();
}

void BgmManager::stopBGM() {
  audioSource_->pause();
  isPause_ = true;
}

void BgmManager::playSE(SoundPtr se, bool isLoop) {
  // Leaves the clip and the flag of the looped effect as they are.
  if (!isLoop) return effect_adioSource_->playOnce(std::move(se));
  effect_adioSource_->setLoops(true);
  effect_adioSource_->setClip(std::move(se));
  if (std::exchange(se_isPause_, false)) effect_adioSource_->play();
}

void BgmManager::stopSE() {
  effect_adioSource_->stop();
  se_isPause_ = true;
}

void BgmManager::playCoins() { playSE(engine().sounds().find("coins_few", "common")); }

void BgmManager::SetAudioVolume(double volume) { audioSource_->setVolume(volume * AudioController::bgmVolume()); }

void BgmManager::setVolume(double vol) {
  // Both volumes are scaled by the player's own: 0.5 here with a player's 0.4 gives 0.2.
  SetAudioVolume(vol);
  effect_adioSource_->setVolume(vol * AudioController::soundVolume());
}
