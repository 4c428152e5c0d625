/*
 * Reads cards and prize from a reply, and works out from both how far eights multiply the win and
 * which frame a card gets.
 */
#include "slot_games/fff/hand.h"

#include "engine/base/log.h"
#include "slot/kit/poker/card_list.h"

#include <algorithm>

namespace fff {

namespace {

bool takesEights(int type) { return type >= is8 && type < is3wild; }

}  // namespace

int Hand::gold8Num() const { return static_cast<int>(std::ranges::count_if(reels, isEight)); }

int Hand::multiplier() const {
  // The index is the count of eights: type 4 with two of them gives 9, but type 0 gives 1.
  constexpr std::array byEights{1, 3, 9, 27};
  return takesEights(type) ? byEights[gold8Num()] : 1;
}

Frame Hand::frameAt(int place) const {
  // This comes first, so an eight is gold even without a prize.
  if (isEight(reels[place])) return Frame::Gold;
  if (takesEights(type)) return Frame::Common;
  return type == is3wild && reels[place] == poker::joker ? Frame::Joker : Frame::None;
}

std::optional<Hand> readHand(const JSON& result) {
  const auto cards = poker::readCards<handSize>(result["plate"]["reels"]);
  if (!cards) return std::nullopt;
  const JSON::Value& type = result["prizes"]["type"];
  const bool isKnown = type.exist() && type.i() >= 0 && type.i() < payRows;
  if (type.exist() && !isKnown) logWarning("a prize of the unknown type ", type.i(), " is not shown");
  return Hand{*cards, isKnown ? type.i() : noPrize};
}

}  // namespace fff
