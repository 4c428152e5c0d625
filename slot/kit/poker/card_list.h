// Cards as a reply lists them, in which the joker is 99.
#pragma once

#include "session/json/json.h"
#include "slot/kit/poker/hand.h"

#include <optional>

namespace poker {

// Nothing unless it has so many cards, and all are known.
template <int count> std::optional<std::array<int, count>> readCards(const JSON::Value& reels) {
  constexpr int serversJoker = 99;
  if (reels.count() != count) return std::nullopt;
  std::array<int, count> cards{};
  for (int place = 0; place < count; ++place) {
    cards[place] = reels[place].i() == serversJoker ? joker : reels[place].i();
    if (cards[place] < 0 || cards[place] > joker) return std::nullopt;
  }
  return cards;
}

}  // namespace poker
