// A video-poker machine. Its round is two spins: the deal, which takes the bet and has "nextMode", and the draw, which
// brings "modeOpts": {"holds": "10010"}. Each deal allows one draw, at its own bet.
//
// A sample is the top of the deck, {"cards": [the deal, then five to draw from]}: what it wins follows from the holds.
// Its "jackpot" comes with the draw. The pay table is that of the game's theme.
#pragma once

#include "practice/slots/kit/poker_rules.h"
#include "practice/slots/slot_game.h"

namespace practice {

class PokerGame : public SlotGame {
public:
  PokerGame(World& world, std::string id, PokerRules rules) : SlotGame(world, std::move(id)), rules_(rules) {}

  bool takesOrder(const Spin& spin) const override;
  std::optional<double> bet(const Spin& spin) const override;
  JSON draw(const Spin& spin) override;
  void settle(const JSON& outcome, const Spin& spin) const override;
  std::optional<std::pair<bool, bool>> counted(const JSON& spinResult) const override;

protected:
  const JSON& paytable() const;

  // Adds to a drawn deal what a sample may name beside its "cards".
  virtual void completeDeal(const JSON& /*deal*/, const Spin& /*spin*/) const {}
  // The row of the pay table that this deal plays.
  virtual int payRow(const JSON& /*deal*/, const Spin& spin) const { return spin.betLevel; }
  // Adds what only this machine has to the "spinResult" of a deal or a draw.
  virtual void completeResult(const JSON& /*result*/, const JSON& /*deal*/, const Spin& /*spin*/) const {}

private:
  JSON dealResult(const JSON& deal, const Spin& spin) const;
  JSON drawResult(const JSON& deal, const std::string& holds, const Spin& spin) const;
  std::string suggestedHolds(const JSON& deal) const;

  PokerRules rules_;
  mutable JSON paytable_ = nullptr;  // read when it is first needed
};

}  // namespace practice
