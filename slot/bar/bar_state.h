// The words in which a game and the control bar talk about a spin.
#pragma once

#include <optional>
#include <string_view>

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

// Who asks for a stop: the bar at the end of its count-up, the player, or a fast play type.
enum class StopType { NORMAL, PLAYER, SKIP };

// In records they all travel as their names.
std::string_view nameOf(BarState state);
std::string_view nameOf(SlotType type);
std::string_view nameOf(StopType type);
std::optional<BarState> barStateNamed(std::string_view name);
std::optional<SlotType> slotTypeNamed(std::string_view name);
std::optional<StopType> stopTypeNamed(std::string_view name);

// What the bar asks of a game's info window. The last two fetch its figures anew, and then call back.
enum class InfoRequest { Open, Close, NextPage, RefreshOpen, Refresh };
