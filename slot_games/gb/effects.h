// What GB adds to the kit: the numbers on its options, the texts of its prizes, and three steps of a free game's show.
//
//   retrigger  the scatters ring a second time, and one more choice is to come
//   red        the envelopes open
//   wealth     the god comes with his multiplier, and stays beside the reels until the show is over
//
// Under "own" in game.json, "wealth" lists his multipliers for each option.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/game_effects.h"

class GB_CoinControl;
class GB_GameData;
class Label;

class GB_Effects : public GameEffects {
public:
  static void describe(ClassTable<GB_Effects>& table);

  void Install(SlotScene& scene) override;
  void reset() override { freeGamesEnd(); }
  void changePlan(std::vector<ReelStop>& plan, const SpinData& spin) const override;
  Routine beforeRoll() override;
  std::string prizeText(const SlotData::Prize& prize) const override;
  void freeGamesEnd() override;

private:
  const GB_GameData& data() const;
  void writeOptions();
  void showRetriggers(int count);
  Routine retrigger();
  Routine RedPerform();
  Routine WealthPerform();

  Ref<GB_CoinControl> coin_;
  std::vector<Ref<Node>> options_;
  Ref<Node> wealth_obj_, retreeger_obj_;
  Ref<Label> wealth_, retreeger_;
  int retreeger_int_ = 0;  // series that are won and not yet begun
  int seriesEnd_ = 0;      // the number of the running one's last free game
};
