// Sic bo on the wire. A bet is a list of [area, amount] pairs; small and big exclude each other.
#pragma once

#include "table_games/dice/dice_session.h"

inline constexpr int sicboAreaCount = 50;

inline constexpr const char* quickTable = "QUICK";

// The most that may be bet on each area. List 0 serves the normal tables, list 1 the quick one.
using FixedBetLists = std::vector<std::vector<Amount>>;

struct SicboTableInfo : DiceTableInfo {
  explicit SicboTableInfo(const FixedBetLists& lists) : fixedBets_(lists) {}
  void read(const JSON& record, int level) override;

  Amount jp = 0;

private:
  const FixedBetLists& fixedBets_;
};

class Sicbo : public DiceSession {
public:
  Sicbo();

  FixedBetLists fixedBets;  // at least two, before the game is entered

  bool getTableInfo(const std::string& tableID, std::function<void(const JSON& reply)> next);
  bool getBetRank(std::function<void(const JSON& reply)> next);
  Bet readRunningBet(const JSON& reply) const override { return BetForm::pairs().read(reply["betInfo"].json()); }

private:
  JSON betBody(const Bet& bet) const override;
};
