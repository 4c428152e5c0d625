/*
 * Turns one reply into a chain of plates, the first in `into` and the rest in its respins. For
 * each plate the symbols are read first, then the prizes of the open rows; the full wild reels
 * found there decide which reels stand in the next. The win is handed along the same chain.
 */
#include "slot_games/dz/plates.h"

#include "slot/kit/reply/plate_reply.h"
#include "slot/kit/reply/prize_reply.h"

#include <algorithm>

namespace dz {

namespace {

constexpr int mostPlates = 4;

// The first plate has the bare name, those after it a number: "strips", "strips1", "strips2".
std::string keyOf(const char* name, int plate) { return name + (plate > 0 ? std::to_string(plate) : ""); }

bool readSymbols(const JSON::Value& stops, const GameSettings& game, const SlotGameData::Strips& strips, int closedRows,
                 SlotData& into) {
  const JSON fromTop(0);
  // Reading begins at the top row, so the stop moves up by the closed rows: stop 10 with 3 closed
  // starts at 7, and 10 lands in the first open row.
  for (const auto& [name, stop] : stops) fromTop.Add(JSON::Parse({stop[0].d(), stop[1].d(), stop[2].d() - closedRows}));
  return readPlateAtStops(JSON{{"strips", fromTop}}, game, strips, [](int, int) { return true; }, into);
}

// While they are looked for, the closed rows are empty.
void findPrizes(const JSON::Value& ways, const GameSettings& game, Stake stake, int closedRows, SlotData& into) {
  std::fill_n(into.reels.begin(), closedRows * reels, -1);
  readWayPrizes(ways, game, stake, into);
  findScatters(game, into);
  // Each reel counts as full until an open cell without a wild clears its flag.
  std::ranges::fill(into.wild_flag, 1);
  for (int cell = closedRows * reels; cell < rows * reels; ++cell) {
    if (into.reels[cell] != game.wild) into.wild_flag[cell % reels] = 0;
  }
  into.reels = into.first_reels;
}

SpinData respinAfter(const SlotData& before) {
  SpinData respin{.slotdata = SlotData(rows, reels), .lastTotalWin = before.addWin};
  for (int reel = 0; reel < reels; ++reel) {
    if (before.wild_flag[reel] == 1) respin.standingReels.push_back(reel);
  }
  return respin;
}

}  // namespace

// The scatters pay once in a spin: on the first plate that has enough of them, else on the last.
bool readPlates(const JSON& result, const GameSettings& game, const SlotGameData::Strips& strips, Stake stake,
                int closedRows, SpinData& into) {
  const JSON::Value &stops = result["plate"], &prizes = result["prizes"];
  // Further plates are read up to the number in "c", to mostPlates, or to the first missing key.
  int count = 1;
  while (count < std::min(stops["c"].i(), mostPlates) && stops.has(keyOf("strips", count))) ++count;

  into.respins.clear();
  bool scattersPaid = false;
  for (int place = 0; place < count; ++place) {
    // The push can move the respins in memory, so `plate` is taken only afterwards, from the new
    // last one.
    if (place > 0) into.respins.push_back(respinAfter(into.last().slotdata));
    SlotData& plate = into.last().slotdata;
    plate.addWin = into.last().lastTotalWin;
    if (!readSymbols(stops[keyOf("strips", place)], game, strips, closedRows, plate)) return false;
    findPrizes(prizes[keyOf("xWay", place)], game, stake, closedRows, plate);
    const bool mayPay = plate.scatter_count >= game.scattersNeeded || place == count - 1;
    // The flag is set only when mayPay holds. With 3 needed and counts of 2, 3 and 3, the second
    // plate pays and the third does not.
    if (mayPay && !std::exchange(scattersPaid, true)) readScatterPrize(prizes["scatter"], game.scatter, stake, plate);
    sortPrizesByWin(game, plate);
  }
  return true;
}

}  // namespace dz
