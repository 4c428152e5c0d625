/*
 * Plays the board's sounds through separate players: a pool for effects, and one player each for
 * single sounds, the running loop and the train's tune. SetAudioPlayer() returns a pool number,
 * which the caller hands back to StopEffectAudio() to end a looping effect.
 */
#include "slot_games/sml/sounds.h"

#include "engine/engine.h"
#include "engine/time/random.h"

void SML_AudioController::describe(ClassTable<SML_AudioController>& table) {
  table.field("effectAudioPlayer", &SML_AudioController::effectAudioPlayer_)
      .field("AddWin01Player", &SML_AudioController::AddWin01Player_)
      .field("loopAudioPlayer", &SML_AudioController::loopAudioPlayer_)
      .field("bgmPlayer", &SML_AudioController::bgmPlayer_);
}

int SML_AudioController::SetAudioPlayer(bool loop, const std::string& name) {
  for (int number = 0; number < std::ssize(effectAudioPlayer_); ++number) {
    SoundSource& player = *effectAudioPlayer_[number];
    if (player.isPlaying()) continue;
    player.setClip(engine().sounds().find(name, node().bundle()));
    player.setLoops(loop);
    player.play();
    return number;
  }
  return -1;
}

int SML_AudioController::loopOneOf(const std::string& prefix, int count) {
  return SetAudioPlayer(true, prefix + "_" + std::to_string(engine().random().whole(0, count)));
}

void SML_AudioController::StopEffectAudio(int player) {
  if (player >= 0) effectAudioPlayer_.at(player)->stop();
}

// Leaves the running loop and the player of single sounds alone, so a win sound can ring out when
// the bar comes to rest. StopAll() silences those too.
void SML_AudioController::StopEffect() {
  bgmPlayer_->stop();
  for (const auto& player : effectAudioPlayer_) player->stop();
}

void SML_AudioController::StopAll() {
  StopEffect();
  StopLoop();
  AddWin01Player_->stop();
}
