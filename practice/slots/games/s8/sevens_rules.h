// The rules of the four plates, by the numbers in their game.json.
//
// Each plate pays for three of a kind on its eight lines, for nine of a kind, and for nine different symbols. Sevens of
// mixed colours count as blue ones. All sevens on the machine pay by their number. Now and then some plates are hot:
// all their cells take one symbol, and then one of them may be drawn again.
#pragma once

#include <array>
#include <optional>
#include <vector>

#include "session/json/json.h"

class Random;

namespace practice {

class SevensRules {
public:
  using Plate = std::array<int, 9>;  // row by row
  using Plates = std::array<Plate, 4>;

  explicit SevensRules(const JSON& settings);

  JSON draw(Random& random) const { return resultOf(drawPlates(random)); }
  Plates drawPlates(Random& random) const;
  JSON resultOf(const Plates& plates) const;

private:
  void heat(Plate& plate, Random& random) const;
  // Each gives no document if it pays nothing.
  JSON linePrizes(const Plates& plates) const;
  JSON differentPrize(const Plates& plates) const;
  JSON sevensPrize(const Plates& plates) const;
  JSON wholePrizes(const Plates& plates) const;

  std::vector<std::vector<int>> lines_;
  std::vector<int> linePays_, wholePays_;  // by symbol: line bets, total bets
  std::vector<int> sevensPays_;            // total bets, for `sevensFrom_` and more
  int sevensFrom_ = 0, differentPay_ = 0, hotOneIn_ = 1;
  std::vector<int> weights_, hotWeights_;  // by symbol
  std::vector<int> hotCounts_;             // how often one, two, three and four plates are hot
};

}  // namespace practice
