// The words in which a game and the control bar talk about a spin.
#pragma once

#include "slot/jackpots/jp_win.h"

#include <string>

// In the order of a round. The bar itself reports START_SPIN, START_TAKE and GAMBLE; the game all others.
enum class BarState {
  NONE,           // before the first report
  IDLE,           // the spin button works
  START_SPIN,     // the reply is awaited
  START_ROLL,     // the reels start; the report carries the win
  CAN_SKIP_ROLL,  // the stop button may stop them
  AFTER_ROLL,
  START_ANI,      // the win is shown, and the bar counts it up
  CAN_SKIP_ANI,   // that may be skipped
  AFTER_ANI,
  GAME_END,       // the win waits to be taken or gambled
  START_TAKE,     // it runs into the credit
  CAN_SKIP_TAKE,  // that may be cut short
  FINISH,
  GAMBLE,
};

enum class SlotType { NORMAL, FEATURE };  // a spin of the base game; one inside free games or a bonus
enum class PlayType { NORMAL, AUTO_NORMAL, AUTO_FAST, AUTO_GODSPEED, HOLDSPIN };

// What a game reports. It keeps one report for all of its rounds and changes what is new, so the rest still holds.
struct RoundReport {
  BarState state = BarState::NONE;
  SlotType slotType = SlotType::NORMAL;
  bool haveFree = false, haveBonus = false, haveJP = false;  // what this spin has won
  bool isTP = false;        // forbids fast play to skip the roll
  bool dontSkipMe = false;  // the same for the roll and for the show of the win

  double baseWin = 0;   // the part of the win that has been counted before
  double totalWin = 0;  // the win so far
  std::string totalWinSTR;

  // At GAME_END with `haveJP`.
  JpWin jpInitData;
  double finalJPwin = 0;  // all that was won, once the jackpot has been shown
  std::string finalJPwinSTR;
};

// Who asks for a stop: the bar at the end of its count-up, the player, or a fast play type.
enum class StopType { NORMAL, PLAYER, SKIP };

struct StopRequest {
  BarState state = BarState::NONE;  // the roll or the show of the win, whichever can be skipped
  StopType stopType = StopType::NORMAL;
  bool isOver8 = false;  // the win reaches the first level
};

// What the bar asks of a game's info window. The last two fetch its figures anew, and then call back.
enum class InfoRequest { Open, Close, NextPage, RefreshOpen, Refresh };
