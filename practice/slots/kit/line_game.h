// A slot game with lines, scatters and free games that draws its spins by the rules in its "game.json".
#pragma once

#include "practice/slots/kit/line_rules.h"
#include "practice/slots/kit/rules_game.h"

namespace practice {

class LineGame : public FileGame<LineRules> {
public:
  using FileGame::FileGame;

  JSON draw(const Spin& spin) override;
  JSON lastReels(const JSON& spinResult, int) const override { return spinResult["plate"]["reels"].json(); }

private:
  JSON resultOf(const LineRules::Plate& plate) const;
};

}  // namespace practice
