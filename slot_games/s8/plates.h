// What a spin has put on the four plates, and what each of them has won.
//
// The cells of a plate are numbered row by row from its top left. Nothing here works out a win.
#pragma once

#include "slot/kit/reply/prize_reply.h"

#include <array>
#include <bitset>

namespace s8 {

inline constexpr int plates = 4, side = 3, cells = side * side;
using Routes = std::vector<std::vector<int>>;
using Marks = std::bitset<cells>;

constexpr bool isSeven(int symbol) { return symbol == 0 || symbol == 1; }

struct PlateResult {
  std::vector<int> reels;
  Marks showPos;              // the cells that take part in any prize, the sevens of "any7" among them
  std::vector<int> showLine;  // the lines that pay
  bool haveD9 = false;
  std::optional<int> apId;  // the kind of its prize for the whole plate
  double plateAddWin = 0;

  bool hasPrize() const { return !showLine.empty() || haveD9 || apId; }
};

struct Spin {
  std::array<PlateResult, plates> current_data;
  double addWin = 0;  // all prizes, without the jackpot
  bool haveAny7 = false;
  int any7Count = 0;
  double any7Win = 0, apWin = 0;
  int whichAp = 0;  // the kind of show for several whole plates

  int apCount() const;
  bool hasPrize() const;
};

// Four plates of three columns, as 36 symbols, plate after plate. Nothing if a size is wrong or a symbol unknown.
std::optional<std::vector<int>> readPlates(const JSON::Value& reels, const GameSettings& game);
std::vector<int> plateOf(const std::vector<int>& symbols, int plate);

// A line prize with an unknown plate or line is left out; its money stays in the win.
std::optional<Spin> readSpin(const JSON& result, const GameSettings& game, const Routes& routes, Stake stake);

// A plate listens when at least eight of its cells are of the kind of its first; the two sevens are one kind.
struct Listening {
  bool plateHaveListen = false;
  int listenLastStopPos = 0;  // the odd cell; nine of a kind keep that of the spin before

  void read(const std::vector<int>& reels);
};

// The cell that stops at each step: by chance, but the odd one of a plate that listens comes last.
using StopOrder = std::array<int, cells>;
StopOrder drawStopOrder(const Listening& plate, Random& random);

}  // namespace s8
