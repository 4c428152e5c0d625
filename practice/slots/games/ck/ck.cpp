/*
 * Draws spins whose free games lay one symbol over whole reels before the lines are paid. drawSpin
 * keeps two sets of cells: the landed ones for scatters, the replaced ones for lines and full
 * plates. drawReplacement only chooses the reels; drawSpin applies the choice and records it as
 * "rp".
 */
#include "practice/slots/games/ck/ck.h"

#include <algorithm>

#include "engine/time/random.h"
#include "practice/slots/kit/pay_tables.h"
#include "practice/slots/kit/spin_by_spin.h"
#include "practice/slots/kit/weights.h"

namespace practice {

JSON CK::draw(const Spin& spin) {
  return {{"spinResult", drawSpinBySpin([&](bool free) { return drawSpin(free, spin.random); })}};
}

// Scatters count where they land, also on a reel that is replaced.
JSON CK::drawSpin(bool free, Random& random) const {
  const auto [stops, landed] = rules().draw(free, random);
  const JSON plate{{"strips", stops}};
  std::vector<int> symbols = landed;
  if (free) {
    const std::vector<int> replace = drawReplacement(random);
    plate.Add("rp", replace);
    for (std::size_t cell = 0; cell < symbols.size(); ++cell) {
      // Cells run row by row, so with 5 reels cell 7 belongs to reel 2. A -1 keeps what landed.
      if (const int symbol = replace[cell % replace.size()]; symbol >= 0) symbols[cell] = symbol;
    }
  }
  const JSON prizes = prizesOf({.prizes = rules().lines().prizesOf(symbols)});
  if (const JSON whole = rules().allPlateOf(symbols)) prizes.Add("allplate", whole);
  const JSON spin{{"plate", plate}, {"prizes", prizes}};
  addScatters(spin, rules(), landed);
  return spin;
}

std::vector<int> CK::drawReplacement(Random& random) const {
  const int symbol = anyOf(own()["replacing"], random);
  const int count = drawFrom(numbersOf(own()["replacedReels"].json()), random) + 1;
  // Reels are picked until count of them are filled; a repeated pick changes nothing. The count
  // must not exceed the number of reels, or the loop would not end.
  std::vector<int> replace(rules().reels(), -1);
  while (std::ranges::count(replace, symbol) < count) replace[random.whole(0, rules().reels())] = symbol;
  return replace;
}

}  // namespace practice
