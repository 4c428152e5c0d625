// IG, "Coin Shower": lines and coins by the rules in content/1026/game.json. Six gold coins leave the round open, until
// a spin with "modeOpts": {"type": 0 or 1} chooses its free games. The answer to that leaves their total to the client.
#pragma once

#include "practice/slots/games/ig/coin_rules.h"
#include "practice/slots/kit/rules_game.h"

namespace practice {

class IG : public FileGame<CoinRules> {
public:
  explicit IG(World& world) : FileGame(world, "1026") {}

  JSON theme(int room) const override;
  std::optional<double> bet(const Spin& spin) const override;
  JSON draw(const Spin& spin) override;
  void settle(const JSON& outcome, const Spin& spin) const override;
  JSON told(const JSON& reply, const Spin& spin) const override;
  JSON lastReels(const JSON& spinResult, int /*betLevel*/) const override { return rules().reelsOf(spinResult); }
  void completeLastInfo(const JSON& lastInfo, const JSON& spinResult) const override;
};

}  // namespace practice
