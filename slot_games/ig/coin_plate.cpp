/*
 * Turns the symbols of a spin into a `CoinPlate`. The three builders share `land` and differ in
 * which coins they count for the sound of each reel; `collect` is a later step on a built plate.
 * The list of collectors passes from one locked plate to the next, so that a coin which stays
 * collects only once.
 */
#include "slot_games/ig/coin_plate.h"

#include <algorithm>
#include <numeric>

namespace ig {

namespace {

// Reel by reel, each from the top.
CoinPlate::Cells cellsWith(const CoinPlate& plate, int coin) {
  CoinPlate::Cells found;
  for (int reel = 0; reel < reels; ++reel) {
    for (int cell = reel; cell < cells; cell += reels) {
      if (plate.coins[cell] == coin) found.push_back(cell);
    }
  }
  return found;
}

void land(CoinPlate& plate, const std::vector<int>& symbols) {
  for (int cell = 0; cell < cells; ++cell) {
    // A coin that stayed hides whatever rolls beneath it, even an added spin, and does not count
    // as landed.
    if (plate.coins[cell] >= 0) continue;
    if (symbols[cell] == addSpin) plate.addSpinIDX[cell] = addSpin;
    if (!isCoin(symbols[cell])) continue;
    plate.coins[cell] = symbols[cell];
    plate.landed.push_back(cell);
  }
}

void letAddedSpinsSound(CoinPlate& plate) {
  for (int cell = 0; cell < cells; ++cell) {
    // Replaces the count of coins on that reel, so this has to run after the counting.
    if (plate.addSpinIDX[cell] >= 0) plate.rollSoundIDX[cell % reels] = addSpinSound;
  }
}

}  // namespace

double CoinPlate::total() const { return std::accumulate(scatterGold.begin(), scatterGold.end(), 0.0); }

bool CoinPlate::isFull() const { return std::ranges::all_of(coins, isCoin); }

// The coins of the last two reels are heard only while six can still come together.
CoinPlate paidPlate(const std::vector<int>& symbols) {
  constexpr std::array<int, reels> neededBy{0, 0, 0, 3, 6};
  CoinPlate plate;
  land(plate, symbols);
  for (const int cell : cellsWith(plate, scatterIDX)) ++plate.rollSoundIDX[cell % reels];
  for (int reel = 0, sum = 0; reel < reels; ++reel) {
    // Silenced coins still count towards the sum. With 1, 0, 1, 1 and 2 coins by reel, the sum is
    // 3 at reel 3, which is heard, and 5 at reel 4, which falls short of 6 and is silent.
    sum += plate.rollSoundIDX[reel];
    if (sum < neededBy[reel]) plate.rollSoundIDX[reel] = 0;
  }
  return plate;
}

CoinPlate freePlate(const std::vector<int>& symbols) {
  CoinPlate plate;
  land(plate, symbols);
  for (const int cell : cellsWith(plate, scatterIDXB)) ++plate.rollSoundIDX[cell % reels];
  letAddedSpinsSound(plate);
  return plate;
}

CoinPlate lockedPlate(const std::vector<int>& symbols, const CoinPlate& before) {
  // Only coins and past collectors carry over; values, landed cells and collections start afresh.
  CoinPlate plate{.coins = before.coins, .collectors = before.collectors};
  land(plate, symbols);
  for (const int cell : plate.landed) ++plate.rollSoundIDX[cell % reels];
  letAddedSpinsSound(plate);
  return plate;
}

void collect(CoinPlate& plate) {
  // Every jade coin has its turn before the first amethyst, wherever they lie.
  for (const int kind : {scatterIDXB, scatterIDXC}) {
    for (const int cell : cellsWith(plate, kind)) {
      if (std::ranges::count(plate.collectors, cell) > 0) continue;
      CoinPlate::Cells givers = cellsWith(plate, scatterIDX);
      if (kind == scatterIDXC) {
        std::ranges::copy(cellsWith(plate, scatterIDXB), std::back_inserter(givers));
        const auto isAmethyst = [&](int earlier) { return plate.coins[earlier] == scatterIDXC; };
        // The collector itself is added only below, so it never gives to itself. With new
        // amethysts in cells 3 and 8, cell 8 also collects from 3, but not the other way round.
        std::ranges::copy_if(plate.collectors, std::back_inserter(givers), isAmethyst);
      }
      plate.collections.push_back({cell, std::move(givers)});
      plate.collectors.push_back(cell);
    }
  }
}

}  // namespace ig
