/*
 * Decides symbol by symbol what a reel shows, from the symbol, its future row and the one shown
 * before; next() must therefore see each symbol once and in order.
 */
#include "slot_games/sbhz/monkey_feed.h"

using namespace sbhz;

namespace {

constexpr int groupCells = 8;
constexpr int lastTrueRow = monkeyRows + 1;  // the feet of a head in the bottom row

}  // namespace

void MonkeyFeed::start(bool onFreeGame, bool monkeyGroup) {
  onFreeGame_ = onFreeGame;
  monkeyGroup_ = monkeyGroup;
  passed_ = 0;
}

int MonkeyFeed::next(int symbol, std::optional<int> row) {
  if (!row && !IsMonkey(symbol)) previousItem_ = symbol;
  last_ = shownFor(symbol, row);
  ++passed_;
  return last_;
}

int MonkeyFeed::shownFor(int symbol, std::optional<int> row) const {
  const bool isResult = row && *row >= 0 && *row < monkeyRows;
  if (isResult) return symbol;

  const bool leadsIntoResult = row && *row >= monkeyRows && *row <= lastTrueRow;
  if (leadsIntoResult && IsMonkey(symbol)) return symbol;
  // A monkey once begun is finished whatever comes in: feet are followed by the belly, the belly
  // by the head.
  if (!leadsIntoResult && (last_ == feet || last_ == belly)) return last_ - 1;
  if (symbol == feet || (monkeyGroup_ && !row && passed_ % groupCells == 0)) return feet;
  if (onFreeGame_ && row) return previousItem_ == emptyIDX ? emptyIDX : replaceIDX;
  return IsMonkey(symbol) ? previousItem_ : symbol;
}
