/*
 * Turns the server's flags for a round into the kind of show, the areas that win and the stops of
 * arrow and wheel for up to four prizes; the kind is settled first, because the winning areas and
 * the prizes depend on it.
 */
#include "table_games/party_animal/session/pa_game_data.h"

#include "engine/time/random.h"

using namespace pa;

namespace {

int patternOf(const Grid& flags) {
  for (int row = 0; row < colours; ++row) {
    // A full colour is looked for first: row 0 gives 7 and row 2 gives 5. After that cell 3 gives
    // 1 and cell 0 gives 4.
    if (flags.of(row, 0) && flags.of(row, 1) && flags.of(row, 2) && flags.of(row, 3)) return 7 - row;
  }
  for (int cell = animals - 1; cell >= 0; --cell) {
    if (flags.of(0, cell) && flags.of(1, cell) && flags.of(2, cell)) return animals - cell;
  }
  return paGameData::Common;
}

}  // namespace

void paGameData::ParseGameData(const JSON& opt, Random& random) {
  const Grid flags = readGrid(opt["winFlag"]);
  const int winType = opt["winType"].i(), extra = opt["extra"].i();
  const bool multiplies = (winType == 1 || winType == 2) && extra > 1;
  mShowtype = winType == 5 ? GrandSlam : !multiplies ? patternOf(flags) : winType == 1 ? Double : BetDouble;
  doubleNum = multiplies ? extra : 0;
  // A grand slam pays all animals, though it marks but one of each colour.
  for (int area = 0; bool& won : won_) {
    const bool isAnimal = area < areaOf(rollRow, 0);
    won = flags.of(area++) > 0 || (IsAllPrize() && isAnimal);
  }

  prizes.clear();
  for (int row = 0; row < colours; ++row) {
    for (int cell = IsAllPrize() ? animals - 1 : 0; cell < animals; ++cell) {
      if (flags.of(row, cell) == 0 || prizes.size() == mostPrizes) continue;
      // The flag is the ticket counted from 1: 1 gives 0, 24 gives 23, and 25 starts again at 0.
      const int ticket = static_cast<int>((flags.of(row, cell) - 1) % wheelSlots);
      // Each animal has six slots, and one is drawn: cell 1 is item 2, so a draw of 3 gives slot 3
      // × 4 + 2 = 14.
      const int slot = random.whole(0, wheelSlots / animals) * animals + itemOfCell(cell);
      prizes.push_back({row, itemOfCell(cell), ticket, slot});
    }
  }
  for (int cell = 0; cell < rollTypes; ++cell) {
    if (flags.of(rollRow, cell) > 0) targetRollType = cell;
  }
}
