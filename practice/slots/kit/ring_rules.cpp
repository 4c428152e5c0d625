/*
 * Draws the complete result of a spin in a line game with a ring bonus. Either the whole plate
 * pays by itself through drawAllPlate, or the cells come from a stick, LineRules pays the lines,
 * and wilds in a row open the ring. Ring rounds follow until the exits are used up, and they add
 * to a sum that draw hands down by reference. Line wins are in line bets and ring wins in total
 * bets, so they stay apart up to "totalWin", which lists both.
 */
#include "practice/slots/kit/ring_rules.h"

#include <algorithm>
#include <set>

#include "engine/time/random.h"
#include "practice/slots/kit/pay_tables.h"
#include "practice/slots/kit/weights.h"

namespace practice {

namespace {

// payOfEqual reads inner reels 0 to 3 by number, so innerReels can't change without it.
constexpr int exitId = 88, innerReels = 4, wildsForOneExit = 3;

}  // namespace

JSON RingRules::draw(Random& random) const {
  if (random.whole(0, game_["own"]["allPlateOneIn"].i()) == 1) return drawAllPlate(random);

  const int stick = drawFrom(numbersOf(game_["own"]["stickWeights"].json()), random);
  const std::vector<int> counts = numbersOf(game_["sticks"][stick].json()), ids = numbersOf(game_["ids"].json());
  std::vector<int> symbols(lines_.reels() * game_["rows"].i());
  // Cells are drawn one by one with the stick's numbers as weights. The drawn position is looked
  // up in "ids", so both lists must have the same order.
  std::ranges::generate(symbols, [&] { return ids.at(drawFrom(counts, random)); });
  // The cells stay empty, as the prizes are all that lineWin and prizesOf read.
  const LineRules::Plate plate{.prizes = lines_.prizesOf(symbols)};
  const JSON result{{"plate", plateOf(stick, symbols)}, {"prizes", prizesOf(plate)}};

  int ringWin = 0;
  if (const int exits = exitsOf(symbols); exits > 0) {
    const JSON rounds = drawRounds(exits, random, ringWin);
    result.Add("bonus", JSON{{"times", exits}, {"prizes", rounds}});
  }
  result.Add("totalWin", amountOf(plate.lineWin(), ringWin));
  return result;
}

// Replies list their cells reel by reel.
JSON RingRules::plateOf(int stick, const std::vector<int>& symbols) const {
  std::vector<std::vector<int>> reels(lines_.reels());
  // With five reels, cells 0, 5 and 10 go to reel 0.
  for (std::size_t cell = 0; cell < symbols.size(); ++cell) reels[cell % reels.size()].push_back(symbols[cell]);
  return {{"sid", stick}, {"reels", reels}};
}

JSON RingRules::drawAllPlate(Random& random) const {
  const int symbol = random.whole(0, game_["allPlate"].count()), win = game_["allPlate"][symbol].i();
  const JSON prizes;
  prizes.Add("allplate", JSON{{"win", amountOf(0, win)}, {"id", symbol}});
  // The position in "allPlate" doubles as the symbol, so its entries must follow the symbols'
  // numbering.
  std::vector<int> symbols(lines_.reels() * game_["rows"].i(), symbol);
  if (symbol >= game_["paytable"].count()) {
    const JSON::Value& mixed = game_["own"]["mixedPlate"];
    std::ranges::generate(symbols, [&] { return mixed[random.whole(0, mixed.count())].i(); });
  }
  return {{"plate", plateOf(0, symbols)}, {"prizes", prizes}, {"totalWin", amountOf(0, win)}};
}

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
  // The longest run on any line counts, wherever on the line it lies; runs aren't added up. Three
  // wilds give 3 - 3 + 1 = 1 exit, five give 3, and fewer than three are raised to 0.
  return std::max(longest - wildsForOneExit + 1, 0);
}

// What they win, in total bets, is added to `win`.
JSON RingRules::drawRounds(int exits, Random& random, int& win) const {
  const JSON::Value& ring = game_["ring"];
  const JSON rounds(0);
  // Rounds that don't hit an exit cost nothing, so their number has no limit. The ring's cells
  // must include exitId, or the loop would not end.
  while (exits > 0) {
    const int id = ring["cells"][random.whole(0, ring["cells"].count())].i();
    std::vector<int> inner(innerReels);
    std::ranges::generate(inner, [&] { return random.whole(0, ring["pays"].count()); });
    const bool isLong = ring["furtherRuns"].boolean();
    const JSON round(0);
    round.Add(JSON::Parse(inner));
    round.Add(id);
    round.Add(payOfMatches(id, inner));
    // The position in the list carries the meaning, so a ring with further runs fills unused
    // places with 0: its rounds have six entries, others four.
    if (isLong) round.Add(0);
    round.Add(payOfEqual(inner));
    if (isLong && id == game_["own"]["dragon"].i()) round.Add(furtherRuns(inner, win));
    else if (isLong) round.Add(0);
    rounds.Add(round);
    win += payOfMatches(id, inner) + payOfEqual(inner);
    exits -= id == exitId;
  }
  return rounds;
}

int RingRules::payOfMatches(int id, const std::vector<int>& inner) const {
  const int matches = static_cast<int>(std::ranges::count(inner, id));
  // An id that no inner reel shows, such as an exit beyond the pays, is answered without looking
  // it up.
  return matches == 0 ? 0 : matches * game_["ring"]["pays"][id].i();
}

int RingRules::payOfEqual(const std::vector<int>& inner) const {
  // Equal symbols must be neighbours, so three of them include both middle reels: 4 4 4 7 pays, 4
  // 4 7 4 doesn't.
  if (inner[1] != inner[2]) return 0;
  const bool left = inner[0] == inner[1], right = inner[3] == inner[1];
  if (left && right) return game_["ring"]["fourOfAKind"].i();
  return left || right ? game_["ring"]["threeOfAKind"].i() : 0;
}

// The cheapest symbol comes first.
JSON RingRules::furtherRuns(const std::vector<int>& inner, int& win) const {
  const JSON pairs(0);
  // The set drops duplicates and sorts downwards. Inner reels 2 5 5 1 give 5, twice its pay, 2,
  // its pay, 1, its pay, in one flat list.
  for (const int symbol : std::set<int, std::greater<>>(inner.begin(), inner.end())) {
    pairs.Add(symbol);
    pairs.Add(payOfMatches(symbol, inner));
    win += payOfMatches(symbol, inner);
  }
  return pairs;
}

}  // namespace practice
