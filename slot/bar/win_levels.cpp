/*
 * Compares wins with multiples of the bet, to choose a level of celebration or the index of a
 * sound. The levels are tried from the highest down, so a win gets the greatest one it reaches.
 */
#include "slot/bar/win_levels.h"

#include <algorithm>
#include <cmath>

namespace {

// Hides the noise of fractions: 0.1 * 3 is slightly more than 0.3, but both round to 300.
double thousandths(double amount) { return std::round(amount * 1000); }

}  // namespace

WinLevels WinLevels::from(std::span<const double> levels) {
  if (levels.size() != 4) return {};
  return {levels[0], levels[1], levels[2], levels[3]};
}

WinLevel WinLevels::of(double win, double bet) const {
  for (const WinLevel level : {WinLevel::Super, WinLevel::Mega, WinLevel::Big, WinLevel::Medi}) {
    if (reaches(win, bet, multiple(level))) return level;
  }
  return WinLevel::None;
}

double WinLevels::multiple(WinLevel level) const {
  const double multiples[] = {0, medi, big, mega, super};
  return multiples[static_cast<int>(level)];
}

bool reaches(double win, double bet, double multiple) {
  return bet > 0 && thousandths(win) >= thousandths(bet * multiple);
}

int soundLevel(double win, double bet, std::span<const double> multiples) {
  if (win <= 0 || multiples.empty()) return -1;
  if (bet <= 0) return 0;
  const auto holdsWin = [&](double multiple) { return thousandths(win / bet) <= thousandths(multiple); };
  // The last multiple is not tested, as it takes all that is left: with 1, 5 and 20, a win of 3
  // bets gives 1 and one of 30 bets gives 2.
  const auto allButLast = multiples.first(multiples.size() - 1);
  return static_cast<int>(std::ranges::find_if(allButLast, holdsWin) - allButLast.begin());
}
