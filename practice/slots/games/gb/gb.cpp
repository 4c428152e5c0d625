/*
 * Plays rounds whose free games the player picks from several options. A paid spin draws one
 * plate; a choice takes the open round, rebuilds its spins with addSeries and draws the chosen
 * games behind them. Either way the list goes through resultOfSpins, and nextMode tells that a
 * scatter win still waits for its choice.
 */
#include "practice/slots/games/gb/gb.h"

#include <algorithm>

#include "engine/time/random.h"
#include "practice/slots/kit/pay_tables.h"
#include "practice/slots/kit/weights.h"

namespace practice {

namespace {

// A spin has "free" once the games that its scatters won are chosen.
bool awaitsChoice(const JSON& spin) { return spin["prizes"].has("scatter") && !spin.has("free"); }

}  // namespace

std::optional<double> GB::bet(const Spin& spin) const {
  return isRefusedChoice(spin, settings()["choice"]["counts"].count()) ? std::nullopt : SlotGame::bet(spin);
}

JSON GB::draw(const Spin& spin) {
  const std::vector<JSON> spins = isChoice(spin) ? addSeries(openRoundOf(spin), optionOf(spin), spin.random)
                                                 : std::vector<JSON>(1, drawPlate(false, 0, spin.random));
  const JSON result = resultOfSpins(spins), outcome{{"spinResult", result}};
  if (std::ranges::any_of(spins, awaitsChoice)) {
    result.Add("nextMode", 1);
    outcome.Add("nextMode", 1);
  }
  return outcome;
}

// All spins of the round so far, the paid one first, and those of the option behind them.
std::vector<JSON> GB::addSeries(const JSON& open, int option, Random& random) const {
  std::vector<JSON> spins(1, JSON{{"plate", open["plate"]}, {"prizes", open["prizes"]}});
  // In the open round "free" is an object, while in this list of spins it is the number of games
  // won.
  if (open.has("free")) spins.front().Add("free", open["free"]["times"]);
  for (const auto& played : open["free"]["results"]) spins.push_back(played.value.json());

  const int games = settings()["choice"]["counts"][option].i();
  // The first win without "free" gets the games chosen now. If two of the new games win scatters,
  // the next choice serves the earlier one, and the later keeps the round open.
  const auto winner = std::ranges::find_if(spins, awaitsChoice);
  if (winner != spins.end()) winner->Add("free", games);
  for (int game = 0; game < games; ++game) spins.push_back(drawPlate(true, option, random));
  return spins;
}

JSON GB::drawPlate(bool free, int option, Random& random) const {
  const ColumnRules::Plate plate = rules().draw(free, random);
  const bool hasGod = free && std::ranges::count(plate.symbols, wild()) > 0;
  // Only a free plate with a wild reads the option, so the 0 that draw passes for a paid spin has
  // no effect.
  const int god = hasGod ? anyOf(own()["wealth"][option], random) : 1;
  const JSON record = recordOf(plate, god), prizes = record["prizes"].json();
  if (hasGod && prizes.has("xWayG")) prizes["xWayG"].json().Add("god", god);

  const int red = own()["redIDX"].i(), last = rules().reels() - 1;
  if (free && showsOnReel(plate.symbols, 0, red) && showsOnReel(plate.symbols, last, red)) {
    prizes.Add("red", JSON{{"win", amountOf(0, anyOf(own()["redWins"], random))}});
  }
  return record;
}

}  // namespace practice
