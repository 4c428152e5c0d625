/*
 * Draws a whole round at once: the paid spin, the free games that follow from it and perhaps a
 * turn of the wheel, all in one result.
 */
#include "practice/slots/bl/bl.h"

#include <algorithm>
#include <numeric>

#include "engine/time/random.h"
#include "practice/slots/pay_tables.h"

namespace practice {

namespace {

constexpr int bonusNeeded = 3;

}  // namespace

JSON BL::draw(const Spin& spin) {
  const ColumnRules::Plate paid = rules().draw(false, spin.random);
  std::vector<JSON> spins{recordOf(paid)};
  for (int left = spins.front()["free"].i(); left > 0; --left) {
    spins.push_back(drawFreeGame(spin.random));
    // Free games can win more of them: with 8 left and 2 won, the next pass starts with 9.
    left += spins.back()["free"].i();
  }
  const JSON result = resultOfSpins(spins);
  // Only the paid plate counts towards the bonus, whose win goes into the second part of the
  // total.
  if (std::ranges::count(paid.symbols, own()["bonusIDX"].i()) >= bonusNeeded) {
    const int value = turnWheel(spin.random);
    result.Add("bonus", JSON{{"win", amountOf(0, value)}});
    result.Set("totalWin", amountOf(result["totalWin"][0].i(), result["totalWin"][1].i() + value));
  }
  return {{"spinResult", result}};
}

JSON BL::drawFreeGame(Random& random) const {
  ColumnRules::Plate plate = rules().draw(true, random);
  const JSON record = recordOf(plate);
  // One free game in `changeOneIn` goes on to the mask. The record was made before the symbols
  // change.
  if (random.whole(0, own()["changeOneIn"].i()) > 0) return record;

  const int lastMask = own()["minBigPrizeIcon"].i(), face = random.whole(0, lastMask + 1);
  std::ranges::replace_if(plate.symbols, [&](int symbol) { return symbol <= lastMask || symbol == wild(); }, face);
  if (const int win = wayWinOf(face, plate.symbols)) {
    const JSON mask{{"win", amountOf(win, 0)}, {"id", face}, {"reels", rules().reelsOf(plate.symbols)}};
    record["prizes"].json().Add("mask", mask);
  }
  return record;
}

int BL::turnWheel(Random& random) const {
  const Numbers weights = numbersOf(own()["wheelWeights"].json());
  int place = 0;
  // Weights 5, 3, 2 and lot 6: 6 - 5 leaves 1, which is below 3, so place 1.
  for (int lot = random.whole(0, std::reduce(weights.begin(), weights.end())); lot >= weights[place]; ++place) {
    lot -= weights[place];
  }
  return own()["wheel"][place].i();
}

}  // namespace practice
