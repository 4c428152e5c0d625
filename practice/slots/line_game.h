// A slot game with lines, scatters and free games that draws its spins by the rules in its "game.json".
#pragma once

#include "practice/slots/line_rules.h"
#include "practice/slots/slot_game.h"

namespace practice {

// The "prizes" of a reply, with "main" if lines have won.
JSON prizesOf(const LineRules::Plate& plate);

class LineGame : public SlotGame {
public:
  LineGame(World& world, std::string id);

  JSON theme(int /*room*/) const override { return themeOf(settings_); }
  JSON draw(const Spin& spin) override;
  JSON lastReels(const JSON& spinResult, int) const override { return spinResult["plate"]["reels"].json(); }

private:
  JSON resultOf(const LineRules::Plate& plate) const;

  JSON settings_;
  LineRules rules_;
};

}  // namespace practice
