// CLFL, "Cloud Pavilion": 243 ways by the rules in content/1024/game.json. Its replies tell only where the reels stop.
#pragma once

#include "practice/slots/games/clfl/gable_rules.h"
#include "practice/slots/kit/rules_game.h"

namespace practice {

class CLFL : public FileGame<GableRules> {
public:
  explicit CLFL(World& world) : FileGame(world, "1024") {}

  JSON draw(const Spin& spin) override;
  JSON lastReels(const JSON& spinResult, int betLevel) const override;

  // The "spinResult" of a round. `spin` gives the line count, and chance for the hooks.
  static JSON resultOf(const std::vector<GableRules::Plate>& plates, const Spin& spin);
};

}  // namespace practice
