// The result of a round, read into what the show needs: its kind, and for each prize where arrow and wheel stop.
#pragma once

#include "table_games/party_animal/session/area_grid.h"

class Random;

struct paGameData {
  static constexpr std::size_t mostPrizes = 4;
  // 1 to 4 are three dragons, one animal in all colours; 5 to 7 four winds, all animals of one colour.
  enum ShowType { Common = 0, GrandSlam = 8, Double = 9, BetDouble = 10 };

  struct Prize {
    int row = 0;            // its colour
    int item = 0;           // its animal on the wheel
    int StopColorPos = 0;   // the ticket on which the arrow stops
    int itemOffsetPos = 0;  // the slot of the wheel that stops under it
  };

  // `opt` holds "winFlag", "winType" and "extra". Without a winning sign the strip keeps its last one.
  void ParseGameData(const JSON& opt, Random& random);

  bool wins(int area) const { return won_.at(static_cast<std::size_t>(area)); }
  bool HaveSpecial() const { return mShowtype > Common; }
  bool IsThreeDragon() const { return mShowtype >= 1 && mShowtype <= 4; }
  bool IsFourWind() const { return mShowtype >= 5 && mShowtype <= 7; }
  bool IsAllPrize() const { return mShowtype == GrandSlam; }
  bool hasCard() const { return IsThreeDragon() || IsFourWind() || IsAllPrize(); }
  bool CanSetColor() const { return mShowtype == Common || IsFourWind(); }

  int mShowtype = Common, doubleNum = 0, targetRollType = 0;
  std::vector<Prize> prizes;

private:
  std::array<bool, pa::areaCount> won_{};
};
