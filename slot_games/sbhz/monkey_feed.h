// What a reel shows for the symbols that come in, so that no monkey passes in pieces: not at the start, where one may
// be cut by the top edge, and not at the jump to the result. The result and the two cells below it stay as they are.
//
// In a free game, the cells between the jump and the result are all empty, or all the round's fruit.
#pragma once

#include "slot_games/sbhz/symbols.h"

#include <optional>

class MonkeyFeed {
public:
  // The reel has been set to a plate with this symbol in its top row.
  void standOn(int top) { last_ = top; }
  // In a `monkeyGroup`, every eighth cell begins a monkey until the reel stops.
  void start(bool onFreeGame, bool monkeyGroup);
  // Symbols come in from the feet up. Once the reel is stopping, `row` is where this one will stand.
  int next(int symbol, std::optional<int> row);

private:
  int shownFor(int symbol, std::optional<int> row) const;

  int last_ = sbhz::firstFruit;
  int previousItem_ = sbhz::firstFruit;  // the last that passed freely and was no part of a monkey
  int passed_ = 0;
  bool onFreeGame_ = false, monkeyGroup_ = false;
};
