// What BL adds to the kit: the sounds of its landing reels, the change of faces, and the texts of its prizes.
//
// Under "own" in game.json, "freeMaskMinCount" gives for a change on 1, 2, 3 … reels the ways from which the big
// character comes; -1 is never.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/game_effects.h"

class BL_BL;
class BL_RoundControl;

class BL_Effects : public GameEffects {
public:
  static void describe(ClassTable<BL_Effects>& table);

  void Install(SlotScene& scene) override;
  void reset() override;
  // Scatters are heard in a row from the first reel, bonus symbols in a row from the third.
  void changePlan(std::vector<ReelStop>& plan, const SpinData& spin) const override;
  Routine changePlate() override;
  std::string prizeText(const SlotData::Prize& prize) const override;
  void roundOver() override;

private:
  bool CheckBL(const SlotData::Prize& prize2) const;
  Routine crossStage(int mask);
  Routine showAllPlate();

  Ref<BL_BL> BL_;
  Ref<BL_RoundControl> round_;
};
