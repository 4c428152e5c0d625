// The player's bet at a live table: the chosen chip, the amounts on each area, and the last bet, which is stored.
//
//   if (const auto verdict = slip.add(area, gold)) show(area, slip.amount(area));
//   else prompt(textOf(verdict.refusal));
//
// An amount goes through three hands. It is *placed* by the player, *sent* with a request, and *accepted* by the
// server. Limits count all three; the player's gold has to cover the first two. A refusal changes nothing and names its
// reason, for which the game has a code and a text. All that differs between games is in `BetRules`.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "session/json/json.h"
#include "table_games/kit/bet.h"

// How a bet is written, on the wire or in the settings store.
struct BetForm {
  std::function<JSON(const Bet&)> write;
  std::function<Bet(const JSON&)> read;  // has to bear any document, and none

  static BetForm pairs();  // [[area, amount], …]
};

struct BetRules {
  enum class Check {
    Exclusion,     // refuses with Excluded
    AreaMaximum,   // AboveArea
    AreaRange,     // AboveArea or BelowArea, for the first area that fails
    TotalMinimum,  // BelowTotal
    TotalMaximum,  // AboveTotal
    Gold,          // NoGold
  };
  // What is checked, in this order: for one chip; for a repeat, a double or another whole bet; before sending.
  std::vector<Check> chipChecks, wholeChecks, sendChecks;

  std::optional<std::pair<int, int>> exclusive;  // two areas of which only one may hold a bet
  // A whole bet is cut down to the areas' maxima before it is checked, and loses the second of the exclusive areas.
  bool clamps = false;
  // Bets add up through a round: chips are taken while others are on their way, and the last bet is all that was
  // accepted, stored when the next round begins. Else there is one bet a round, stored when it is accepted.
  bool addsUp = false;
  BetForm storedForm = BetForm::pairs();
};

class BetSlip {
public:
  enum class Refusal {
    None,
    Nothing,  // no chip is chosen, no such area, nothing to repeat or to double
    Busy,     // the one bet of the round is on its way or has been accepted
    Excluded,
    AboveArea,
    BelowArea,
    AboveTotal,
    BelowTotal,
    NoGold,
  };
  struct Verdict {
    Refusal refusal = Refusal::None;
    int area = -1;  // which one it concerns, if any
    explicit operator bool() const { return refusal == Refusal::None; }
  };

  BetSlip() = default;
  explicit BetSlip(BetRules rules) : rules_(std::move(rules)) {}

  // Reads the last bet from the settings store, and keeps it there from now on. One that does not parse is none.
  void useStore(const std::string& key);
  // At a table entry: takes its limits and forgets all amounts. The chosen chip and the order of the areas stay.
  void setLimits(BetLimits limits);
  void renewLimits(BetLimits limits) { limits_ = std::move(limits); }  // and keeps the amounts
  const BetLimits& limits() const { return limits_; }
  BetLimits::Range range(int area) const;  // 0 to 0 for an area that there isn't

  // ---- the chosen chip
  void chooseChip(int index) { chip_ = index; }
  int chosenChip() const { return chip_; }
  Amount chipValue() const;  // 0 if the table has no such chip

  // ---- what the player does
  Verdict add(int area, double gold);          // the chosen chip
  Verdict repeat(double gold);                 // the last bet, in place of what is placed
  Verdict doubleUp(double gold);               // what is placed
  Verdict place(const Bet& bet, double gold);  // any bet, in place of what is placed
  void clear();                                // takes back what is placed

  // ---- what the session does
  Verdict checkSend(double gold) const;
  Bet send();                      // what is placed is now on its way; the copy is to go into the request
  void accept(const Bet& sent);    // the server has taken that copy
  void withdraw(const Bet& sent);  // it has not
  void acceptLate(const Bet& sent);  // it has, but here the round is over
  void recall();                   // nothing has gone out: it is only placed again
  // The server's record of this round's bet is what is accepted. With one bet a round it also ends what is placed.
  void load(const Bet& accepted);
  // What was accepted is played. A bet that is on its way stays so.
  void settle();
  // Forgets all amounts of the round that is over. What was on its way then is neither accepted nor withdrawn later.
  void newRound();
  int roundsOver() const { return roundsOver_; }

  // ---- Each has all areas that were ever used, in the order of their first use, also those that hold nothing now.
  Bet placed() const { return bet(&Area::placed); }
  Bet accepted() const { return bet(&Area::accepted); }
  const Bet& last() const { return last_; }

  Amount amount(int area) const;  // placed, sent and accepted together: what the table shows
  Amount total() const { return placedTotal() + sentTotal() + acceptedTotal(); }
  Amount placedTotal() const { return sum(placed()); }
  Amount sentTotal() const { return sum(bet(&Area::sent)); }
  Amount acceptedTotal() const { return sum(accepted()); }
  Amount lastTotal() const { return sum(last_); }
  static Amount sum(const Bet& bet);

private:
  struct Area {
    int number = 0;
    Amount placed = 0, sent = 0, accepted = 0;
  };

  bool exists(int area) const;
  bool isBusy() const { return !rules_.addsUp && sentTotal() + acceptedTotal() > 0; }
  Area& use(int area);
  Bet bet(Amount Area::*hand) const;
  void set(Amount Area::*hand, const Bet& bet);
  Bet clamped(Bet bet) const;
  Verdict check(const std::vector<BetRules::Check>& checks, const Bet& changed, double gold) const;
  Verdict checkArea(BetRules::Check check, int area) const;
  Verdict checkTotal(BetRules::Check check, double gold) const;
  void store(const Bet& bet);

  BetRules rules_;
  BetLimits limits_;
  std::vector<Area> areas_;  // in the order of their first use
  int chip_ = 0;
  int roundsOver_ = 0;
  Bet last_;
  std::string key_;
};
