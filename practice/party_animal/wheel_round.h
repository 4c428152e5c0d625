// One round of the wheel: the colours and payouts that are dealt for it, and what is drawn. An area is row × 4 + cell.
// It comes up the more rarely the more it pays; about one round in ten is special.
#pragma once

#include <array>
#include <string>

#include "engine/time/random.h"
#include "session/json/json.h"

namespace practice {

struct WheelRound {
  enum Kind { Plain, Double, BetDouble, ThreeDragons, FourWinds, GrandSlam };
  static constexpr int areas = 15, firstSign = 12, extra = 2;

  void deal(Random& random);
  // The wish is empty, or a kind's name with row and cell where they matter: "plain 1 2".
  void draw(Random& random, const std::string& wish);
  static bool isWish(const std::string& wish);

  // What comes back for a stake of 1, the stake included.
  int pays(int area) const;
  JSON record() const;  // [kind, [colour, cell], [3, sign]]

  std::string color;  // a digit for each ticket
  std::array<int, areas> payout{};
  Kind kind = Plain;
  int row = 0, cell = 0, sign = 0;
  // For an animal its ticket's position + 1, for the sign 1. A grand slam marks the last animal of each colour alone.
  std::array<int, areas> winFlag{};

private:
  bool wins(int area) const;
};

// Values by area, as four rows.
template <class Values> JSON inRows(const Values& values) {
  const JSON rows(0);
  for (std::size_t area = 0; area < values.size(); ++area) {
    if (area % 4 == 0) rows.Add(JSON(0));
    rows[rows.count() - 1].json().Add(values[area]);
  }
  return rows;
}

}  // namespace practice
