/*
 * Deals three cards, names the hand they make and works out its win. typeOf tests the hands in a
 * fixed order and the first that fits counts; winOf and resultOf both build on it. A card is its
 * place in the deck: below firstJoker, dividing by ranks gives the suit and the remainder the
 * rank.
 */
#include "practice/slots/games/fff/eights_rules.h"

#include <algorithm>
#include <numeric>
#include <set>

#include "engine/time/random.h"
#include "practice/slots/kit/pay_tables.h"

namespace practice {

namespace {

constexpr int ranks = 13, eight = 8, highAce = 14, writtenJoker = 99, triple = 3;

bool isJoker(int card) { return card >= EightsRules::firstJoker; }
// The first place of a suit is the ace, as 14; place 1 is a 2 and place 7 an eight.
int rankOf(int card) { return card % ranks == 0 ? highAce : card % ranks + 1; }
bool isEight(int card) { return !isJoker(card) && rankOf(card) == eight; }

// Of different ranks. The ace is high or low.
bool areClose(std::set<int> values) {
  const auto fit = [&] { return *values.rbegin() - *values.begin() <= 2; };
  if (fit()) return true;
  // Ace, 2 and 3 are {2, 3, 14}, which is too wide, but {1, 2, 3} fits. With a joker for the gap,
  // 5 and 7 are close as well.
  if (values.erase(highAce) > 0) values.insert(1);
  return fit();
}

}  // namespace

EightsRules::EightsRules(const JSON& settings) : payout_(numbersOf(settings["own"]["payout"].json())) {}

EightsRules::Cards EightsRules::deal(Random& random) {
  std::array<int, deckSize> deck;
  std::iota(deck.begin(), deck.end(), 0);
  // Shuffles only the places that are dealt. Each swaps with itself or a later one, so no card
  // comes twice.
  for (int place = 0; place < std::ssize(Cards()); ++place) std::swap(deck[place], deck[random.whole(place, deckSize)]);
  return {deck[0], deck[1], deck[2]};
}

std::optional<EightsRules::Type> EightsRules::typeOf(const Cards& cards) {
  std::multiset<int> values;
  std::set<int> suits;
  for (const int card : cards) {
    if (isJoker(card)) continue;
    values.insert(rankOf(card));
    suits.insert(card / ranks);
  }
  const std::size_t jokers = cards.size() - values.size();
  const std::set<int> different(values.begin(), values.end());
  if (values.empty()) return ThreeJokers;
  if (different == std::set{eight}) return std::array{ThreeEights, TwoEightsAndJoker, EightAndTwoJokers}[jokers];
  // Also holds for one card with two jokers, so past this line there is one joker at most.
  if (different.size() == 1) return ThreeOfAKind;
  // Tested before the flush, so a straight in one suit counts as a straight.
  if (different.size() == values.size() && areClose(different)) return Straight;
  if (suits.size() == 1) return Flush;
  // With a joker one high card is enough: 9, 3 and a joker in two suits make a high pair.
  const auto isHighPair = [&](int rank) { return rank >= eight && values.count(rank) + jokers >= 2; };
  if (std::ranges::any_of(different, isHighPair)) return HighPair;
  return std::nullopt;
}

int EightsRules::winOf(const Cards& cards) const {
  const std::optional<Type> type = typeOf(cards);
  if (!type) return 0;
  if (type == ThreeJokers) return triple * std::accumulate(payout_.begin(), payout_.end(), 0);
  int win = payout_.at(*type);
  for (const int card : cards) {
    // Relies on the order of Type, where the hands of eights and jokers come before ThreeOfAKind.
    // A pair of eights at a pay of 2 gives 2 * 3 * 3 = 18.
    if (*type >= ThreeOfAKind && isEight(card)) win *= triple;
  }
  return win;
}

JSON EightsRules::resultOf(const Cards& cards) const {
  Cards written = cards;
  std::ranges::replace_if(written, isJoker, writtenJoker);
  const JSON result{{"plate", JSON{{"reels", written}}}, {"totalWin", amountOf(winOf(cards), 0)}};
  if (const auto type = typeOf(cards)) {
    result.Add("prizes", JSON{{"type", static_cast<int>(*type)}, {"win", amountOf(winOf(cards), 0)}});
  }
  return result;
}

}  // namespace practice
