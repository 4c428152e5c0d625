/*
 * Turns drawn symbols into the entries of a spin, and strings a paid spin and its free ones
 * together. spinOf and leftLinesOf have the lines paid by the rules, and addScatters completes a
 * spin with what the scatters bring. drawSpinBySpin leaves the drawing to its caller's function
 * and reads just the "free" of what comes back.
 */
#include "practice/slots/kit/spin_by_spin.h"

#include "practice/slots/kit/pay_tables.h"

namespace practice {

JSON spinOf(const ColumnRules& rules, const JSON& plate, const ColumnRules::Numbers& symbols) {
  plate.Add("reels", rules.reelsOf(symbols));
  const JSON prizes = prizesOf({.prizes = rules.lines().prizesOf(symbols)});
  if (const JSON whole = rules.allPlateOf(symbols)) prizes.Add("allplate", whole);
  const JSON spin{{"plate", plate}, {"prizes", prizes}};
  // Needs the finished spin, as it looks up "prizes" there.
  addScatters(spin, rules, symbols);
  return spin;
}

void addScatters(const JSON& spin, const ColumnRules& rules, const ColumnRules::Numbers& symbols) {
  const JSON prizes = spin["prizes"].json();
  if (const int win = rules.scatterWinOf(symbols)) prizes.Add("scatter", JSON{{"win", amountOf(0, win)}});
  if (const int games = rules.freeGamesOf(symbols)) spin.Add("free", games);
}

JSON leftLinesOf(const ColumnRules& rules, const ColumnRules::Numbers& symbols, int times) {
  std::vector<ColumnRules::Numbers> list;
  int win = 0;
  for (const LineRules::Prize& prize : rules.lines().leftPrizesOf(symbols)) {
    list.push_back({prize.line, prize.symbol, prize.count, prize.multiple * times});
    win += prize.multiple * times;
  }
  return list.empty() ? nullptr : JSON{{"win", amountOf(win, 0)}, {"prizes", list}};
}

JSON drawSpinBySpin(const std::function<JSON(bool free)>& drawSpin) {
  std::vector<JSON> spins;
  // A first spin with 10 free games raises `left` to 11, and the step brings it to 10, so ten more
  // follow. Free spins extend the round in the same way.
  for (int left = 1; left > 0; --left) {
    spins.push_back(drawSpin(!spins.empty()));
    left += spins.back()["free"].i();
  }
  return resultOfSpins(spins);
}

}  // namespace practice
