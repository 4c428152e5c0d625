// What SBHZ adds to a round: the monkey who flies past a spin with a "hook", the heavy landing of a reel that locks,
// its own way to show all lines, and its texts. Before each free spin new monkeys lock their reels, and a gust goes
// through the orchard; before the first, the roulette is played.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/game_effects.h"

class SBHZ_RouletteController;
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

  Routine beforeFreeSpin() override;
  Routine beforeFreeBoard() override;
  Routine beforeRoll() override;
  void freeGamesEnd() override;

private:
  Routine MonkeyPerform();
  void ResetMonkey();
  bool showsAllPrizes() const;
  Routine RapidShowAllPrizes();
  void SetBGFPS(double speed);

  Ref<SBHZ_WildBGAni> wildBG_;
  Ref<SBHZ_RouletteController> roulette_;
  Ref<Node> flyer_, machine_;
  std::vector<Ref<Timeline>> bgSelect_;
};
