// Reads what a spin has won: its prizes, its free spins and its jackpot. The plate is read first (plate_reply.h).
//
// Nothing here works out a win: the server's multiples are only scaled by the bet.
#pragma once

#include "slot/kit/reply/spin_data.h"
#include "slot/kit/settings/game_settings.h"

struct Stake {
  double lineBet = 0;
  int lines = 0;
};

// A pair [line bets, total bets] as money.
double readAmount(const JSON::Value& pair, Stake stake);

// {"win", "prizes": [[direction, line, symbol, count, multiple], …]}. A prize with an unknown line or count is left
// out; its money stays in the win.
void readLinePrizes(const JSON::Value& main, const std::vector<std::vector<int>>& routes, Stake stake, SlotData& into);

// {"win", "prizes": [[line, symbol, count, multiple, times], …]}: likewise, but all count from the left, and `times`
// may be missing.
void readLeftPrizes(const JSON::Value& line, const std::vector<std::vector<int>>& routes, Stake stake, SlotData& into);

// The cells with this symbol or a wild on the reels in a row from the left, as a prize without a win. Its `count` is
// the number of those reels.
SlotData::Prize findWay(const GameSettings& game, const std::vector<int>& symbols, int item);

// {"win", "prizes": [[symbol, multiple, count, ways], …]}. The cells of each are found here, and so are count and ways
// where the reply leaves them out. One without ways or cells is left out; its money stays in the win.
void readWayPrizes(const JSON::Value& line, const GameSettings& game, Stake stake, SlotData& into);

// {"win"}. It becomes the last prize.
void readScatterPrize(const JSON::Value& scatter, int symbol, Stake stake, SlotData& into);

// {"win", "id"}. It takes all cells, and becomes the last prize too.
void readAllPlatePrize(const JSON::Value& allplate, const GameSettings& game, Stake stake, SlotData& into);

// The scatter first, then the larger win, then the smaller symbol.
void sortPrizesByWin(const GameSettings& game, SlotData& plate);

// {"times", "results": [{"free"}, …]}: the free spins, with nothing but their counts. They end when their results do.
std::vector<SpinData> countFreeSpins(const JSON::Value& free, const GameSettings& game);

// {"type", "win", "jp0", "jp1", "jp2"}. The record of a replay has no pots: all of its win counts as bonus.
SlotData::JpPrize readJackpot(const JSON::Value& jpPrize, bool isReplay);
