// Who may enter which room of the slot machines, and what its money is worth.
//
// Both come from the server's system configuration: "roomRule" has a list of rules for each room, any one of which
// lets the player in, and "roomInfo" has the rooms' ratios. What is missing there sets no condition, and a ratio of 1.
// A negative room number stands for the room that the player is in.
#pragma once

#include <cstdint>

#include "session/json/json.h"

class QOR;

class RoomRules {
public:
  explicit RoomRules(const QOR& qor) : qor_(qor) {}

  struct Answer {
    bool pass;
    // The failed rule that is easiest to meet, if any rule failed. Its "passMsg" has a 1 for each failed condition:
    // phone, level, VIP grade. While the player has not finished the first steps it is {"statePass":1}.
    JSON rule = nullptr;
  };
  // `returnRoom0`: the player enters a machine afresh, so that the limits for his money count too. Room 0 is open to
  // players who may enter neither it nor room 1, and closed to those who may enter room 1 alone.
  Answer CheckRoomRule(int room, bool returnRoom0) const;
  int returnRoomCount() const;

  double returnNowRatioValue(int room) const;
  // The amount in the room's money, rounded to that many decimals with halves to the even neighbour.
  double returnNowRatio(double val, int room, int round) const;
  float returnNowRatio(float val, int room, int round) const;
  std::int64_t returnNowRatio(std::int64_t val, int room, int round) const;
  // Back from the room's money.
  float turnBackRatioOriginValue(float val, int room) const;

  // Cut, not rounded, to one decimal; single precision to two.
  static double returnOriginNowRatio(double val);
  static float returnOriginNowRatio(float val);

private:
  Answer check(int room, bool countsMoney) const;

  const QOR& qor_;
};
