// What FJ adds to the kit: the pictures on its board, the symbol change, and the steps "lion" and "allPlate".
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/game_effects.h"

class FJ_LionController;
class FJ_SymbolChange;

class FJ_Effects : public GameEffects {
public:
  static void describe(ClassTable<FJ_Effects>& table);

  void Install(SlotScene& scene) override;
  void reset() override;
  Routine beforeRoll() override;
  Routine changePlate() override;
  std::string prizeText(const SlotData::Prize& prize) const override;

private:
  std::string dress(int symbol, std::optional<int> row);
  int lionReelsShown() const;
  Routine AllLionPerform();
  Routine APPerform();
  Routine dance(std::string clip, int reels, bool withFireworks);

  Ref<FJ_SymbolChange> change_;
  Ref<FJ_LionController> lion_;
  int addNowBangNum_ = 0;  // boards that have passed in this spin
};
