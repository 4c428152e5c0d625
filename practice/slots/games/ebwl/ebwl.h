// EBWL, "Tumbling Tiles": chains of falls by the rules in content/1018/game.json. A machine keeps its last marks.
#pragma once

#include "practice/slots/games/ebwl/tile_rules.h"
#include "practice/slots/kit/rules_game.h"

namespace practice {

class EBWL : public FileGame<TileRules> {
public:
  explicit EBWL(World& world) : FileGame(world, "1018") {}

  JSON theme(int /*room*/) const override { return themeOf(own().json()); }
  JSON draw(const Spin& spin) override { return {{"spinResult", resultOf(rules().drawRound(spin.random))}}; }
  JSON lastReels(const JSON& spinResult, int betLevel) const override;
  void leaveOnMachine(const JSON& machine, const JSON& record) const override;
  std::optional<std::pair<bool, bool>> counted(const JSON& spinResult) const override;

  static JSON resultOf(const TileRules::Round& round);
};

}  // namespace practice
