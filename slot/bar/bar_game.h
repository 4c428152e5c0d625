// All that a game sets on the control bar.
//
// `InstallObj` makes the record anew from a `BarSetup`; the game then fills in its delegates. It ends with the game's
// scene, so nothing leaks into the next game and the bar never calls one that is gone. A delegate that is not set does
// nothing.
#pragma once

#include "engine/base/event.h"
#include "engine/drawing/picture.h"
#include "engine/sound/sounds.h"
#include "engine/text/typesetter.h"
#include "session/json/json.h"
#include "slot/bar/bar_state.h"
#include "slot/bar/spin_reader.h"
#include "slot/bar/win_levels.h"

#include <string>
#include <vector>

class EffectManager;
class View;

// What the bar has to know when it is installed.
struct BarSetup {
  std::string game_id;
  SpinReader* game_data = nullptr;  // lives as long as the scene
  Ref<EffectManager> effect;
  Ref<View> camera;                 // shows layer 5, and while a round runs layer 9 too
  std::optional<Typeface> font;     // of the pay equations
  AtlasPtr symbols;                 // pictures that stand for symbols in them, as "pay_07"

  // What auto-spin can stop at.
  bool haveFree = true, haveBonus = false, haveJP = true, haveCustom = false;
  std::vector<std::string> freeChoiceTexts;    // kinds of free games, which auto-spin may choose in advance
  std::vector<double> specialSkipBigWinValue;  // four multiples, in place of those below which it skips a big win

  bool commonGameHaveBGM = false;  // the base game has music too
  bool haveAddBetBtn = false;      // it has buttons that step the bet
  bool immediateAddLess = true;    // and switches them on and off itself
  Hook<JSON()> specialSpin;        // gives "modeOpts": such a game has its own bets, see `SetSpecialSpinTotalBet`
};

struct BarGame : BarSetup {
  using Next = std::function<void()>;

  // ---- the round. Each is answered with the report named.
  Hook<void(int freeSpin)> OnSpin;             // the reply is read; -1. START_ROLL
  Hook<void(const StopRequest& stop)> OnStop;  // AFTER_ROLL or AFTER_ANI, in its own time
  Hook<void()> OnTake;                         // CAN_SKIP_TAKE
  Hook<void()> SetStateFinish;                 // FINISH
  Hook<void()> OnFinish;                       // IDLE
  Hook<void()> OnGamble;                       // FINISH after the double-up; unless set, none is offered
  Hook<void(const JpWin& jpInitData, Next exit)> OnJpInit;  // shows the jackpot, then calls `exit`

  Hook<void(InfoRequest request, BarState state, Next next)> OnInfo;  // `next` is empty but for a refresh
  Hook<void()> onBgmPause, onBgmResume;                               // around a celebration
  Hook<void(double share)> onBgmVolume;                               // `winAudioVolume` for a count-up, then 1

  // ---- replays
  Hook<void()> onReplayDone, onReplayAgain;
  Hook<void(bool entry)> onReplayExit;  // `entry`: the player wants to play this game now
  Hook<void(bool)> CustomWinFrame;      // the picture of the recorded player has come

  // ---- what only some games need
  Hook<bool()> CustomAutoStopEvent;  // the game's own reason to end auto-spin
  Hook<bool()> CustomInfoUpdate;     // whether the info window has to be refreshed after this win
  Hook<double()> CustomTakeTime;     // seconds
  Hook<bool()> refusesSpin;          // asked before the player begins a spin, hold-spin or auto-spin
  Hook<bool()> ignoresStop;          // whether `OnStop` would do nothing at the player's press
  Hook<void()> OnStopAfterRoll;      // a stop between AFTER_ROLL and the next report, of which `OnStop` hears nothing
  Hook<void()> On208;                // the credit was too low
  Hook<void()> OnStartAuto, onReleaseAuto;
  Hook<void()> OnSetBetDo, OnSetTip;  // the bet has changed; a machine was entered
  Hook<void(int level)> OnAddBetDo, OnLessBetDo;
  Hook<void()> beforeStartBtnMoveOut;
  Hook<void(const JSON& entryReply)> randStateInfo;  // for the scene base to call

  WinLevels levels;
  std::string equationFormat;     // of the win in a pay equation
  bool haveDoubleGamble = false;  // replies tell in "hasNextGamble" how far a win may be gambled
  bool under8Skip = false;        // wins below the first level are never shown at length

  // ---- times and sounds. They begin as those of the bar's layout.
  std::vector<double> take_time;   // of a count-up, by sound level
  std::vector<SoundPtr> take_clip;
  SoundPtr takeLoop_clip, takeDone_clip, fgUnder8_clip;
  double tweenRunNum_time = 0.5;   // of a take
  double autoWait_time = 0.01;     // before a take that begins by itself
  double winAudioVolume = 1;       // of the music during a count-up

  // By sound level. -1 has no sound and the shortest time.
  double takeTime(int level) const;
  SoundPtr takeClip(int level) const;
};
