/*
 * Deals and pays both games as plain functions without state, gathered into two constant CardRules
 * tables. A deal function only reads the front of the cards it is given, so the caller can try a
 * deal, look at it and discard the cards afterwards. The Coup that it returns is all that the
 * payout functions and the wishes need to judge a round.
 */
#include "practice/cards/card_rules.h"

#include <optional>

namespace practice {
namespace {

// The suit drops out: cards 0 and 13 are both rank 1, and card 25 is rank 13.
int rankOf(int card) { return card % 13 + 1; }

int winnerOf(int player, int banker) {
  if (player == banker) return CardField::Tie;
  return player > banker ? CardField::Player : CardField::Banker;
}

template <int winner> bool isWonBy(const Coup& coup) { return coup.winner == winner; }

// Tells from the hand sizes who drew a third card: 3 and 2 mean that the player drew and the
// banker stood.
template <std::size_t player, std::size_t banker> bool hasCards(const Coup& coup) {
  return coup.player.size() == player && coup.banker.size() == banker;
}

// ---- baccarat

int valueOf(int card) { return rankOf(card) < 10 ? rankOf(card) : 0; }

// Only the last digit counts: a 7 and an 8 make 15, which is 5 points. Ten and the court cards add
// nothing.
int pointsOf(const std::vector<int>& hand) {
  int sum = 0;
  for (const int card : hand) sum += valueOf(card);
  return sum % 10;
}

// `third` is what the player's third card counts, if he has drawn one.
bool bankerDraws(int points, std::optional<int> third) {
  // If the player stood, the banker follows the player's own rule and draws up to 5 points.
  if (!third) return points <= 5;
  // With 5 points the banker draws against a third card of 4 but stands against a 3. The default
  // draws at 0 to 2 and stands at 7.
  switch (points) {
    case 3: return *third != 8;
    case 4: return *third >= 2 && *third <= 7;
    case 5: return *third >= 4 && *third <= 7;
    case 6: return *third == 6 || *third == 7;
    default: return points <= 2;
  }
}

Coup dealBaccarat(std::span<const int> cards) {
  Coup coup{.player = {cards[0], cards[2]}, .banker = {cards[1], cards[3]}};
  const auto isPair = [](const std::vector<int>& hand) { return rankOf(hand[0]) == rankOf(hand[1]); };
  // The number of cards already in the coup is the index of the next one: 4 for the first third
  // card, then 5 if both sides draw.
  const auto next = [&] { return cards[static_cast<std::size_t>(coup.cards())]; };
  // Pairs are judged by rank on the first two cards, before a third can join the hand.
  coup.pairs = (isPair(coup.banker) ? 1 : 0) + (isPair(coup.player) ? 2 : 0);
  // 8 or 9 points on either side end the round with four cards. Otherwise the player has to go
  // first, because the banker's choice depends on what the player drew.
  if (pointsOf(coup.player) < 8 && pointsOf(coup.banker) < 8) {
    std::optional<int> third;
    if (pointsOf(coup.player) <= 5) third = valueOf(coup.player.emplace_back(next()));
    if (bankerDraws(pointsOf(coup.banker), third)) coup.banker.push_back(next());
  }
  coup.winner = winnerOf(pointsOf(coup.player), pointsOf(coup.banker));
  return coup;
}

double payBaccarat(const Coup& coup, int area, std::int64_t stake) {
  const auto gold = static_cast<double>(stake);
  // The pair areas are settled before the winner is looked at, since they pay whatever side wins.
  if (area == CardField::BankerPairs) return coup.pairs & 1 ? 12 * gold : 0;
  if (area == CardField::PlayerPairs) return coup.pairs & 2 ? 12 * gold : 0;
  // A tie pays 900 on a stake of 100 on the tie, and gives stakes on banker or player back
  // unchanged.
  if (coup.winner == CardField::Tie) return area == CardField::Tie ? 9 * gold : gold;
  if (area != coup.winner) return 0;
  // A stake of 100 brings back 195 on the banker and 200 on the player.
  return area == CardField::Banker ? gold * 195 / 100 : 2 * gold;
}

// ---- dragon-tiger

Coup dealDragonTiger(std::span<const int> cards) {
  return {.player = {cards[0]}, .banker = {cards[1]}, .winner = winnerOf(rankOf(cards[0]), rankOf(cards[1]))};
}

double payDragonTiger(const Coup& coup, int area, std::int64_t stake) {
  const auto gold = static_cast<double>(stake);
  // Unlike in baccarat, a tie returns only half of a stake on either side: 50 of 100.
  if (coup.winner == CardField::Tie) return area == CardField::Tie ? 9 * gold : gold / 2;
  return area == coup.winner ? 2 * gold : 0;
}

}  // namespace

const CardRules& CardRules::baccarat() {
  // The areas are the first five of CardField, so the pair areas exist here and not in
  // dragon-tiger. The wish "pairs" asks for a pair on both sides, 1 + 2 = 3.
  static const CardRules rules{.areas = 5,
                               .roundMaxCount = 20,
                               .deal = dealBaccarat,
                               .payout = payBaccarat,
                               .wishes = {{"player", isWonBy<CardField::Player>},
                                          {"banker", isWonBy<CardField::Banker>},
                                          {"tie", isWonBy<CardField::Tie>},
                                          {"playerThird", hasCards<3, 2>},
                                          {"bankerThird", hasCards<2, 3>},
                                          {"bothThird", hasCards<3, 3>},
                                          {"pairs", [](const Coup& coup) { return coup.pairs == 3; }}}};
  return rules;
}

const CardRules& CardRules::dragonTiger() {
  static const CardRules rules{.areas = 3,
                               .roundMaxCount = 15,
                               .deal = dealDragonTiger,
                               .payout = payDragonTiger,
                               .wishes = {{"player", isWonBy<CardField::Player>},
                                          {"banker", isWonBy<CardField::Banker>},
                                          {"tie", isWonBy<CardField::Tie>}}};
  return rules;
}

}  // namespace practice
