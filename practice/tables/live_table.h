// One live table: a loop of phases on the service's clock, in whole seconds.
//
//   Betting ── "expire" ── Closing (2 s) ── draw and pay ── Result ── Pause, if the game wants one ── Betting …
//
// A game derives its table from this one. It gives the lengths of the phases, draws the outcome, says what an area
// pays, and writes its pushes. The rest is here: seats, other players who come, bet and go, and the money. A stake
// leaves the ledger when it is accepted; bets are taken until the draw; who leaves before it gets the stake back.
//
// A table has really played its past: when the game opens, it runs through `Setup::age` without telling anybody.
#pragma once

#include <cstdint>
#include <functional>
#include <list>
#include <string>
#include <vector>

#include "practice/core/players.h"

class Random;

namespace practice {

class LiveGame;

using Stakes = std::vector<std::int64_t>;  // by area

struct Seat {
  int number = 0;            // from 0
  Player* player = nullptr;  // null for a simulated one
  std::string gid, nickname;
  int level = 1, vip = 0;
  Stakes stakes;             // of this round, until the next betting begins
  std::vector<double> wins;  // by area, from the draw on: all that came back, stakes included
  double purse = 0;          // a simulated player's gold

  double gold() const { return player ? player->ledger.credit.gold : purse; }
  std::int64_t totalBet() const;
  double totalWin() const;
};

class LiveTable {
public:
  enum class Phase { Betting, Closing, Result, Pause };
  enum Code { Full = 101, SeatTaken = 102, NotSeated = 301, BelowEntryLimits = 304, BadBet = 306, NoGold = 307,
              TooLate = 8403 };
  static constexpr int closingTime = 2;

  struct Setup {
    std::string id;
    int areas = 0;
    std::vector<int> plainAreas;      // where the others mostly bet
    std::vector<std::int64_t> chips;  // what they bet with, the smallest first
    int seats = 9;
    bool isFull = false;              // others keep all seats
    int minVIP = 0;                   // to enter
    double minGold = 0;
    bool betsAddUp = false;           // else a player has one bet a round
    int age = 2400;                   // seconds that it has been running, give or take a minute
  };

  LiveTable(LiveGame& owner, Setup own);
  virtual ~LiveTable() = default;
  LiveTable(const LiveTable&) = delete;

  LiveGame& game;
  const Setup setup;

  // ---- the round
  Phase phase() const { return phase_; }
  bool takesBets() const { return phase_ == Phase::Betting || phase_ == Phase::Closing; }
  int roundNO = 0;  // counts from 1; a game may set it back in `prepareRound`
  // When the phase began and when it ends. While closing, both are still those of the betting.
  std::int64_t began() const { return began_; }
  std::int64_t expire() const { return expire_; }
  std::int64_t time() const { return time_; }  // the table's present second, also while it plays its past

  // ---- who sits here
  const std::list<Seat>& seats() const { return seats_; }  // the taken ones
  int curPlayer() const { return static_cast<int>(seats_.size()); }
  Seat* seatOf(const Player& player);
  Stakes totals() const;  // everybody's stakes
  // Pushes to every real player at the table what is written for his seat.
  void tell(const std::string& name, const std::function<JSON(const Seat&)>& body) const;
  void tell(const std::string& name, const JSON& body) const;

  // ---- What a player does. Each gives 0 or a `Code`. Sitting down goes through the game.
  int bet(Player& player, const Stakes& stakes);
  int takeBack(Player& player);  // all of this round's stakes
  int changeSeat(Player& player, int number);

protected:
  // ---- the game's rules
  virtual void prepareRound() {}  // before each betting
  virtual int bettingTime() const = 0;
  // Decides the outcome. The wish is that of the order "next", or empty.
  virtual void draw(const std::string& wish) = 0;
  // All that comes back for a stake above 0 on an area, by the outcome that was drawn.
  virtual double payout(int area, std::int64_t stake) const = 0;
  virtual int resultTime() const = 0;
  virtual int pauseTime() const { return 0; }  // asked when a result ends; 0: the next betting follows at once
  // Whether a seat may hold these stakes, which are all of its round. Others keep to it as well.
  virtual bool allows(const Seat& seat, const Stakes& stakes) const = 0;
  // What is to be kept of the outcome with a player's last round.
  virtual JSON outcome() const { return {}; }

  // ---- for its records; also called while it plays its past
  virtual void settled() {}      // everybody is paid
  virtual void resultEnded() {}
  virtual void paused() {}       // a pause begins

  // ---- for its pushes; never called for the past
  virtual void phaseBegan() {}   // betting, result or pause
  virtual void betPlaced(const Seat& /*seat*/) {}  // or taken back
  virtual void seatsChanged() {}
  virtual void secondPassed() {}

  Random& random() const;

private:
  friend class LiveGame;
  void start(std::int64_t now, int head);
  void runUntil(std::int64_t second);
  int sitDown(Player& player);
  void standUp(Player& player);

  void step();
  void enter(Phase phase, int seconds);
  void beginRound();
  void settle();
  void endResult();
  int place(Seat& seat, const Stakes& stakes);
  void refund(Seat& seat);
  void credit(Seat& seat, double amount);
  Seat& addSeat();

  void fillWithOthers();
  void addOther();
  void letOthersComeAndGo();
  void letOthersBet();

  Phase phase_ = Phase::Betting;
  std::int64_t time_ = 0, began_ = 0, expire_ = 0;
  std::list<Seat> seats_;
  bool isLive_ = false;  // its past is played
};

}  // namespace practice
