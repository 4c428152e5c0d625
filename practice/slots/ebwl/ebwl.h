// EBWL, "Tumbling Tiles": chains of falls by the rules in content/1018/game.json. A machine keeps its last marks.
#pragma once

#include "practice/slots/ebwl/tile_rules.h"
#include "practice/slots/slot_game.h"

namespace practice {

class EBWL : public SlotGame {
public:
  explicit EBWL(World& world) : SlotGame(world, "1018"), settings_(contentFile("game.json")), rules_(settings_) {}

  JSON theme(int /*room*/) const override { return themeOf(settings_["own"].json()); }
  JSON draw(const Spin& spin) override { return {{"spinResult", resultOf(rules_.drawRound(spin.random))}}; }
  JSON lastReels(const JSON& spinResult, int betLevel) const override;
  void leaveOnMachine(const JSON& machine, const JSON& record) const override;
  std::optional<std::pair<bool, bool>> counted(const JSON& spinResult) const override;

  static JSON resultOf(const TileRules::Round& round);

private:
  JSON settings_;
  TileRules rules_;
};

}  // namespace practice
