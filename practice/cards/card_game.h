// The tables, routes and pushes of a card game. The two games (card_games.h) fill in the keys that are their own.
#pragma once

#include "practice/cards/card_table.h"
#include "practice/tables/live_game.h"

namespace practice {

class CardGame : public LiveGame {
public:
  struct Wire {
    const char *entryGame, *entryTable, *exitTable, *bet, *finish, *sync;  // routes
    const char* idKey;                                                     // of a player
  };
  const Wire wire;
  const CardRules& rules;

  // The cards of a round.
  virtual JSON cardsRecord(const Coup& coup) const = 0;
  // Adds the seat's money to a round's "opt"; in a result also the cards and the wins.
  virtual void describeRound(const CardTable& table, const Seat& seat, const JSON& opt) const = 0;

protected:
  CardGame(World& world, std::string name, std::string id, Wire ownWire, const CardRules& ownRules);

  // Adds a round's number to a "lastInfo", and its cards if it is settled.
  virtual void describeLastRound(int roundNO, const JSON& cards, const JSON& lastInfo) const = 0;

private:
  void addTables() override;
  bool knowsOutcome(const std::string& name) const override;
  void sentAway(Player& player, const JSON& order) override;

  JSON entryTable(Call& call);
  JSON exitTable(Call& call);
  JSON bet(Call& call);
  JSON finish(Call& call);
  JSON sync(Call& call);

  JSON playerInfo(const Player& player) const;
  JSON lobby(const Player& player) const;
  JSON withLastInfo(const JSON& reply, const CardTable& table, const Seat& seat);
};

}  // namespace practice
