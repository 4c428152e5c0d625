/*
 * Converts the enums of a round to their names and back. Both directions share one table for each
 * enum, in which the position of a name is the value of its enumerator.
 */
#include "slot/bar/bar_state.h"

#include <algorithm>
#include <array>

namespace {

template <std::size_t count> using Names = std::array<std::string_view, count>;

// A new state has to be entered here at the same position as in `BarState`, and the count raised;
// otherwise later names shift to the wrong values.
constexpr Names<14> stateNames{"NONE",       "IDLE",          "START_SPIN",   "START_ROLL", "CAN_SKIP_ROLL",
                               "AFTER_ROLL", "START_ANI",     "CAN_SKIP_ANI", "AFTER_ANI",  "GAME_END",
                               "START_TAKE", "CAN_SKIP_TAKE", "FINISH",       "GAMBLE"};
constexpr Names<2> slotTypeNames{"NORMAL", "FEATURE"};
constexpr Names<3> stopTypeNames{"NORMAL", "PLAYER", "SKIP"};

template <class Enum> std::optional<Enum> named(const auto& names, std::string_view name) {
  // The match is exact, capitals included: "START_ROLL" is found at 3, while "start_roll" gives
  // nothing.
  const auto found = std::ranges::find(names, name);
  if (found == names.end()) return std::nullopt;
  return static_cast<Enum>(found - names.begin());
}

}  // namespace

// The value is not checked against the table, so it must be one of the enumerators.
std::string_view nameOf(BarState state) { return stateNames[static_cast<std::size_t>(state)]; }
std::string_view nameOf(SlotType type) { return slotTypeNames[static_cast<std::size_t>(type)]; }
std::string_view nameOf(StopType type) { return stopTypeNames[static_cast<std::size_t>(type)]; }

std::optional<BarState> barStateNamed(std::string_view name) { return named<BarState>(stateNames, name); }
std::optional<SlotType> slotTypeNamed(std::string_view name) { return named<SlotType>(slotTypeNames, name); }
std::optional<StopType> stopTypeNamed(std::string_view name) { return named<StopType>(stopTypeNames, name); }
