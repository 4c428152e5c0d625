/*
 * Draws a whole round: first the places of the wilds, then the spins through drawSpinBySpin. Paid
 * spins get no wilds; all free games of the round share the same places. drawSpin lets drawStops
 * fill the symbols, lays the wilds over them and only then judges the plate.
 */
#include "practice/slots/games/bcgm/star_rules.h"

#include <algorithm>

#include "practice/slots/kit/pay_tables.h"
#include "practice/slots/kit/spin_by_spin.h"
#include "practice/slots/kit/weights.h"

namespace practice {

JSON StarRules::draw(Random& random) const {
  Numbers wilds = drawWilds(random);
  const JSON result = drawSpinBySpin([&](bool free) { return drawSpin(free, free ? wilds : Numbers(), random); });
  // Makes the count even: three wilds on a plate of 15 cells get place 15 as a fourth. This must
  // follow the drawing, since the spins use the same list and would look that place up in
  // "wildPosConversion".
  if (wilds.size() % 2 == 1) wilds.push_back(pays_.reels() * pays_.rows());  // a place that no plate has means nothing
  if (result.has("free")) result["free"].json().Add("wild", wilds);
  return result;
}

StarRules::Numbers StarRules::drawWilds(Random& random) const {
  const int count = drawFrom(numbersOf(game_["own"]["fallingWilds"].json()), random);
  Numbers places;
  // Places are drawn again until they differ, so no weight may stand for more wilds than there are
  // cells.
  while (std::ssize(places) < count) {
    const int place = random.whole(0, pays_.reels() * pays_.rows());
    if (std::ranges::count(places, place) == 0) places.push_back(place);
  }
  return places;
}

JSON StarRules::drawSpin(bool free, const Numbers& wilds, Random& random) const {
  Numbers symbols(pays_.reels() * pays_.rows());
  const JSON stops = drawStops(free, symbols, random);
  // A wild hides what landed under it, also a scatter, which then wins no free game below.
  for (const int place : wilds) symbols[game_["own"]["wildPosConversion"][place].i()] = game_["wild"].i();

  const JSON prizes, spin{{"plate", JSON{{"strips", stops}, {"reels", pays_.reelsOf(symbols)}}}, {"prizes", prizes}};
  if (const JSON line = leftLinesOf(pays_, symbols)) prizes.Add("line", line);
  if (const JSON whole = pays_.allPlateOf(symbols)) prizes.Add("all", whole);
  if (const int win = free ? 0 : pays_.scatterWinOf(symbols)) prizes.Add("scatter", JSON{{"win", amountOf(0, win)}});
  const int scatters = static_cast<int>(std::ranges::count(symbols, game_["scatter"].i()));
  if (const int games = free ? scatters : pays_.freeGamesOf(symbols)) spin.Add("free", games);
  return spin;
}

// [strip, start, stop] for each row of each reel.
JSON StarRules::drawStops(bool free, Numbers& symbols, Random& random) const {
  const int scatter = game_["scatter"].i();
  std::vector<std::vector<Numbers>> stops(pays_.reels());
  for (int reel = 0; reel < pays_.reels(); ++reel) {
    const int number = game_[free ? "freeStripOfCell" : "stripOfCell"][reel].i();
    const JSON::Value& strip = game_["strips"][number];
    bool hasScatter = false;
    // Goes down one reel: with five reels, reel 2 has cells 2, 7 and 12. After its first scatter,
    // further ones are drawn again, so each strip needs some other symbol.
    for (int cell = reel; cell < std::ssize(symbols); cell += pays_.reels()) {
      int stop = random.whole(0, strip.count());
      while (hasScatter && strip[stop].i() == scatter) stop = random.whole(0, strip.count());
      symbols[cell] = strip[stop].i();
      hasScatter = hasScatter || symbols[cell] == scatter;
      // The start is drawn by itself and has no effect on the symbols.
      stops[reel].push_back({number, random.whole(0, strip.count()), stop});
    }
  }
  return JSON::Value(stops).json();
}

}  // namespace practice
