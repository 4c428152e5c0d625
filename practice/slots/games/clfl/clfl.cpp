/*
 * Turns the plates drawn by the rules into the reply of a round, and reads reels back from such a
 * reply. The whole round is drawn first; only then does recordOf go through the plates and let
 * hookOf use chance, so a hook cannot alter a plate. Records hold stops rather than symbols, which
 * is why lastReels reads the strips again.
 */
#include "practice/slots/games/clfl/clfl.h"

#include <algorithm>

#include "engine/time/random.h"
#include "practice/slots/kit/column_rules.h"
#include "practice/slots/kit/pay_tables.h"

namespace practice {

namespace {

using Plate = GableRules::Plate;

constexpr int mediumWin = 8;  // total bets
constexpr int kite = 0;

// The character comes before every second good plate; kites on the first two reels slow the others down.
std::optional<int> hookOf(const Plate& plate, const Spin& spin) {
  // wayWin is in line bets, so the limit is multiplied by the lines: with 50 lines a plate is good
  // from 400.
  const bool isGood = plate.freeGames > 0 || plate.wayWin() >= mediumWin * spin.lines;
  // Half of the good plates get 1 or 2; the others can still get 0 from the kites below.
  if (isGood && spin.random.whole(0, 2) == 0) return spin.random.whole(1, 3);
  const auto showsKite = [&](int reel) { return std::ranges::count(plate.columns[reel], kite) > 0; };
  return showsKite(0) && showsKite(1) ? std::optional(0) : std::nullopt;
}

JSON recordOf(const Plate& plate, const Spin& spin) {
  std::vector<std::vector<int>> strips, ways;
  for (const GableRules::Stop& one : plate.stops) strips.push_back({one.strip, one.start, one.stop});
  for (const GableRules::Prize& one : plate.prizes) ways.push_back({one.symbol, one.multiple, one.count, one.ways});

  const JSON stops{{"strips", strips}}, prizes;
  // This tests whether there is a hook, not its value, so a hook of 0 is written too.
  if (const auto hook = hookOf(plate, spin)) stops.Add("hook", *hook);
  if (!ways.empty()) prizes.Add("line", JSON{{"win", amountOf(plate.wayWin(), 0)}, {"prizes", ways}});
  if (plate.scatterWin > 0) prizes.Add("scatter", JSON{{"win", amountOf(0, plate.scatterWin)}});
  const JSON record{{"plate", stops}, {"prizes", prizes}};
  if (plate.freeGames > 0) record.Add("free", plate.freeGames);
  return record;
}

}  // namespace

JSON CLFL::draw(const Spin& spin) {
  return {{"spinResult", resultOf(rules().drawRound(spin.betLevel, spin.random), spin)}};
}

JSON CLFL::resultOf(const std::vector<Plate>& plates, const Spin& spin) {
  std::vector<JSON> spins;
  for (const Plate& plate : plates) spins.push_back(recordOf(plate, spin));
  return resultOfSpins(spins);
}

// The bet level must be that of the spin, as it decides which reels skip their wilds.
JSON CLFL::lastReels(const JSON& spinResult, int betLevel) const {
  const JSON reels(0);
  for (int reel = 0; reel < GableRules::reels; ++reel) {
    const JSON::Value& stop = spinResult["plate"]["strips"][reel];
    const auto [top, middle, bottom] = rules().read(reel, {stop[0].i(), stop[1].i(), stop[2].i()}, betLevel);
    reels.Add(JSON::Parse({top, middle, bottom}));
  }
  return reels;
}

}  // namespace practice
