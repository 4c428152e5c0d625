/*
 * Draws plates cell by cell from weights instead of reel strips, and has pays_ rate them. drawSpin
 * keeps a fixed order: cells first, then waterfalls over them, then the pays, so a scatter under a
 * waterfall is gone before the wins are worked out.
 */
#include "practice/slots/games/dc/falls_rules.h"

#include "engine/time/random.h"
#include "practice/slots/kit/pay_tables.h"
#include "practice/slots/kit/spin_by_spin.h"
#include "practice/slots/kit/weights.h"

namespace practice {

JSON FallsRules::draw(Random& random) const {
  return drawSpinBySpin([&](bool free) { return drawSpin(free, random); });
}

JSON FallsRules::drawSpin(bool free, Random& random) const {
  const int stick = free ? 1 : 0;
  Numbers symbols = drawCells(stick, random);
  const Numbers weights = numbersOf(game_["own"][free ? "freeWaterfalls" : "waterfalls"].json());
  pourWaterfalls(symbols, drawFrom(weights, random), random);
  return spinOf(pays_, JSON{{"sid", stick}}, symbols);
}

FallsRules::Numbers FallsRules::drawCells(int stick, Random& random) const {
  const Numbers ids = numbersOf(game_["ids"].json()), counts = numbersOf(game_["sticks"][stick].json());
  const int reels = pays_.reels(), wild = game_["wild"].i(), scatter = game_["scatter"].i();
  Numbers symbols(reels * pays_.rows());
  for (int reel = 0; reel < reels; ++reel) {
    bool hasScatter = false;
    // A wild fits the inner reels only, a scatter only a reel that has none yet. Misfits are drawn
    // again, which keeps the fitting symbols in proportion to their weights; some symbol must fit,
    // or the loop would not end.
    const auto fits = [&](int id) { return id == wild ? reel > 0 && reel < reels - 1 : id != scatter || !hasScatter; };
    for (int cell = reel; cell < std::ssize(symbols); cell += reels) {
      do {
        symbols[cell] = ids[drawFrom(counts, random)];
      } while (!fits(symbols[cell]));
      hasScatter = hasScatter || symbols[cell] == scatter;
    }
  }
  return symbols;
}

void FallsRules::pourWaterfalls(Numbers& symbols, int count, Random& random) const {
  const int reels = pays_.reels(), middle = reels - 2, first = random.whole(0, middle);
  for (int turn = 0; turn < count; ++turn) {
    // Takes inner reels in turn and wraps round, so up to middle turns hit different ones: with 5
    // reels, first 2 and count 2, these are reels 3 and 1.
    for (int cell = 1 + (first + turn) % middle; cell < std::ssize(symbols); cell += reels) {
      symbols[cell] = game_["wild"].i();
    }
  }
}

}  // namespace practice
