/*
 * Finds which of five cards make up the hand type that a reply names, so that the table can frame
 * them. Check picks a rule by the type; the rules for pairs and equal cards group the cards by
 * rank, take the jokers into account and mark nothing if the cards do not fit. No state is kept
 * between calls.
 */
#include "slot/kit/poker/hand.h"

#include <algorithm>
#include <vector>

namespace poker {
namespace {

struct Group {
  int rank = 0, count = 0;
};

// The ace has rank 1 but height 14, above the king's 13.
int heightOf(int rank) { return rank == ace ? ranks + 1 : rank; }
int jokersIn(const Cards& cards) { return static_cast<int>(std::ranges::count(cards, joker)); }

// The largest first; those of one size as they appear from the left. Empty ones fill the list up to two.
std::vector<Group> groupsOf(const Cards& cards) {
  std::vector<Group> groups;
  for (const int card : cards) {
    if (card == joker) continue;
    const auto found = std::ranges::find(groups, rankOf(card), &Group::rank);
    if (found == groups.end()) groups.push_back({rankOf(card), 1});
    else ++found->count;
  }
  std::ranges::stable_sort(groups, std::greater(), &Group::count);
  // The filler has rank 0, which no card has, so callers can read two groups and mark by either
  // rank.
  if (groups.size() < 2) groups.resize(2);
  return groups;
}

Marks markRanks(const Cards& cards, int one, int other) {
  Marks marks{};
  std::ranges::transform(cards, marks.begin(), [=](int card) { return rankOf(card) == one || rankOf(card) == other; });
  return marks;
}

// A joker's rank is -1, shared with no other card, so passing it as the second rank adds just the
// jokers.
Marks markWithJokers(const Cards& cards, int rank) { return markRanks(cards, rank, rankOf(joker)); }

Marks markOnePair(const Cards& cards, int lowestPair) {
  const std::vector<Group> groups = groupsOf(cards);
  const auto counts = [=](int rank) { return heightOf(rank) >= lowestPair; };
  if (const Group& pair = groups.front(); pair.count == 2) {
    return counts(pair.rank) ? markRanks(cards, pair.rank, pair.rank) : Marks{};
  }
  // Without a natural pair, a joker pairs with the highest card: in joker, K, 7, 4, 2 the king's
  // 13 reaches a lowest pair of 11, so king and joker are marked.
  const int highest = std::ranges::max(groups, {}, [](const Group& group) { return heightOf(group.rank); }).rank;
  return jokersIn(cards) > 0 && counts(highest) ? markWithJokers(cards, highest) : Marks{};
}

Marks markTwoPairs(const Cards& cards) {
  const std::vector<Group> groups = groupsOf(cards);
  // K, K, 7, 7, 4 gives 0 + 2 + 2 = 4; a full house gives 5 and is not marked as two pairs.
  const bool addsUp = jokersIn(cards) + groups[0].count + groups[1].count == 4;
  return addsUp ? markRanks(cards, groups[0].rank, groups[1].rank) : Marks{};
}

Marks markOfAKind(const Cards& cards, int count) {
  const auto strength = [](const Group& group) { return std::pair(group.count, heightOf(group.rank)); };
  const Group best = std::ranges::max(groupsOf(cards), {}, strength);
  // For three of a kind, joker, joker, A, 9, 4 gives 2 + 1 = 3: among equal counts the ace is
  // highest, so it is marked with both jokers. The sum must match exactly.
  return jokersIn(cards) + best.count == count ? markWithJokers(cards, best.rank) : Marks{};
}

}  // namespace

Marks CheckHold::Check(const Cards& reels, int priceType) const {
  switch (priceType) {
    case OnePair: return markOnePair(reels, lowestPair);
    case TwoPairs: return markTwoPairs(reels);
    case ThreeOfAKind: return markOfAKind(reels, 3);
    case FourOfAKind: return markOfAKind(reels, 4);
    // The other hands use all five cards, so these are marked unseen; a type that is no hand marks
    // none.
    default: return isHand(priceType) ? Marks{true, true, true, true, true} : Marks{};
  }
}

}  // namespace poker
