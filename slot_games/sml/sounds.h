// The sounds of the board. They go by their names in content/1020/board.sounds.xml.
#pragma once

#include "engine/sound/sound_source.h"

class SML_AudioController : public Component {
public:
  static void describe(ClassTable<SML_AudioController>& table);

  // Over whatever else is heard.
  void playOnce(const std::string& name) { AddWin01Player_->playNamed(name); }

  // On the first free player of the pool, whose number it returns; with none free, -1 and silence.
  int SetAudioPlayer(bool loop, const std::string& name);
  int loopOneOf(const std::string& prefix, int count);  // "prefix_0", "prefix_1" … by chance
  void StopEffectAudio(int player);

  void StartLoop() { loopAudioPlayer_->play(); }
  void StopLoop() { loopAudioPlayer_->stop(); }
  void TrainBGM() { bgmPlayer_->play(); }

  void StopEffect();  // the pool and the train's tune
  void StopAll();

private:
  std::vector<Ref<SoundSource>> effectAudioPlayer_;
  Ref<SoundSource> AddWin01Player_, loopAudioPlayer_, bgmPlayer_;
};
