/*
 * Draws a complete round from the weights and pay lists in the settings. A round is either a whole
 * plate of one symbol or a plate drawn cell by cell, whose lines are paid and whose runs of wilds
 * may open the ring bonus. The bonus is played out here at once, so the result already holds every
 * ring round and the total. Cells are kept row by row and turned into reels only for the reply.
 */
#include "practice/slots/ring_rules.h"

#include <algorithm>
#include <numeric>

#include "engine/time/random.h"
#include "practice/slots/line_game.h"
#include "practice/slots/pay_tables.h"

namespace practice {

namespace {

constexpr int exitId = 88, innerReels = 4, wildsForOneExit = 3;

// A place in the list, each as likely as its weight.
int drawByWeight(const std::vector<int>& weights, Random& random) {
  // With weights 5, 3 and 2, a draw of 6 passes the first, leaves 1 and stops at place 1.
  int left = random.whole(0, std::accumulate(weights.begin(), weights.end(), 0)), place = 0;
  while (left >= weights.at(place)) left -= weights[place++];
  return place;
}

}  // namespace

JSON RingRules::draw(Random& random) const {
  // A whole plate takes the place of the usual draw, so it never brings a bonus.
  if (random.whole(0, game_["own"]["allPlateOneIn"].i()) == 1) return drawAllPlate(random);

  const int stick = drawByWeight(numbersOf(game_["own"]["stickWeights"].json()), random);
  // The two lists run in parallel: counts[i] is the weight of ids[i].
  const std::vector<int> counts = numbersOf(game_["sticks"][stick].json()), ids = numbersOf(game_["ids"].json());
  std::vector<int> symbols(lines_.reels() * game_["rows"].i());
  std::ranges::generate(symbols, [&] { return ids.at(drawByWeight(counts, random)); });
  const LineRules::Plate plate{.prizes = lines_.prizesOf(symbols)};
  const JSON result{{"plate", plateOf(stick, symbols)}, {"prizes", prizesOf(plate)}};

  int ringWin = 0;
  if (const int exits = exitsOf(symbols); exits > 0) {
    const JSON rounds = drawRounds(exits, random);
    // Places 2 and 3 of a round are its two wins, in the order in which drawRounds adds them.
    for (const auto& round : rounds) ringWin += round.value[2].i() + round.value[3].i();
    result.Add("bonus", JSON{{"times", exits}, {"prizes", rounds}});
  }
  result.Add("totalWin", amountOf(plate.lineWin(), ringWin));
  return result;
}

// Replies list their cells reel by reel.
JSON RingRules::plateOf(int stick, const std::vector<int>& symbols) const {
  std::vector<std::vector<int>> reels(lines_.reels());
  // With 5 reels, cell 7 is the second symbol of reel 2, counted from 0.
  for (std::size_t cell = 0; cell < symbols.size(); ++cell) reels[cell % reels.size()].push_back(symbols[cell]);
  return {{"sid", stick}, {"reels", reels}};
}

JSON RingRules::drawAllPlate(Random& random) const {
  // The place in "allPlate" serves as the symbol's id too. No stick is drawn, so the plate reports
  // 0.
  const int symbol = random.whole(0, game_["allPlate"].count()), win = game_["allPlate"][symbol].i();
  const JSON prizes;
  prizes.Add("allplate", JSON{{"win", amountOf(0, win)}, {"id", symbol}});
  const std::vector<int> symbols(lines_.reels() * game_["rows"].i(), symbol);
  return {{"plate", plateOf(0, symbols)}, {"prizes", prizes}, {"totalWin", amountOf(0, win)}};
}

// Only the longest run on any one line counts, and runs on several lines do not add up. Four wilds
// give 4 - 3 + 1 = 2 exits, two give none.
int RingRules::exitsOf(const std::vector<int>& symbols) const {
  const int wild = game_["wild"].i();
  int longest = 0;
  for (const std::vector<int>& route : lines_.routes()) {
    int run = 0;
    for (const int cell : route) {
      run = symbols.at(cell) == wild ? run + 1 : 0;
      longest = std::max(longest, run);
    }
  }
  return std::max(longest - wildsForOneExit + 1, 0);
}

// Rounds go on until the last exit is used up, so "cells" must contain exitId or the loop never
// ends.
JSON RingRules::drawRounds(int exits, Random& random) const {
  const JSON::Value& ring = game_["ring"];
  const JSON rounds(0);
  while (exits > 0) {
    const int id = ring["cells"][random.whole(0, ring["cells"].count())].i();
    std::vector<int> inner(innerReels);
    std::ranges::generate(inner, [&] { return random.whole(0, ring["pays"].count()); });
    const JSON round(0);
    round.Add(JSON::Parse(inner));
    round.Add(id);
    // The id is also the index into "pays", which the exit must not reach. Id 3 with 3, 3, 1, 3
    // inside wins three times pays[3].
    round.Add(id == exitId ? 0 : static_cast<int>(std::ranges::count(inner, id)) * ring["pays"][id].i());
    // Four alike pay extra whatever the cell, so even an exit round can win.
    round.Add(std::ranges::count(inner, inner.front()) == innerReels ? ring["fourOfAKind"].i() : 0);
    rounds.Add(round);
    exits -= id == exitId;
  }
  return rounds;
}

}  // namespace practice
