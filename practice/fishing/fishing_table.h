// One table of the fishing game: four seats, their sea, and the money of shots and catches.
//
// A shot is charged when it is reported. Each hit uses up one paid shot, and catches with a chance that returns 95 % of
// the stakes in the long run. Simulated players shoot by the same rules.
#pragma once

#include <array>
#include <deque>

#include "practice/core/players.h"
#include "practice/fishing/blasts.h"
#include "practice/fishing/programme.h"
#include "practice/tables/crowd.h"

namespace practice {

struct FishingSeat {
  Player* player = nullptr;          // a real one,
  std::optional<Stranger> stranger;  // or a simulated one, or nobody
  struct Kept {
    std::string gid, password;
    double until = 0;
  };
  std::optional<Kept> kept;
  int betLevel = 0, levels = 6;  // that he has unlocked
  std::string lockedTarget;
  int lastBulletID = 0;
  std::deque<double> paidShots;  // their stakes
  // What the table has not been told yet.
  JSON bullets = JSON(0), fishBasket = JSON(0);
  std::vector<Blasts> blasts;  // of the item fish that he has caught
  double lastInfo = 0;         // what was paid of them while he was away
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
  Programme programme;
  int nextDice = 0;  // what the next die shows; 0 for any
  bool isHeld = false;  // nothing comes, and nothing is caught, but what is ordered
  double gemChance = 0.01;  // of a catch
  Luck nextHit = Luck::AsItComes;

  bool hasPlayers() const;  // real ones
  // The "tableEvents" of a real player.
  void takeBatch(FishingSeat& seat, const JSON& events, double now);
  // The simulated players do what they do in the time between two batches.
  void letStrangersFire(double now);
  // One of them catches a fish in view. False if there is no such player or fish.
  bool letStrangerCatch(double now);

  // Sets off all blasts that are left, for a player who is not there to aim them. Gives what they have won.
  double finishBlasts(FishingSeat& seat, double now);

  JSON seatings() const;
  JSON takeEvents();  // the same, with the shots and catches since the last time

private:
  double stakeAt(int level) const;
  void charge(FishingSeat& seat, const JSON& shot);
  void hit(FishingSeat& seat, const Sea::Fish& fish, double stake, Luck luck, double now);
  void blast(FishingSeat& seat, std::size_t which, const std::vector<Sea::Fish>& victims);
  void takeItemBet(FishingSeat& seat, const JSON::Value& event, double now);
  void pay(FishingSeat& seat, const Sea::Fish& fish, double stake, double win, int gems, const JSON& itemInfo);
  void fire(int place, const std::vector<Sea::Fish>& inView, double now);
  JSON seating(int place) const;

  Random& random_;
};

}  // namespace practice
