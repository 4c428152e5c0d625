// Reads a card game's records. This class knows the keys that both games share, each game's reader the rest.
//
//   if (const auto record = reader.readRound(push, player.gid)) round.setBaccaratState(*record, Source::Push);
//
// It bears any document. Whatever it gives can be used as it stands, also as an index.
#pragma once

#include "table_games/cards/card_record.h"

class CardReader {
public:
  virtual ~CardReader() = default;

  // What a game is made of.
  struct Game {
    int areas = 0;
    int fewestCards = 0, mostCards = 0;  // of a side
    const char* idKey = "";              // of a player
  };
  const Game game;

  // Each gives none for a record without a known state or without its end. `gid` is the player's.
  std::optional<CardRecord> readRound(const JSON& round, const std::string& gid) const;
  std::optional<CardRecord> readEntry(const JSON& reply, const std::string& gid) const;
  std::optional<CardRecord> readSync(const JSON& reply, const std::string& gid) const;

  // Of the push "BETINFO", or of an entry's "status".
  CardTableBets readBets(const JSON& data, const std::string& gid) const;
  static CardHistory readHistory(const JSON& list);

  // What a side's cards count.
  virtual int points(std::span<const int> cards) const = 0;

protected:
  explicit CardReader(Game own) : game(own) {}

  // Takes the cards and the player's money and wins from a round's "opt".
  virtual void readOpt(const JSON& opt, const std::string& gid, CardRecord& into) const = 0;
  // Takes the round's number and cards from a "lastInfo".
  virtual void readLastRound(const JSON& lastInfo, CardLastInfo& into) const = 0;

  // Two lists of card codes, and what has "winner" and "pairs".
  std::optional<CardDeal> readDeal(const JSON& player, const JSON& banker, const JSON& result) const;

private:
  std::optional<CardRecord> readReply(const JSON& reply, const char* key, const std::string& gid) const;
  std::optional<Cards> readCards(const JSON& codes) const;
};
