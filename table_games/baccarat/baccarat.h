// Baccarat: two or three cards a side, the higher last digit wins. Five areas: both sides, a tie, and a pair on either.
#pragma once

#include "table_games/cards/card_session.h"

class BaccaratReader : public CardReader {
public:
  BaccaratReader() : CardReader({.areas = 5, .fewestCards = 2, .mostCards = 3, .idKey = "uid"}) {}

  // The last digit of the sum; tens and courts count nothing.
  int points(std::span<const int> cards) const override;

private:
  void readOpt(const JSON& opt, const std::string& gid, CardRecord& into) const override;
  void readLastRound(const JSON& lastInfo, CardLastInfo& into) const override;
  std::optional<CardDeal> readPoker(const JSON& poker) const;
};

class Baccarat : public CardSession {
public:
  Baccarat();

  Place readPlace(const JSON& session) const override;
};
