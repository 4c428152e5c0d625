// What DC adds to the kit: waterfalls pour over the revealed reels while all still roll. They stand until the step
// "closeWaterfalls" of the win show lets them fade. Each has a "common" and a "free" look.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/game_effects.h"

class WildReels;

class DC_Effects : public GameEffects {
public:
  static void describe(ClassTable<DC_Effects>& table);

  void Install(SlotScene& scene) override;
  void reset() override;
  void changePlan(std::vector<ReelStop>& plan, const SpinData& spin) const override;
  Routine beforeRoll() override;
  Routine whileRolling(std::string clip) override;
  void roundOver() override;

private:
  void OnWild();
  void ReturnSpeed();
  Routine OnCloseBeautyRuse();

  Ref<WildReels> allColumnWildController_;
};
