// SBHZ's theme and replies. A reel that reads 0, 1, 2 from the top is locked, and stands in all free spins after that.
// A wild of a free spin reads as the monkey's part of its row, but locks nothing. Beside "times", the free games have
// an "item", their fruit, and a "type": which of the theme's "itemStrips" the roulette draws it from. Without that
// strip the fruit is not drawn, only shown.
#pragma once

#include "slot/kit/reply/spin_parser.h"

// Whether this spin locks the reel; one that was locked before is among its `standingReels`.
bool FirstLock(const SpinData& spin, int reel);

class SBHZ_GameData : public SpinParser {
public:
  static void describe(ClassTable<SBHZ_GameData>&) {}

  // That which a reel shows on a machine without a last plate; it may be empty.
  std::vector<int> initStrip(int reel) const;

  // Of the last reply that had free games. Before the first, the item is -1.
  int replaceItemIDX() const { return replaceItemIDX_; }
  const std::vector<int>& itemStrip() const { return itemStrip_; }  // empty where the fruit is not drawn

protected:
  void readTheme(const JSON& theme) override;
  bool readOwn(const JSON& result, SpinData& into) override;

private:
  void readRoulette(const JSON::Value& free);
  void readWildsAsMonkey(SlotData& plate) const;

  std::vector<int> initReelIDX_;
  Strips itemStrips_;
  int replaceItemIDX_ = -1;
  std::vector<int> itemStrip_;
  std::vector<int> locked_;  // by the spins that were read so far
};
