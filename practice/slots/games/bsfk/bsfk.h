// BSFK, "Jewel Blast": chains of blasts by the rules in content/1021/game.json.
#pragma once

#include "practice/slots/games/bsfk/blast_rules.h"
#include "practice/slots/kit/rules_game.h"

namespace practice {

class BSFK : public FileGame<BlastRules> {
public:
  explicit BSFK(World& world) : FileGame(world, "1021") {}

  JSON theme(int /*room*/) const override { return nullptr; }
  JSON draw(const Spin& spin) override { return {{"spinResult", resultOf(rules().drawRound(spin.random))}}; }

  static JSON resultOf(const BlastRules::Round& round);
};

}  // namespace practice
