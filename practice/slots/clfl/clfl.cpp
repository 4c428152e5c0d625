/*
 * Turns a drawn round into the reply. The first plate is the paid spin and the others are its free
 * games; recordOf writes the stops and prizes of each, and resultOf puts the sum of all wins on
 * the first record. lastReels goes the other way, from recorded stops to symbols, so both must
 * keep the order strip, start, stop.
 */
#include "practice/slots/clfl/clfl.h"

#include <algorithm>
#include <span>

#include "engine/time/random.h"
#include "practice/slots/pay_tables.h"

namespace practice {

namespace {

using Plate = GableRules::Plate;

constexpr int mediumWin = 8;  // total bets
constexpr int kite = 0;

// The character comes before every second good plate; kites on the first two reels slow the others down.
std::optional<int> hookOf(const Plate& plate, const Spin& spin) {
  // With 50 lines, a plate without free games is good from a way win of 400. Half of the good ones
  // get hook 1 or 2; the rest are still tested for kites. Hook 0 is a real value and differs from
  // having none.
  const bool isGood = plate.freeGames > 0 || plate.wayWin() >= mediumWin * spin.lines;
  if (isGood && spin.random.whole(0, 2) == 0) return spin.random.whole(1, 3);
  const auto showsKite = [&](int reel) { return std::ranges::count(plate.columns[reel], kite) > 0; };
  return showsKite(0) && showsKite(1) ? std::optional(0) : std::nullopt;
}

JSON recordOf(const Plate& plate, const Spin& spin) {
  std::vector<std::vector<int>> strips, ways;
  for (const GableRules::Stop& one : plate.stops) strips.push_back({one.strip, one.start, one.stop});
  for (const GableRules::Prize& one : plate.prizes) ways.push_back({one.symbol, one.multiple, one.count, one.ways});

  const JSON stops{{"strips", strips}}, prizes;
  if (const auto hook = hookOf(plate, spin)) stops.Add("hook", *hook);
  if (!ways.empty()) prizes.Add("line", JSON{{"win", amountOf(plate.wayWin(), 0)}, {"prizes", ways}});
  if (plate.scatterWin > 0) prizes.Add("scatter", JSON{{"win", amountOf(0, plate.scatterWin)}});
  return {{"plate", stops}, {"prizes", prizes}};
}

}  // namespace

CLFL::CLFL(World& world) : SlotGame(world, "1024"), settings_(contentFile("game.json")), rules_(settings_) {}

JSON CLFL::draw(const Spin& spin) {
  return {{"spinResult", resultOf(rules_.drawRound(spin.betLevel, spin.random), spin)}};
}

JSON CLFL::resultOf(const std::vector<Plate>& plates, const Spin& spin) {
  int wayWin = 0, scatterWin = 0;
  for (const Plate& plate : plates) {
    wayWin += plate.wayWin();
    scatterWin += plate.scatterWin;
  }
  const JSON result = recordOf(plates.front(), spin), results(0);
  result.Add("totalWin", amountOf(wayWin, scatterWin));
  // There must be at least one plate. Free games won within a free game stay on that game's own
  // record, while "times" below tells only what the paid plate won.
  for (const Plate& plate : std::span(plates).subspan(1)) {
    const JSON free = recordOf(plate, spin);
    if (plate.freeGames > 0) free.Add("free", plate.freeGames);
    results.Add(free);
  }
  if (!results.empty()) result.Add("free", JSON{{"times", plates.front().freeGames}, {"results", results}});
  return result;
}

JSON CLFL::lastReels(const JSON& spinResult, int betLevel) const {
  const JSON reels(0);
  for (int reel = 0; reel < GableRules::reels; ++reel) {
    const JSON::Value& stop = spinResult["plate"]["strips"][reel];
    // The rules read symbols for a bet level, so this has to be the level at which the stops were
    // drawn.
    const auto [top, middle, bottom] = rules_.read(reel, {stop[0].i(), stop[1].i(), stop[2].i()}, betLevel);
    reels.Add(JSON::Parse({top, middle, bottom}));
  }
  return reels;
}

}  // namespace practice
