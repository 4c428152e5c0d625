/*
 * Draws a round by handing drawSpin to drawSpinBySpin, which tells it whether a spin is free.
 * drawSpin takes stops and symbols from the column rules, lets drawReplacement cover some reels in
 * free games, and judges the lines on the changed symbols. The reply keeps the stops, from which
 * lastReels reads the landed symbols again.
 */
#include "practice/slots/ck/ck.h"

#include <algorithm>

#include "engine/time/random.h"
#include "practice/slots/line_game.h"
#include "practice/slots/pay_tables.h"
#include "practice/slots/spin_by_spin.h"
#include "practice/slots/weights.h"

namespace practice {

JSON CK::draw(const Spin& spin) {
  return {{"spinResult", drawSpinBySpin([&](bool free) { return drawSpin(free, spin.random); })}};
}

JSON CK::lastReels(const JSON& spinResult, int) const {
  return rules_.reelsOf(rules_.symbolsAt(spinResult["plate"]["strips"].json()));
}

// Scatters count where they land, also on a reel that is replaced.
JSON CK::drawSpin(bool free, Random& random) const {
  const auto [stops, landed] = rules_.draw(free, random);
  const JSON plate{{"strips", stops}};
  std::vector<int> symbols = landed;
  if (free) {
    const std::vector<int> replace = drawReplacement(random);
    plate.Add("rp", replace);
    // Cells run row by row, so the remainder gives the reel: with five reels, cell 7 lies on reel
    // 2.
    for (std::size_t cell = 0; cell < symbols.size(); ++cell) {
      if (const int symbol = replace[cell % replace.size()]; symbol >= 0) symbols[cell] = symbol;
    }
  }
  const JSON prizes = prizesOf({.prizes = rules_.lines().prizesOf(symbols)});
  if (const JSON whole = rules_.allPlateOf(symbols)) prizes.Add("allplate", whole);
  if (const int win = rules_.scatterWinOf(landed); win > 0) prizes.Add("scatter", JSON{{"win", amountOf(0, win)}});
  const JSON spin{{"plate", plate}, {"prizes", prizes}};
  if (const int games = rules_.freeGamesOf(landed); games > 0) spin.Add("free", games);
  return spin;
}

std::vector<int> CK::drawReplacement(Random& random) const {
  const JSON::Value& own = settings_["own"];
  const int symbol = own["replacing"][random.whole(0, own["replacing"].count())].i();
  // drawFrom gives the index of a weight, so index 0 means one reel. There must be no more weights
  // than reels, because the loop below goes on until that many different reels are marked.
  const int count = drawFrom(numbersOf(own["replacedReels"].json()), random) + 1;
  std::vector<int> replace(rules_.reels(), -1);
  while (std::ranges::count(replace, symbol) < count) replace[random.whole(0, rules_.reels())] = symbol;
  return replace;
}

}  // namespace practice
