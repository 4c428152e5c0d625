// Klaklouk on the wire. A bet is six amounts. A table's id is a number in entry and history, and a text in a sync.
#pragma once

#include "table_games/dice/dice_session.h"

class KlaKlouk : public DiceSession {
public:
  KlaKlouk();

  Place readPlace(const JSON& session) const override { return readPlaceWithId(session); }
  Bet readRunningBet(const JSON& reply) const override;
  void readAcceptedBet(const JSON& reply) override;

private:
  void listenEvent() override;
  JSON entryBody(const std::string& tableID) const override;
  JSON betBody(const Bet& bet) const override;
  JSON historyBody() const override;
};
