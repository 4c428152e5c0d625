// A table in the list of a card game: its limits, and the results of its shoe.
#pragma once

#include "table_games/cards/card_record.h"
#include "table_games/kit/table_list.h"

class CardTableInfo : public TableInfo {
public:
  explicit CardTableInfo(int areas) : areas_(areas) {}

  // Of several bands that hold the level, the last gives the ranges and the first the chips.
  void read(const JSON& record, int level) override;
  void update(const JSON& data) override;

  // Chips and ranges of a VIP level, also of one that may only watch. Empty if the table names none.
  BetLimits offerFor(int vip) const;

  CardHistory history;
  int roundNO = 0;

private:
  void readRanges(const JSON& band);
  void readChips(const JSON& band);
  BetLimits& limitsAt(int vip);

  int areas_;
};
