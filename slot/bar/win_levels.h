// How large a win is, measured in bets.
#pragma once

#include <span>

enum class WinLevel { None, Medi, Big, Mega, Super };

// The multiples of the total bet from which on a win is celebrated.
struct WinLevels {
  double medi = 8, big = 15, mega = 50, super = 100;

  // A game's own four, in that order. Any other number of them gives the usual ones.
  static WinLevels from(std::span<const double> levels);

  WinLevel of(double win, double bet) const;
  double multiple(WinLevel level) const;  // 0 for none
};

// Whether a win is at least that multiple of a bet, both rounded to thousandths. Never with a bet of 0.
bool reaches(double win, double bet, double multiple);

// The first of the ascending multiples that the win does not exceed, else the last. -1 without a win.
int soundLevel(double win, double bet, std::span<const double> multiples);
