// A round at a machine, from the reply of a spin to "IDLE". It is the only one that reports to the control bar.
//
// It knows nothing of reels or free games: it starts the `Plate`, lets `WinShow` show what was won, and asks each
// `Feature` whether the round goes on. It alone ends a round, once, whoever asks first: with "GAME_END" after a win,
// with "FINISH" after a feature that won nothing, with "IDLE" after a lost spin.
//
// The bar may answer a report before it returns, with a stop, a take or the next spin. So the state is always set
// first, and nothing follows a report that such an answer would make wrong.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "slot/bar/bar_state.h"

class Feature;
class SlotButtonController;
class SlotScene;

class SlotRound : public Component {
public:
  static void describe(ClassTable<SlotRound>&) {}

  Event<const RoundReport&> reports;  // each, before the bar, which is spared some
  Hook<bool()> haveFree;              // for a game that reports it without such a feature
  Hook<bool()> isCountedWin;          // the info window's counters stand still; unless set, at a feature and a mega win

  // ---- for the scene
  void Install(SlotScene& scene);
  // The player has sat down; a replay has no entry reply.
  void InitGameData(const JSON& entry);
  void onReplay(const JSON& record, std::function<void(bool entry)> done);
  void onReplayAgain();
  void onReplayExit(bool entry);

  // ---- for the show
  // The bar counts the win up; from now on it may ask for a stop.
  void announceWin(bool dontSkipMe);
  // For a show that tells the win itself: the bar counts nothing, and its stops count only while it is skippable.
  void offerStop(bool dontSkipMe);
  void setSkippable(bool skippable);
  // Waits in a show that is not skippable. The player's stop ends the wait, and the show goes on.
  Routine waitUnlessStopped(double seconds);
  // The show of this plate is over. It changes, a respin or a feature goes on, or else `ExitRound` may end the round.
  void AniEnd();
  void ExitRound();
  void endShow();  // both
  void endUnreportedShow();  // the same, without "AFTER_ANI"
  bool inFeature() const { return inFeature_; }
  bool hasWonFeature() const;

  // ---- for features, and for a plate that awaits the player
  // Rolls and shows the spin that the game's data has made the current one.
  void playFeaturePlate();
  // The same for a plate that belongs to the spin before it, be that paid or free: the next of a chain, or a draw.
  void playNextPlate() { startPlate(); }
  // For a feature with a screen of its own: a round of it begins; it counts that win, which a stop cuts short.
  void FreeStartRoll();
  void FreeStartAni(double lastTotalWin, double totalWin);
  void offerFeatureStop();  // the same, without the bar's count
  // The same count for all that the round has won, after its last plate.
  void announceTotal(double totalWin);
  Routine showGoodTimeReward();  // if the spin brought one
  void featureOver();

private:
  enum class State {
    Idle,
    RollingNoSkip,
    RollingCanSkip,
    RollBeforeEnd,
    AniNoSkip,
    AniCanSkip,
    AniSkip,
    AniWait,
    InFeature,  // between its plates
    AniCanSkipFree,
    CanExitRound,
    Over,  // take, double-up or jackpot
  };
  struct StopRule;
  static const StopRule stopRules[];

  SlotButtonController& bar() const;
  void bindBar();
  void OnBgmResume();
  void report(BarState state);
  void reportIdle();
  void setWin(double baseWin, double totalWin);
  void setFeatures();
  void clearMachine();

  void OnSpin();
  void startPlate();
  void CanSkipSlotDone();
  void RollEnd();
  Routine changePlate();
  Routine endLostSpin(bool wasStopped);
  Routine OnReSpin();
  void askFeatures();
  void OnTake();
  void OnGamble();
  void onGambleTake();
  void OnJPInit(const JpWin& jpInitData, std::function<void()> exit);
  void SetStateFinish();
  void WaitNextSlot();

  void OnStop(const StopRequest& request);
  bool ignoresStop() const;
  void stopPlate();
  void endShowAfterScatters();
  void endShowAfterLine();
  void skipShow();
  void skipFeatureShow();
  void skipFeatureCount();
  void skipWait() { state_ = State::AniNoSkip; }

  SlotScene* scene_ = nullptr;
  State state_ = State::Idle;
  bool inFeature_ = false;
  bool hasReportedRoll_ = false;  // in this round
  Ref<Feature> feature_;  // the last that had the machine
  RoundReport spinTypeData_;  // the one of all reports: each changes what is new
  std::function<void(bool)> replayCallback_;
};
