// How a double-up sounds and how it pays, whatever is guessed in it.
//
//   payout.take([this] { ExitGamble(); });   // counts the win into the top bar
//   payout.celebrate({});                    // at the limit: a long count under fireworks, then the closing mark
//   payout.hurry();                          // the player has pressed
//
// Its music plays while it is shown. Hidden, it falls silent and forgets what it was doing.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/sound/sound_source.h"

class Gamble_GameData;
class TakeRun;

class GamblePayout : public Component {
public:
  using Next = std::function<void()>;
  static void describe(ClassTable<GamblePayout>& table);

  // The most that can be won, in the money of the player's room.
  static double gambleMaxBet();

  // `done` follows half a second after the count, or with its end if it was hurried.
  void take(Next done);
  // `counted` is called as the closing mark begins to fade in; the layout says what the end of that fade calls.
  void celebrate(Next counted);
  void hurry();
  bool hasReachedLimit() const { return hasReachedLimit_; }
  void reset();

  void playEffect(const SoundPtr& sound);  // in place of the last one
  void Cheer() { playEffect(cheer_); }
  void setMusicVolume(double volume);  // while music is switched on
  void stopMusic() { music_->stop(); }
  void OnOpenFireWork();
  void OnCloseFireWork() { closeFireworks(true); }
  void MarkOpen();

  void shown() override;
  void hidden() override { reset(); }

private:
  void count(double seconds, Next next);
  void finishTake();
  void playMusic(const SoundPtr& music);
  void closeFireworks(bool atOnce);

  Ref<Gamble_GameData> gamedata_;
  Ref<TakeRun> takeRun_;
  Ref<SoundSource> music_, effects_;
  Ref<Node> mark_obj_;
  SoundPtr get_, getEnd_, bgm_, crackMachine_audio_, cheer_, fireword_;
  double runTime_ = 0.75, superRunTime_ = 0.25, crackMachineRunTime_ = 70.2;  // take, hurried take, limit
  double restTime_ = 0.5;                                                     // after a take that nobody hurries
  int fireworkType_ = 0;                                                      // 1 for a game that stands upright

  Next done_;
  Call resting_;
  bool isHurried_ = false, hasReachedLimit_ = false, hasFireworks_ = false;
};
