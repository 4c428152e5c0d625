// One table of the fishing game: four seats, their sea, and the money of shots and catches.
//
// A shot is charged when it is reported. Each hit uses up one paid shot, and catches with a chance that returns 95 % of
// the stakes in the long run. Simulated players shoot by the same rules.
#pragma once

#include <array>
#include <deque>
#include <functional>

#include "practice/core/players.h"
#include "practice/fishing/sea.h"
#include "practice/tables/crowd.h"

namespace practice {

struct FishingSeat {
  Player* player = nullptr;          // a real one,
  std::optional<Stranger> stranger;  // or a simulated one, or nobody
  int betLevel = 0;
  std::string lockedTarget;
  int lastBulletID = 0;
  std::deque<double> paidShots;  // their stakes
  // What the table has not been told yet.
  JSON bullets = JSON(0), fishBasket = JSON(0);
  std::optional<Sea::Fish> aimedAt;  // by a simulated player

  bool isTaken() const { return player || stranger; }
  double& gold() { return player ? player->ledger.credit.gold : stranger->gold; }
};

class FishingTable {
public:
  enum class Luck { AsItComes, Catch, CatchWithGem };

  FishingTable(const JSON& chart, std::vector<double> ladder, Random& random);

  std::array<FishingSeat, 4> seats;
  std::vector<double> betSpacing;
  Sea sea;
  bool isHeld = false;  // nothing comes, and nothing is caught, but what is ordered
  Luck nextHit = Luck::AsItComes;

  bool hasPlayers() const;  // real ones
  // The "tableEvents" of a real player.
  void takeBatch(FishingSeat& seat, const JSON& events, double now);
  // The simulated players do what they do in the time between two batches.
  void letStrangersFire(double now);
  // One of them catches a fish in view. False if there is no such player or fish.
  bool letStrangerCatch(double now);

  JSON seatings() const;
  JSON takeEvents();  // the same, with the shots and catches since the last time

private:
  double stakeAt(int level) const;
  void charge(FishingSeat& seat, const JSON& shot);
  void hit(FishingSeat& seat, const Sea::Fish& fish, double stake, Luck luck);
  void fire(int place, const std::vector<Sea::Fish>& inView);
  JSON seating(int place) const;

  Random& random_;
};

}  // namespace practice
