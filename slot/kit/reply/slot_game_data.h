// Turns the server's spin replies into records that a game's plate, its win show and the control bar read.
//
// Every slot and poker game has one data component derived from this. It is installed once for each scene; for each
// spin and each replay the bar then calls `spinCallBack`, which keeps the whole reply and clears the records, and
// `InitMainData` with its "spinResult". Each of the three goes on by calling `next` once. One that can't, because a
// request failed or a reply is broken, tells the session's error callback instead.
//
// Cells are numbered row by row from the top left: the cell of reel r in row p is r + p × `row`.
#pragma once

#include "engine/nodes/component.h"
#include "session/json/json.h"
#include "slot/bar/spin_reader.h"

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

class SlotGameData : public Component, public SpinReader {
public:
  using Next = std::function<void()>;
  using Strips = std::vector<std::vector<int>>;

  // One plate and what it has won. A game keeps one for each mode that it shows.
  struct SlotData {
    struct Prize {
      int type = 0;          // as the game defines it; 0 for lines
      int direction = 0;     // 0 counts from the left, any other from the right
      int line = -1;         // in `line_route`; -1 for a prize without a line
      int count = 0;         // the length of the run, as the game records it
      int item = 0;          // the symbol that pays
      std::vector<int> pos;  // for each cell: its symbol if it takes part, else -1
      double base_win = 0, final_win = 0;  // before and after multipliers
      int ways = 0, wildReels = 0;         // of a way prize: how many there are, and the reels where it takes a wild
      int times = 1;                       // what its cells have multiplied it by; its wins include that
    };
    struct JpPrize {
      int type = 0;                                   // which pot was won: 0, 1 or 2
      std::int64_t JPZero = 0, JPOne = 0, JPTwo = 0;  // the pots; 0 in a replay
      std::int64_t bonus = 0;                         // what was won beyond the pot
    };

    SlotData(int column = 0, int row = 0);
    // Empties the lists of prizes; counts and wins become 0, but for `scatterWin`.
    void ClearData();

    std::vector<int> reels, first_reels;                   // for each cell its symbol: as shown, as first received
    std::vector<int> wild_flag, scatter_flag, bonus_flag;  // for each reel: 0 unless it holds one
    std::vector<int> scatter_pos, bonus_pos;               // for each cell: the symbol if it is one, else -1
    int wild_count = 0, scatter_count = 0, bonus_count = 0;
    // For each reel, or each cell where cells roll by themselves: its strip, and where it starts and stops on it.
    std::vector<int> ribbon_idx, ribbon_start, ribbon_pos;
    std::vector<Prize> prize_list, ap_list;  // the second for prizes of the whole plate

    double totalWin = 0;  // of the whole round
    double mainWin = 0;   // of this plate
    double addWin = 0;    // of the round so far
    double bonusWin = 0, scatterWin = 0, jpWin = 0;
    std::string totalWin_str;
  };

  std::string gameID;
  int column = 0;       // cells on each reel
  int row = 0;          // reels
  int line = 0;         // lines in play: the total bet is this many line bets
  double line_bet = 0;  // of the spin that is shown
  bool haveJpPrize = false;
  SlotData::JpPrize jpPrize;
  std::vector<std::string> line_route_str;   // for each line its cells, as in "0,1,2,3,4"; the game sets it
  std::vector<std::vector<int>> line_route;  // the same as numbers
  Strips ribbon_data, fg_ribbon_data;        // of the base game and of free games
  JSON spinCallBack_json = nullptr;          // the last reply

  // Takes the sizes and the catalogue's line count, makes the records, fetches the strips and lets the game read its
  // theme.
  virtual void InstallGameData(const std::string& id, int cellsOnReel, int reelCount, Next next);

  // How wins are written in this game and room, such as "N2", and the decimals of that.
  static std::string totalwinFormat();
  static int MidpointRoundingNum();

protected:
  // The sizes are known.
  virtual void makeRecords() {}
  // A game that reads nothing of its theme doesn't ask for it either: its server may keep none.
  virtual bool hasTheme() const { return true; }
  // The reply that brought the strips, for what else a game has in it.
  virtual void readTheme(const JSON& /*theme*/) {}
};

// A win as this game and room write it.
std::string winText(double amount);

// "0,6,12" as numbers; -1 for a piece that is none.
std::vector<int> parseRoute(std::string_view text);
