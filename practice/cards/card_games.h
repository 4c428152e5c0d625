// The two card games: their routes, and the keys in which their records differ.
#pragma once

#include "practice/cards/card_game.h"

namespace practice {

class BaccaratGame : public CardGame {
public:
  explicit BaccaratGame(World& world);

private:
  JSON cardsRecord(const Coup& coup) const override;
  void describeRound(const CardTable& table, const Seat& seat, const JSON& opt) const override;
  void describeLastRound(int roundNO, const JSON& cards, const JSON& lastInfo) const override;
};

class DragonTigerGame : public CardGame {
public:
  explicit DragonTigerGame(World& world);

private:
  JSON cardsRecord(const Coup& coup) const override;
  void describeRound(const CardTable& table, const Seat& seat, const JSON& opt) const override;
  void describeLastRound(int roundNO, const JSON& cards, const JSON& lastInfo) const override;
};

}  // namespace practice
