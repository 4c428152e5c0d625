// A table of party animal: its rounds, its records, and the pushes to those who sit there.
#pragma once

#include <deque>
#include <map>

#include "practice/party_animal/wheel_round.h"
#include "practice/tables/live_table.h"

namespace practice {

struct WheelRoom {
  int vip, tables;
  std::int64_t smallestChip;
  int bettingTime;

  std::int64_t largestTotal() const { return 2000 * smallestChip; }
  std::vector<std::int64_t> chips() const {
    return {smallestChip, 5 * smallestChip, 10 * smallestChip, 100 * smallestChip};
  }
};

class WheelTable : public LiveTable {
public:
  WheelTable(LiveGame& owner, const WheelRoom& rules, int roomNO, int tableNO);
  // Of the table among all of the game's, as the session names it.
  static std::string idOf(int roomNO, int tableNO);

  const WheelRoom rules;
  const int roomNO, tableNO;
  std::function<void()> onSeatsChanged;

  JSON entry(const Seat& seat) const;
  JSON histories() const;
  JSON historyOf(const std::string& gid) const;

private:
  JSON status() const;
  JSON kinds() const;
  JSON seatPlayers() const;
  Stakes areaMaxima() const;

  void prepareRound() override { round_.deal(random()); }
  int bettingTime() const override { return rules.bettingTime; }
  int resultTime() const override;
  void draw(const std::string& wish) override { round_.draw(random(), wish); }
  double payout(int area, std::int64_t stake) const override { return static_cast<double>(stake) * round_.pays(area); }
  bool allows(const Seat& seat, const Stakes& stakes) const override;
  JSON outcome() const override { return round_.record(); }
  void settled() override;

  void phaseBegan() override;
  void betPlaced(const Seat& seat) override;
  void seatsChanged() override;

  WheelRound round_;
  std::deque<JSON> results_;                          // the newest first
  std::map<std::string, std::deque<JSON>> ownRounds_;  // by gid, the same
  int sinceGrandSlam_ = 0;
};

}  // namespace practice
