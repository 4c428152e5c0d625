// What HB adds to the kit: the step "wildGrow" of the win show, a plain "allPlate", and a heavier last stop.
//
// The clips "wildGrow" and "wildGrowLarge" move veil, tiger, paw and flash inside the node "growShow", and time what
// happens to the reels. Exactly three wild reels go on burning until the win is taken or the next free spin begins.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/game_effects.h"

class WildReels;

class HB_Effects : public GameEffects {
public:
  static void describe(ClassTable<HB_Effects>& table);

  void Install(SlotScene& scene) override;
  void reset() override { HBGrowClose(); }
  void changePlan(std::vector<ReelStop>& plan, const SpinData& spin) const override;
  Routine beforeRoll() override;
  bool standsOn(int cell) const override;
  Routine beforeFreeTotal() override;
  void roundOver() override { HBGrowClose(); }

private:
  const SlotData& result() const;
  bool burns() const;
  Routine wildGrow();
  Routine APWinPerform();
  void HBGrow();
  void HBShow();
  void GrowBool();
  void HBGrowClose();

  Ref<WildReels> hbAniSprAniController_;
  Ref<Node> growShow_;
};
