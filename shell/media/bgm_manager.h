// The client's own music and sound effects: one piece of music at a time, which goes on from scene to scene, and
// effects over it.
//
//   global().bgmManager->playBGM(bgm_);
//   global().bgmManager->playSE(coins_, true);
//   global().bgmManager->stopSE();
//
// All volumes here count from the player's own: what the player has switched off stays silent.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/sound/sound_source.h"

class BgmManager : public Component {
public:
  static void describe(ClassTable<BgmManager>& table);

  // A piece that plays already goes on undisturbed; one that was stopped goes on where it was.
  void playBGM(SoundPtr bgm);
  void stopBGM();

  // Once, over whatever else is heard; or again and again until `stopSE`. There is one looped effect at a time: another
  // one is heard only after `stopSE`.
  void playSE(SoundPtr se, bool isLoop = false);
  void stopSE();     // all effects
  void playCoins();  // gold has come that no game has paid

  void SetAudioVolume(double volume);  // of the music
  void ResetAudioVolume() { setVolume(1); }
  void setVolume(double vol);

  SoundPtr msgSound;  // for a message that has come in

private:
  Ref<SoundSource> audioSource_, effect_adioSource_;
  bool isPause_ = true, se_isPause_ = true;
};
