// The dice game on the live-table frame. All that is written on the wire differently is left to the two writers.
#pragma once

#include "practice/dice/dice_rules.h"
#include "practice/tables/live_game.h"

namespace practice {

class DiceGame;

class DiceTable : public LiveTable {
public:
  static constexpr std::size_t roundsKept = 50;
  static constexpr int gapTime = 5;  // seconds of a result in which a client may still begin to show it
  struct Round {
    Throw dice;
    std::vector<Seat> seats;  // with their stakes
  };

  // Type 1 is a quick table.
  DiceTable(LiveGame& owner, Setup own, int ownType = 0) : LiveTable(owner, std::move(own)), type(ownType) {}

  const int type;
  const std::deque<Round>& history() const { return history_; }  // the newest first
  int showType() const { return showType_; }
  // The round's record, without what the writers add.
  JSON record() const;

private:
  DiceGame& dice() const;
  int bettingTime() const override { return type == 1 ? 13 : 28; }
  int resultTime() const override { return 16; }
  void draw(const std::string& wish) override;
  double payout(int area, std::int64_t stake) const override;
  bool allows(const Seat& seat, const Stakes& stakes) const override;
  JSON outcome() const override { return JSON::Parse(thrown_.faces); }
  void settled() override;
  void phaseBegan() override;
  void betPlaced(const Seat& seat) override;
  void seatsChanged() override;

  Throw thrown_;
  int showType_ = 0;
  std::deque<Round> history_;
};

class DiceGame : public LiveGame {
public:
  struct Wire {
    std::string server, entryGame, entryTable, exitTable, getHistory;
    std::string tableStatusPush, leaveTablePush, tableListKey, tableBetKey;
  };
  const Wire wire;
  const std::vector<DiceArea> areas;

protected:
  friend class DiceTable;
  static constexpr int vipLevels = 6, levelBands = 3;

  DiceGame(World& world, std::string name, std::string id, Wire names, std::vector<DiceArea> rules);
  std::string tableRoute(const std::string& method) const { return wire.server + ".tableHandler." + method; }
  // Answers for the caller's table, or refuses one who sits at none.
  void serveAtTable(const std::string& method, std::function<JSON(Call&, DiceTable&)> answer);

  // ---- bet rules, in three bands of levels
  static int bandOf(int level);
  // The table's chips, and for each band what `ranges` writes.
  static JSON betRule(const DiceTable& table, const std::function<JSON(int band)>& ranges);

  // ---- what a writer says
  virtual std::int64_t mostOn(const DiceTable& table, const Seat& seat, int area) const = 0;
  virtual JSON listed(const DiceTable& table) const = 0;
  virtual JSON history(const DiceTable& table) const = 0;  // its members also go into each round record
  virtual JSON historyReply(const DiceTable& table) const { return history(table); }
  virtual JSON tableBets(const DiceTable& table) const = 0;
  virtual JSON result(const DiceTable& table, const Seat& seat) const = 0;  // "opt"
  virtual JSON ownBet(const Stakes& stakes) const = 0;
  virtual Stakes readBet(const JSON& betInfo) const = 0;
  virtual JSON betReply(const Seat& seat) const { return {{"player", goldOf(*seat.player)}}; }
  virtual JSON lastInfo(const LastRound& round, const Throw& dice, double totalWin) const = 0;

private:
  bool knowsOutcome(const std::string& name) const override { return Throw::parse(name).has_value(); }
  void sentAway(Player& player, const JSON&) override { tell(player, wire.leaveTablePush, lobby(player)); }

  JSON lobby(const Player& player) const;
  JSON roundFor(const DiceTable& table, const Seat& seat) const;
  JSON withOwnRounds(const JSON& reply, DiceTable& table, const Player& player);
  JSON entryTable(Call& call);
  JSON bet(Call& call, DiceTable& table);
  JSON syncRoundInfo(Call& call, DiceTable& table);
};

}  // namespace practice
