// BSFK, "Jewel Blast": chains of blasts by the rules in content/1021/game.json.
#pragma once

#include "practice/slots/bsfk/blast_rules.h"
#include "practice/slots/slot_game.h"

namespace practice {

class BSFK : public SlotGame {
public:
  explicit BSFK(World& world) : SlotGame(world, "1021"), settings_(contentFile("game.json")), rules_(settings_) {}

  JSON theme(int /*room*/) const override { return themeOf(settings_); }
  JSON draw(const Spin& spin) override { return {{"spinResult", resultOf(rules_.drawRound(spin.random))}}; }

  static JSON resultOf(const BlastRules::Round& round);

private:
  JSON settings_;
  BlastRules rules_;
};

}  // namespace practice
