/*
 * Shuffles the deck, names hands and suggests which cards to hold. Naming and suggesting both look
 * at cards through Shape, which boils a handful of any size down to counts, heights and suit. A
 * joker gets no rank or suit there: it is counted apart and added when a number of a kind is asked
 * for. suggestHolds tries the possible holds and takes the one that stands highest on the ladder
 * in worthOf.
 */
#include "practice/slots/kit/poker_rules.h"

#include <algorithm>
#include <array>
#include <numeric>

#include "engine/time/random.h"

namespace practice {
namespace {

using Cards = PokerRules::Cards;
constexpr int ranks = 13, deckSize = 52, ten = 10, ace = 14;

// Card 0 is an ace and gets 14, card 12 a king with 13, and card 22 a ten, as 22 % 13 + 1 = 10.
int heightOf(int card) { return card % ranks == 0 ? ace : card % ranks + 1; }

// Some cards, as the rules look at them.
struct Shape {
  int size = 0, jokers = 0;
  int most = 0, second = 0;  // of one rank, and of another; without jokers
  int lowest = ace, highest = 0, mostHigh = 0;  // the last is the highest rank of which it has `most`
  bool isSuited = true, fitsStraight = false;

  explicit Shape(const Cards& cards) : size(static_cast<int>(cards.size())) {
    std::array<int, ace + 1> counts{};
    int suit = -1;
    for (const int card : cards) {
      jokers += card == PokerRules::joker;
      if (card == PokerRules::joker) continue;
      ++counts[heightOf(card)];
      isSuited = isSuited && (suit < 0 || suit == card / ranks);
      suit = card / ranks;
    }
    int belowAce = 0;
    for (int height = 2; height <= ace; ++height) {
      if (counts[height] == 0) continue;
      // Must come before `most` is raised, or a single pair would be compared with itself and
      // count as two. For 3 3 5 5 5, `most` is still 2 when the fives arrive, so `second` becomes
      // 2 and `most` then 3.
      second = std::max(second, std::min(most, counts[height]));
      // Heights rise, so on a tie the higher rank wins: with pairs of 4 and 11 it is 11.
      if (counts[height] >= most) mostHigh = height;
      most = std::max(most, counts[height]);
      lowest = std::min(lowest, height);
      highest = height;
      if (height < ace) belowAce = height;
    }
    // Different ranks within five heights fit, which leaves gaps for a joker: 5 6 8 9 spans 4. The
    // second test lets the ace count low, as in A 2 3 4 5.
    fitsStraight = most <= 1 && (highest - lowest < PokerRules::handSize || belowAce <= PokerRules::handSize);
  }

  int ofAKind() const { return most + jokers; }
  bool fitsRoyal() const { return fitsStraight && isSuited && lowest >= ten; }
};

// How good it is to hold just these cards; 0 for no reason at all.
int worthOf(const Shape& held, int lowestPair) {
  const bool isOneRank = held.ofAKind() == held.size, isHigh = held.lowest >= lowestPair;
  // The rungs go from best to worst and the first that holds decides, so their order is the
  // advice. Open straights such as 5 6 7 8, which either end can complete, stand above a lone
  // joker.
  const std::array ladder{
      held.size == 4 && isOneRank,
      held.size == 4 && held.fitsRoyal(),
      held.size == 3 && isOneRank,
      held.size == 4 && held.fitsStraight && held.isSuited,
      held.size == 4 && held.most == 2 && held.second == 2,
      held.size == 2 && isOneRank && isHigh,
      held.size == 3 && held.fitsRoyal(),
      held.size == 4 && held.isSuited,
      held.size == 2 && held.most == 2,
      held.size == 4 && held.fitsStraight && held.highest - held.lowest == 3 && held.highest < ace,
      held.size == 1 && held.jokers == 1,
      held.size == 2 && isHigh && held.isSuited,
      held.size == 2 && isHigh,
      held.size == 1 && isHigh,
  };
  // The first of the 14 rungs is worth 14, the last 1; if none holds, find returns the end, which
  // makes 0.
  return static_cast<int>(ladder.end() - std::ranges::find(ladder, true));
}

}  // namespace

Cards PokerRules::shuffle(Random& random) const {
  Cards deck(deckSize);
  std::iota(deck.begin(), deck.end(), 0);
  if (random.whole(0, jokerOneIn) == 0) deck.push_back(joker);
  for (int place = 0; place < 2 * handSize; ++place) {
    // Swapping each of the first ten places with itself or a later one is a fair shuffle of just
    // the part that is kept, without duplicates.
    std::swap(deck[place], deck[random.whole(place, static_cast<int>(deck.size()))]);
  }
  deck.resize(2 * handSize);
  return deck;
}

Cards PokerRules::draw(const Cards& top, const std::string& holds) {
  Cards hand;
  for (int place = 0, next = handSize; place < handSize; ++place) {
    // Replacements are taken in order from place 5: "10010" gives places 0, 5, 6, 3, 7.
    hand.push_back(top.at(holds.at(place) == '1' ? place : next++));
  }
  return hand;
}

// The order matters, as better hands also pass the weaker tests: a royal flush is a straight flush
// too. 8 8 4 4 and a joker is a FullHouse, with 2 + 1 of a kind and a second pair.
PokerRules::Type PokerRules::typeOf(const Cards& hand) const {
  const Shape shape(hand);
  if (shape.fitsRoyal()) return royalFlush;
  if (shape.ofAKind() == 5) return fiveOfAKind;
  if (shape.fitsStraight && shape.isSuited) return StraightFlush;
  if (shape.ofAKind() == 4) return Four;
  if (shape.ofAKind() == 3 && shape.second == 2) return FullHouse;
  if (shape.isSuited) return Flush;
  if (shape.fitsStraight) return Straight;
  if (shape.ofAKind() == 3) return Three;
  if (shape.second == 2) return TwoPairs;
  return shape.ofAKind() == 2 && shape.mostHigh >= lowestPair ? OnePair : None;
}

std::string PokerRules::suggestHolds(const Cards& hand) const {
  const Type made = typeOf(hand);
  // Four goes on to the search, since its fifth card can be exchanged at no loss.
  if (made >= Straight && made != Four) return "11111";
  const int jokers = Shape(hand).jokers;
  std::string best = "00000";
  int bestWorth = 0;
  // Bit 0 is the first card, so choice 9 is "10010". Holding none is the default and holding all
  // was settled above, so both are left out.
  for (int choice = 1; choice < (1 << handSize) - 1; ++choice) {
    Cards held;
    std::string holds;
    for (int place = 0; place < handSize; ++place) {
      holds += choice >> place & 1 ? '1' : '0';
      if (holds.back() == '1') held.push_back(hand[place]);
    }
    const Shape shape(held);
    // A choice that gives away the joker is worth nothing.
    const int worth = shape.jokers == jokers ? worthOf(shape, lowestPair) : 0;
    if (worth <= bestWorth) continue;
    best = holds;
    bestWorth = worth;
  }
  return best;
}

}  // namespace practice
