/*
 * Turns a round drawn by the line rules into the reply of a spin. The paid plate and each free one
 * pass through the same conversion into reels, strips and prizes, and the scatter win and the
 * total are added to the paid one only.
 */
#include "practice/slots/kit/line_game.h"

#include "practice/slots/kit/pay_tables.h"

namespace practice {

JSON LineGame::draw(const Spin& spin) {
  const LineRules::Round round = rules().draw(spin.random);
  const JSON result = resultOf(round.plate);
  // Scatters pay in total bets and lines in line bets, so the two wins stay in separate places of
  // the amount.
  if (round.scatterWin > 0) result["prizes"].json().Add("scatter", JSON{{"win", amountOf(0, round.scatterWin)}});
  result.Add("totalWin", amountOf(round.lineWin(), round.scatterWin));
  if (!round.freeSpins.empty()) {
    const JSON results(0);
    for (const LineRules::Plate& plate : round.freeSpins) results.Add(resultOf(plate));
    result.Add("free", JSON{{"times", results.count()}, {"results", results}});
  }
  return {{"spinResult", result}};
}

// Replies list their cells reel by reel.
JSON LineGame::resultOf(const LineRules::Plate& plate) const {
  // The cells come row by row and are dealt out in turn: with five reels, cell 7 becomes the
  // second entry of reel 2.
  std::vector<std::vector<int>> reels(rules().reels());
  std::vector<std::vector<std::vector<int>>> strips(rules().reels());
  for (std::size_t place = 0; place < plate.cells.size(); ++place) {
    const LineRules::Cell& cell = plate.cells[place];
    reels[place % reels.size()].push_back(cell.symbol);
    strips[place % reels.size()].push_back({cell.strip, cell.start, cell.stop});
  }
  return {{"plate", JSON{{"reels", reels}, {"strips", strips}}}, {"prizes", prizesOf(plate)}};
}

}  // namespace practice
