/*
 * Runs the lamp board as a slot game whose stakes are eight numbers of units instead of a bet
 * level. The stakes are checked and priced first, the board is drawn without regard to them, and
 * settling then reads the board back from its "plate" and multiplies what each symbol pays by its
 * units. Because settling needs only the plate and the stakes, it serves a fresh draw as well as
 * an outcome that names nothing but its plate.
 */
#include "practice/slots/games/sml/sml.h"

#include <algorithm>
#include <numeric>

#include "engine/base/places.h"
#include "practice/files.h"
#include "practice/slots/kit/pay_tables.h"

namespace practice {
namespace {

constexpr std::array betBoundary{99, 99, 50, 99};  // by room

// A spin of a machine's past has no request, and one unit on each symbol.
std::vector<int> betsOf(const Spin& spin) {
  return spin.request.empty() ? std::vector(8, 1) : numbersOf(spin.request["modeOpts"]["bets"].json());
}

double costOf(const Spin& spin) {
  const std::vector<int> bets = betsOf(spin);
  return std::accumulate(bets.begin(), bets.end(), 0.0) * spin.lineBet;
}

JSON sourceFile(const char* path) { return JSON::Parse(readFileBelow(sourceFolder(), path).value_or("")); }

}  // namespace

SML::SML(World& world) : SlotGame(world, "1020"), rules_(readRules()) {}

LampRules SML::readRules() {
  return {sourceFile("content/1020/game.json"), sourceFile("practice/slots/games/sml/weights.json")};
}

JSON SML::theme(int) const {
  return {{"version", "1"}, {"payout", LampRules::payout}, {"dynamicPayout", LampRules::dynamicPayout}};
}

JSON SML::parameters() const { return {{"betBoundary", betBoundary}}; }

// Accepts exactly eight numbers from 0 to the limit of the room, which is 50 in room 2 and 99
// elsewhere. Eight zeros pass that check but cost nothing, so the last condition refuses them.
// Stakes of 2 and 3 units at a line bet of 100 cost 500.
std::optional<double> SML::bet(const Spin& spin) const {
  const std::vector<int> bets = betsOf(spin);
  const auto isAllowed = [&](int units) { return units >= 0 && units <= betBoundary.at(spin.room); };
  const bool isSound = bets.size() == LampRules::Bets().size() && std::ranges::all_of(bets, isAllowed);
  if (!isSound || spin.betLevel != 0 || costOf(spin) <= 0) return std::nullopt;
  return costOf(spin);
}

JSON SML::draw(const Spin& spin) {
  const JSON outcome{{"spinResult", JSON{{"plate", rules_.draw(spin.random).plate()}}}};
  settle(outcome, spin);
  return outcome;
}

void SML::settle(const JSON& outcome, const Spin& spin) const {
  const JSON result = outcome["spinResult"].json();
  const LampRules::Bets pays = rules_.pays(LampRules::Board::of(result["plate"].json()));
  // Three units on a symbol that pays 20 add 60 line bets. Eight stakes are read here without a
  // check of their number, so `bet` must have accepted them before. The temporary list lives until
  // the end of the full expression, which keeps its iterator valid.
  result.Set("totalWin", amountOf(std::inner_product(pays.begin(), pays.end(), betsOf(spin).begin(), 0), 0));
}

void SML::completeRecord(const JSON& record, const Spin& spin) const {
  record.Set("bets", betsOf(spin));
  record.Set("bet", costOf(spin));
}

std::optional<std::pair<bool, bool>> SML::counted(const JSON& spinResult) const {
  const auto board = LampRules::Board::of(spinResult["plate"].json());
  return std::pair(board.hasTrain(), board.hasBowl());
}

}  // namespace practice
