/*
 * Adds jackpots and a choice of pay rows to the poker game. completeDeal draws the row;
 * completeResult counts deals for each jackpot in spin.memory, pays the one that is won and starts
 * its count again. theme and leaveOnMachine tell the amounts at the room's lowest bet.
 */
#include "practice/slots/games/att/att.h"

#include <array>
#include <cmath>

#include "engine/time/random.h"
#include "practice/core/world.h"
#include "practice/slots/catalogue.h"
#include "practice/slots/kit/pay_tables.h"

namespace practice {
namespace {

using Amounts = std::vector<double>;

// From five of a kind down to four of a kind, in bets.
struct Pot {
  double seed, growth;
};
// A hand finds its jackpot at Top minus its type, so the order here must follow the types
// downwards.
constexpr std::array pots{Pot{200, 0.001}, Pot{100, 0.002}, Pot{20, 0.003}, Pot{3, 0.01}};

// `deals` counts those since each was last won.
Amounts amountsOf(const std::vector<int>& deals, double bet) {
  Amounts amounts;
  for (std::size_t slot = 0; slot < pots.size(); ++slot) {
    // Fractions are dropped: after 7 deals at a bet of 50, the last pot holds 3.07 bets, or 153.
    amounts.push_back(std::floor((pots[slot].seed + pots[slot].growth * deals[slot]) * bet));
  }
  return amounts;
}

}  // namespace

ATT::ATT(World& world)
    : PokerGame(world, "1025",
                {.lowestPair = 10, .royalFlush = PokerRules::Second, .fiveOfAKind = PokerRules::Top, .jokerOneIn = 4}),
      world_(world) {}

double ATT::lowestBet(int room) const { return world_.domain<Catalogue>().row(id())["lineBets"][room][0].d(); }

JSON ATT::theme(int room) const {
  const JSON theme = PokerGame::theme(room);
  theme.Set("version", theme["version"].str() + "-" + std::to_string(room));
  theme.Set("defaultJp", amountsOf(std::vector<int>(pots.size()), lowestBet(room)));
  return theme;
}

// Whoever sits down begins at the lowest bet, so the machine tells its jackpots for that.
void ATT::leaveOnMachine(const JSON& machine, const JSON& record) const {
  machine.Set("randStateInfo", record["spinResult"]["jpAtEntry"]);
}

void ATT::completeDeal(const JSON& deal, const Spin& spin) const {
  const int percent = spin.random.whole(0, 100);
  // Of 100 deals on average, 74 play row 0, 22 row 1 and 4 row 2.
  deal.Set("row", percent < 74 ? 0 : percent < 96 ? 1 : 2);
}

void ATT::completeResult(const JSON& result, const JSON& deal, const Spin& spin) const {
  std::vector<int> deals = numbersOf(spin.memory["deals"].json());
  deals.resize(pots.size());
  // Only a result without prizes counts as a new deal, so the draw that ends the hand doesn't
  // raise the jackpots again.
  const bool isDeal = !result.has("prizes");
  for (int& count : deals) count += isDeal;

  // Taken before a win clears its count, so that "jp" and "extraWin" show the same full amount.
  // "jpAtEntry" is worked out afterwards and already begins again.
  const Amounts amounts = amountsOf(deals, spin.lineBet * spin.lines);
  result.Set("type", deal["row"].i());
  result.Set("jp", amounts);
  if (const int type = result["prizes"]["type"].i(); type >= PokerRules::Four) {
    result.Set("extraWin", amounts.at(PokerRules::Top - type));
    deals.at(PokerRules::Top - type) = 0;
  }
  result.Set("jpAtEntry", amountsOf(deals, lowestBet(spin.room)));
  spin.memory.Set("deals", deals);
}

}  // namespace practice
