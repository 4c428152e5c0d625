#include "practice/core/ledger.h"

#include <algorithm>
#include <utility>

namespace practice {
namespace {

constexpr double Money::*kinds[] = {&Money::gold, &Money::chip, &Money::gem};

}  // namespace

void Ledger::moveIn(Money amounts) {
  for (const auto kind : kinds) {
    const double moved = std::max(0.0, std::min(amounts.*kind, wallet.*kind));
    wallet.*kind -= moved;
    credit.*kind += moved;
  }
}

void Ledger::moveOut() {
  for (const auto kind : kinds) wallet.*kind += std::exchange(credit.*kind, 0);
}

}  // namespace practice
