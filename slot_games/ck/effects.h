// What CK adds to the kit: the replacement of reels with its character, the order in which the reels then land, and
// the moving frames of lit cells in free games.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/game_effects.h"

class CK_ChekcNextReplace;
class CK_CKHAHA;

class CK_Effects : public GameEffects {
public:
  static void describe(ClassTable<CK_Effects>& table);

  void Install(SlotScene& scene) override;
  void reset() override;
  void changePlan(std::vector<ReelStop>& plan, const SpinData& spin) const override;
  Routine beforeRoll() override;
  Routine whileRolling(std::string clip) override;
  void reelLanded(int reel) override;
  Routine afterLoss() override;
  void freeGamesBegin() override { showFreeFrames(true); }
  void freeGamesEnd() override { reset(); }

private:
  void showFreeFrames(bool shown);

  Ref<CK_ChekcNextReplace> replace_;
  Ref<CK_CKHAHA> ckRole_;
};
