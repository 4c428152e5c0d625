/*
 * Draws the paid spin, then its free games one after another, and joins their records with
 * resultOfSpins. The paid plate alone can open the wheel, whose value is added to the finished
 * total. drawFreeGame may also change the masks of a plate and record a second win for them.
 */
#include "practice/slots/games/bl/bl.h"

#include <algorithm>

#include "engine/time/random.h"
#include "practice/slots/kit/pay_tables.h"
#include "practice/slots/kit/weights.h"

namespace practice {

namespace {

constexpr int bonusNeeded = 3;

}  // namespace

JSON BL::draw(const Spin& spin) {
  const ColumnRules::Plate paid = rules().draw(false, spin.random);
  std::vector<JSON> spins{recordOf(paid)};
  for (int left = spins.front()["free"].i(); left > 0; --left) {
    spins.push_back(drawFreeGame(spin.random));
    // Games won on the way prolong the loop: with 10 left, a game that wins 5 makes it 15.
    left += spins.back()["free"].i();
  }
  const JSON result = resultOfSpins(spins);
  if (std::ranges::count(paid.symbols, own()["bonusIDX"].i()) >= bonusNeeded) {
    const int value = own()["wheel"][drawFrom(numbersOf(own()["wheelWeights"].json()), spin.random)].i();
    result.Add("bonus", JSON{{"win", amountOf(0, value)}});
    result.Set("totalWin", amountOf(result["totalWin"][0].i(), result["totalWin"][1].i() + value));
  }
  return {{"spinResult", result}};
}

JSON BL::drawFreeGame(Random& random) const {
  ColumnRules::Plate plate = rules().draw(true, random);
  const JSON record = recordOf(plate);
  if (random.whole(0, own()["changeOneIn"].i()) > 0) return record;

  const int lastMask = own()["minBigPrizeIcon"].i(), face = random.whole(0, lastMask + 1);
  // All masks and wilds take the same face. The first record stays as it was drawn, and a change
  // that wins nothing leaves no trace.
  std::ranges::replace_if(plate.symbols, [&](int symbol) { return symbol <= lastMask || symbol == wild(); }, face);
  if (const int win = wayWinOf(face, plate.symbols)) {
    const JSON mask{{"win", amountOf(win, 0)}, {"id", face}, {"reels", rules().reelsOf(plate.symbols)}};
    record["prizes"].json().Add("mask", mask);
  }
  return record;
}

}  // namespace practice
