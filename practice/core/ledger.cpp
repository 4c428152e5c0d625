/*
 * Moves money between a player's wallet and credit with one clamped transfer, so that both
 * directions keep the same limits.
 */
#include "practice/core/ledger.h"

#include <algorithm>

namespace practice {
namespace {

constexpr double Money::*kinds[] = {&Money::gold, &Money::chip, &Money::gem};

void transfer(Money amounts, Money& from, Money& to) {
  for (const auto kind : kinds) {
    // Asked for 80 gold where 50 lies, it moves 50; a negative amount moves nothing.
    const double moved = std::max(0.0, std::min(amounts.*kind, from.*kind));
    from.*kind -= moved;
    to.*kind += moved;
  }
}

}  // namespace

bool Ledger::covers(Money amounts) const {
  return std::ranges::all_of(kinds, [&](const auto kind) { return amounts.*kind <= wallet.*kind; });
}

void Ledger::moveIn(Money amounts) { transfer(amounts, wallet, credit); }
void Ledger::moveOut(Money amounts) { transfer(amounts, credit, wallet); }

}  // namespace practice
