/*
 * Draws rounds whose free games pay by a growing multiplier. draw keeps one Multiplier for the
 * round: the paid spin sets its step by the colour that lands on the last reel, and each free spin
 * pays by its value and then may raise it.
 */
#include "practice/slots/games/ksj/ksj.h"

#include "practice/slots/kit/pay_tables.h"
#include "practice/slots/kit/spin_by_spin.h"
#include "practice/slots/kit/weights.h"

namespace practice {

JSON TreasureRules::draw(Random& random) const {
  Multiplier multiplier;
  return drawSpinBySpin([&](bool free) { return drawSpin(free, multiplier, random); });
}

// The strips have red scatters only, so the plate is paid before it is coloured.
JSON TreasureRules::drawSpin(bool free, Multiplier& multiplier, Random& random) const {
  ColumnRules::Plate drawn = columns_.draw(free, random);
  const JSON plate{{"strips", drawn.stops}}, prizes;
  const JSON spin{{"plate", plate}, {"prizes", prizes}};
  if (const JSON lines = leftLinesOf(columns_, drawn.symbols, multiplier.value)) prizes.Add("line", lines);
  if (const int games = columns_.freeGamesOf(drawn.symbols); games > 0) {
    prizes.Add("scatter", JSON{{"win", amountOf(0, columns_.scatterWinOf(drawn.symbols))}});
    spin.Add("free", games);
  }
  if (free) {
    spin.Add("x", multiplier.value);
    // Raised after paying, so it counts from the next spin. With a step of 2, successive line wins
    // pay 1, 3 and 5 times.
    if (prizes.has("line")) multiplier.value += multiplier.step;
  } else {
    multiplier.step = game_["own"]["multiplierSteps"][drawColours(drawn, plate, random)].i();
  }
  plate.Add("reels", columns_.reelsOf(drawn.symbols));
  return spin;
}

// Gives the colour that has landed, from 0 for red.
int TreasureRules::drawColours(ColumnRules::Plate& drawn, const JSON& plate, Random& random) const {
  const std::vector<int> strip = numbersOf(game_["strips"][drawn.stops.back().front()].json());
  const std::vector<int> weights = numbersOf(game_["own"]["colourWeights"].json());
  const int red = game_["scatter"].i(), length = static_cast<int>(strip.size()), stop = drawn.stops.back().back();
  std::vector<std::vector<int>> replace;
  // Stays 0, as for red, if no scatter lands.
  int landed = 0;
  for (int position = 0; position < length; ++position) {
    if (strip[position] != red) continue;
    // The strip is a ring: with length 30 and stop 28, position 29 is row 1 and position 1 is row
    // 3, below a plate of three rows. Scatters off the plate are coloured and listed too.
    const int colour = drawFrom(weights, random), row = (position - stop + length) % length;
    replace.push_back({position, red + colour});
    if (row >= columns_.rows()) continue;
    drawn.symbols[(row + 1) * columns_.reels() - 1] = red + colour;
    landed = colour;
  }
  plate.Add("replace", replace);
  return landed;
}

}  // namespace practice
