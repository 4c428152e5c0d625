// What SBHZ adds to roll and show: the monkey who flies past a spin with a "hook", the heavy landing of a reel that
// locks, the gust that goes through the orchard then, its own way to show all lines, and its texts.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/game_effects.h"

class SBHZ_WildBGAni;
class Timeline;

class SBHZ_Effects : public GameEffects {
public:
  static void describe(ClassTable<SBHZ_Effects>& table);

  void Install(SlotScene& scene) override;
  void reset() override;
  void roundOver() override { reset(); }

  std::string pictureOf(int symbol) const override;
  void changePlan(std::vector<ReelStop>& plan, const SpinData& spin) const override;
  Routine whileRolling(std::string clip) override;
  void reelLanded(int reel) override;
  bool standsOn(int cell) const override;
  std::string prizeText(const SlotData::Prize& prize) const override;

  // The monkeys who have come since the last time lock their reels, during the clip "lock".
  Routine MonkeyPerform();

private:
  bool showsAllPrizes() const;
  Routine RapidShowAllPrizes();
  void SetBGFPS(double speed);

  Ref<SBHZ_WildBGAni> wildBG_;
  Ref<Node> flyer_;
  std::vector<Ref<Timeline>> bgSelect_;
};
