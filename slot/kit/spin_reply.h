// Reads the pieces of which spin replies are made. `SpinParser` puts them together, and so can a game's own parser.
//
// Nothing here works out a win: the server's multiples are only scaled by the bet.
#pragma once

#include "slot/kit/game_settings.h"
#include "slot/kit/slot_game_data.h"

#include <memory>
#include <optional>

class Random;

using SlotData = SlotGameData::SlotData;

// One spin of a round: the first, or a free one. Each further plate of a spin is such a record too.
struct SpinData {
  SlotData slotdata;
  int total_times = 0;      // free spins won in this round
  int now_times = 0;        // the number of this one, from 1; 0 for the spin that was paid for
  double lastTotalWin = 0;  // of the round before it
  int addedTimes = 0;       // free spins won in this free one; `total_times` has them already
  int hook = -1;            // the variant of its roll; -1 for the usual one
  int pendingTimes = 0;     // free spins won in this set that follow when it is over; `total_times` lacks them
  int multiplier = 0;       // of a free spin, to be shown: its wins have it already
  std::vector<int> revealedReels;  // turn wild during the clip "wildReveal", while the others roll on
  JSON plate = nullptr;     // as the reply has it, for what only a game's own classes read
  // Where the plate changes after its show: the same spin from then on, with what it wins besides.
  std::shared_ptr<SpinData> changed;
  int nextMode = 0;         // above 0: the player's choice of free games follows it
  bool endsFreeGames = false;  // however many are left

  std::vector<SpinData> respins;   // its further plates, in order; the game's parser fills them
  std::vector<int> standingReels;  // these don't roll

  bool hasNextFreeSpin() const { return now_times < total_times && !endsFreeGames; }
  SpinData& last() { return changed ? *changed : respins.empty() ? *this : respins.back(); }
};

inline constexpr int allPlatePrize = 1;  // its `type`

struct Stake {
  double lineBet = 0;
  int lines = 0;
};

// A pair [line bets, total bets] as money.
double readAmount(const JSON::Value& pair, Stake stake);

// A list of symbols for each reel, as one symbol for each cell. Nothing if a size is wrong or a symbol unknown.
std::optional<std::vector<int>> readSymbols(const JSON::Value& reels, const GameSettings& game);

// A plain list of so many numbers, each from 0 to `kinds` - 1. Nothing if it is no such list.
std::optional<std::vector<int>> readCells(const JSON::Value& list, int count, int kinds);

// {"ids", "sticks"}: each stick counts how often each of the ids stands on its strip. They come shuffled.
SlotGameData::Strips readSticks(const JSON& theme, Random& random);

// {"reels", "strips"} with a strip for each cell or column, or where the theme has sticks, {"reels", "sid"} with one
// for all. False if a size is wrong, or a strip or symbol unknown.
bool readPlate(const JSON::Value& plate, const GameSettings& game, const SlotGameData::Strips& strips, SlotData& into);

// {"strips": [[strip, start, stop], …]} with one for each column, whose symbols are read from the stop downwards.
// False if a size is wrong, or a strip or symbol unknown.
using ShowsSymbol = std::function<bool(int reel, int symbol)>;
bool readPlateAtStops(const JSON::Value& plate, const GameSettings& game, const SlotGameData::Strips& strips,
                      const ShowsSymbol& shows, SlotData& into);

// Counts the scatters of a plate, on the reels where they count, and numbers those reels from 1. It marks all of them,
// or where they go in a row, those on the first reel and those behind another.
void findScatters(const GameSettings& game, SlotData& plate);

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
