// What BCGM adds to the kit, nearly all of it in free games: fallen wilds don't roll, every scatter is heard and pops
// up, the step "collect" of the win show gathers them, and each further set has its number. In the base game a
// scatter pops up only while three can still come.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/game_effects.h"

class BCGM_CollectController;
class BCGM_GameData;
class BCGM_WildController;
class Label;

class BCGM_Effects : public GameEffects {
public:
  static void describe(ClassTable<BCGM_Effects>& table);

  void Install(SlotScene& scene) override;
  void reset() override;
  void changePlan(std::vector<ReelStop>& plan, const SpinData& spin) const override;
  bool dropMoves(int cell) const override;
  Routine beforeFirstFreeSpin() override;
  Routine beforeNextSet(int added) override;
  void freeGamesEnd() override { reset(); }

private:
  Routine APPerform();

  Ref<BCGM_GameData> gamedata_;
  Ref<BCGM_WildController> wildController_;
  Ref<BCGM_CollectController> collect_;
  Ref<Label> roundLabel_, plateAmount_;
  int round_ = 1;  // the set of free games
};
