/*
 * Builds the board's settings from JSON on top of the struct's defaults, so an absent key changes
 * nothing. Tables go through one reader, which takes a table whole or keeps the default and names
 * the mistake. Single times go through a list of member pointers and are clamped in silence.
 */
#include "slot_games/sml/board_settings.h"

#include "slot_games/sml/lamps.h"

#include <algorithm>

namespace {

using Self = BoardSettings;

constexpr std::pair<const char*, double Self::*> times[] = {
    {"barNoticeRate", &Self::barNoticeRate},
    {"give1Rate", &Self::give1Rate},
    {"give2Rate", &Self::give2Rate},
    {"trainRate", &Self::trainRate},
    {"trainRunRate", &Self::trainRunRate},
    {"treasureBowlRate", &Self::treasureBowlRate},
    {"autoNoneWaitTime", &Self::autoNoneWaitTime},
    {"autoWinWaitTime", &Self::autoWinWaitTime},
    {"autoWinOnShareWaitTime", &Self::autoWinOnShareWaitTime},
};

struct Reader {
  const JSON& own;
  std::vector<std::string>& mistakes;

  template <class Number>
  void table(const std::string& key, std::vector<Number>& into, double from, double to, auto fitsLength) const {
    if (!own.has(key)) return;
    std::vector<Number> found;
    // Clamping first keeps the cast to int within its range, while -1 and 1e6 still lie outside
    // each range that read asks for, so a wild entry is refused and not bent into a valid one.
    for (const auto& entry : own[key]) found.push_back(static_cast<Number>(std::clamp(entry.value.d(), -1.0, 1e6)));
    const bool inRange = std::ranges::all_of(found, [=](Number one) { return one >= from && one <= to; });
    if (!inRange) mistakes.push_back('"' + key + "\" has an entry out of range");
    else if (!fitsLength(static_cast<int>(found.size()))) mistakes.push_back('"' + key + "\" has a wrong length");
    else into = std::move(found);
  }
};

// With any other length the light, or the frame, would come to rest beside its stop.
bool slowsLightDown(int length) { return (2 * length + Chaser::slowDownOffset) % Lamps::perRing == 0; }
bool slowsFrameDown(int length) { return length % 4 == 2; }

}  // namespace

BoardSettings BoardSettings::read(const JSON& own, std::vector<std::string>& mistakes) {
  constexpr double shortest = 0.001, longest = 10;
  BoardSettings board;
  const Reader in{own, mistakes};
  in.table("mPathObjNum", board.mPathObjNum, 0, 99, [](int length) { return length == 2 * Lamps::perRing; });
  // Entries are places on the long route, not lamp numbers, and an empty path is accepted.
  in.table("treasureBowlPath", board.treasureBowlPath, 0, Lamps::longRouteLength - 1, [](int) { return true; });
  // One light sets out on each tick of the speed-up, and alpha holds three.
  in.table("startRate", board.startRate, shortest, longest, [](int length) { return length >= 3; });
  // Nine entries pass, as 2 * 9 + 6 = 24 is one full ring; ten give 26 and are refused.
  in.table("arrivalRate", board.arrivalRate, shortest, longest, slowsLightDown);
  in.table("frameRate", board.frameRate, shortest, longest, slowsFrameDown);
  in.table("gambleRunRate", board.gambleRunRate, shortest, longest, slowsFrameDown);
  for (const auto& [key, time] : times) {
    if (own.has(key)) board.*time = std::clamp(own[key].d(), shortest, longest);
  }
  if (own.has("laps")) board.laps = std::clamp(own["laps"].i(), 0, 9);
  if (own.has("betBoundary")) board.betBoundary = own["betBoundary"].i();
  if (own.has("isReset")) board.isReset = own["isReset"].boolean();
  return board;
}
