// The words of the control bar as text, for tests that compare whole rounds.
#pragma once

#include "slot/bar/bar_state.h"

#include <algorithm>
#include <array>
#include <string>

namespace bar_names {

// The place of a word is the value of its BarState, so a state added or moved in the enum must be
// added or moved here too.
inline constexpr std::array states{"NONE",       "IDLE",          "START_SPIN",   "START_ROLL", "CAN_SKIP_ROLL",
                                   "AFTER_ROLL", "START_ANI",     "CAN_SKIP_ANI", "AFTER_ANI",  "GAME_END",
                                   "START_TAKE", "CAN_SKIP_TAKE", "FINISH",       "GAMBLE"};
inline constexpr std::array slotTypes{"NORMAL", "FEATURE"};
inline constexpr std::array stopTypes{"NORMAL", "PLAYER", "SKIP"};

}  // namespace bar_names

// Value 5 gives AFTER_ROLL. A value past the end makes at() throw, but words in the wrong order go
// unnoticed.
inline std::string nameOf(BarState state) { return bar_names::states.at(static_cast<std::size_t>(state)); }
inline std::string nameOf(SlotType type) { return bar_names::slotTypes.at(static_cast<std::size_t>(type)); }
inline std::string nameOf(StopType type) { return bar_names::stopTypes.at(static_cast<std::size_t>(type)); }
