// What the coins of one spin of IG do: which of them land, which stay, who collects from whom, and how the reels sound.
// No win is worked out here.
#pragma once

#include <array>
#include <vector>

namespace ig {

inline constexpr int reels = 5, cells = 15;
inline constexpr int scatterIDX = 21, scatterIDXB = 22, scatterIDXC = 23;  // the coins: gold, jade and amethyst
inline constexpr int addSpin = 11, addSpinSound = 4;

inline bool isCoin(int symbol) { return symbol >= scatterIDX && symbol <= scatterIDXC; }

struct CoinPlate {
  using Cells = std::vector<int>;
  struct Collection {
    int collector = 0;
    Cells givers;
    bool operator==(const Collection&) const = default;
  };

  // For each cell.
  std::vector<int> coins = std::vector<int>(cells, -1);       // the coin that lies on it after this spin
  std::vector<int> addSpinIDX = std::vector<int>(cells, -1);  // `addSpin` where one shows that no coin covers
  std::vector<double> scatterGold = std::vector<double>(cells);

  Cells landed;                         // whose coins are new
  std::vector<Collection> collections;  // of this spin, in order
  Cells collectors;                     // all that have had their turn, in order
  std::array<int, reels> rollSoundIDX{};

  double total() const;  // of all values
  bool isFull() const;
};

// From a symbol for each cell: the spin that was paid for, a free one, and one on which the coins of `before` stay.
CoinPlate paidPlate(const std::vector<int>& symbols);
CoinPlate freePlate(const std::vector<int>& symbols);
CoinPlate lockedPlate(const std::vector<int>& symbols, const CoinPlate& before);

// Each collector that has not had its turn takes it: jade from all gold; amethyst from all gold, all jade, and the
// amethysts before it.
void collect(CoinPlate& plate);

}  // namespace ig
