// SHG's ring bonus. The further runs of a round are the dragon's: it wakes, and flies round the ring once for each of
// them while the inner reels stand. Where it lands, its own cell shines, and so do all that it has visited.
//
// "own.dragon" in game.json is the id of its cell. The clip "bonusDragon" gives the pace of its waking.
#pragma once

#include "slot/kit/ring/ring_bonus.h"

class SHG_FG_Control : public RingBonus {
public:
  static void describe(ClassTable<SHG_FG_Control>& table);

  void reset() override;

private:
  Routine runLight(const MaryData& round, int target) override;
  void closeShow() override;
  Routine wake();

  Ref<Node> dragon_wakes_, rider_;
  std::vector<int> dragonItemList_;  // the cells that it has visited since it woke
};
