// Dragon-tiger: one card a side, the higher one wins, and a tie is an area of its own. "player" is the dragon and
// "banker" the tiger.
#pragma once

#include "table_games/cards/card_session.h"

class DragonTigerReader : public CardReader {
public:
  DragonTigerReader() : CardReader({.areas = 3, .fewestCards = 1, .mostCards = 1, .idKey = "gid"}) {}

  // The card's rank; the ace is 1.
  int points(std::span<const int> cards) const override { return cards.empty() ? 0 : rankOf(cards.front()); }

private:
  void readOpt(const JSON& opt, const std::string& gid, CardRecord& into) const override;
  void readLastRound(const JSON& lastInfo, CardLastInfo& into) const override;
  std::optional<CardDeal> readPlate(const JSON& info) const;
};

class DragonTiger : public CardSession {
public:
  DragonTiger();

  Place readPlace(const JSON& session) const override { return readPlaceWithId(session); }

private:
  JSON readExitMoney(const JSON& reply) const override { return reply["playerInfo"]["player"].json(); }
};
