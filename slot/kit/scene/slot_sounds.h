// The sound players of a slot machine. Sounds go by name: the game's own, else the kit's.
#pragma once

#include "engine/base/event.h"
#include "engine/sound/sound_source.h"
#include "slot/kit/settings/game_settings.h"

class SlotSounds : public Component {
public:
  static void describe(ClassTable<SlotSounds>& table);

  Ref<SoundSource> lineAudioPlayer;  // the bar plays its line sounds on it
  Event<const std::string&> begins;  // each effect and each stop, by name

  void Install(const GameSettings::Sound& settings) { settings_ = settings; }
  // Silence, the low volume, and the first spin sound next.
  void reset();

  // "spin_0", "spin_1" … in turn.
  void playSpin();
  // One at a time: it ends the one before.
  void playEffect(const std::string& name);
  void stopEffect();
  // Those of the reels, which overlap. An empty name is silence.
  void playStop(const std::string& name);
  // Effects are louder in free games.
  void setLoud(bool loud);

  // From its beginning, again and again.
  void playMusic(const std::string& name);
  void playBaseMusic();  // silence in a game without
  void stopMusic();
  void lowerMusic(double share);  // of the volume that the player has set; 1 gives it back
  // These do nothing while there is no music.
  void pauseMusic();
  void pauseMusicForWin();  // the settings say whether it will go on or start anew
  void resumeMusic();

private:
  Ref<SoundSource> effectPlayer_, musicPlayer_;
  std::vector<Ref<SoundSource>> stopAudioPlayer_;
  GameSettings::Sound settings_;
  bool loud_ = false;
  int nextSpin_ = 0;
  std::size_t nextStop_ = 0;
};
