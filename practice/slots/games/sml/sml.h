// The lamp board (1020). A spin brings its stakes as "modeOpts": {"bets": [eight numbers of units]}, and a unit is
// worth the room's first line bet. Its samples name only the "plate"; what that wins follows from the stakes.
#pragma once

#include "practice/slots/games/sml/lamp_rules.h"
#include "practice/slots/slot_game.h"

namespace practice {

class SML : public SlotGame {
public:
  explicit SML(World& world);
  static LampRules readRules();

  JSON theme(int room) const override;
  JSON parameters() const override;
  std::optional<double> bet(const Spin& spin) const override;
  JSON draw(const Spin& spin) override;
  void settle(const JSON& outcome, const Spin& spin) const override;
  void completeRecord(const JSON& record, const Spin& spin) const override;
  std::optional<std::pair<bool, bool>> counted(const JSON& spinResult) const override;
  bool gamblesOnBigOrSmall() const override { return true; }

private:
  LampRules rules_;
};

}  // namespace practice
