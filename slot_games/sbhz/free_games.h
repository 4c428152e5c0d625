// SBHZ's free games, which the bar knows as a bonus. Before each of them, new monkeys lock their reels; before the
// first, the roulette is played. The count beside the plate takes the place of the bar's.
#pragma once

#include "slot/kit/free_games.h"

class SBHZ_Effects;
class SBHZ_RouletteController;

class SBHZ_FreeGames : public FreeGames {
public:
  static void describe(ClassTable<SBHZ_FreeGames>& table);

  void Install(SlotScene& scene) override;
  const char* flag() const override { return "haveBonus"; }
  Routine goOn() override;
  void reset() override;

protected:
  Routine beforeBoard() override;

private:
  Ref<SBHZ_RouletteController> roulette_;
  Ref<SBHZ_Effects> effects_;
};
