// The way from the deal to the draw: one second spin for each deal, with the holds as they stand.
//
// The player draws with the payout button. Play that goes on by itself, and a replay, draw after a short wait; if the
// player ends it meanwhile, the draw is the player's again.
#pragma once

#include "engine/layouts/component_class.h"

class PokerScene;

class PokerDraw : public Component {
public:
  static void describe(ClassTable<PokerDraw>& table);

  void Install(PokerScene& scene);
  bool isPlayersTurn() const;
  void secondSpin();

  void step() override;

private:
  Routine WaitSecondSpin();
  double waitOfTempo() const;

  Ref<Node> payoutBtn_;
  std::vector<double> waits_;  // seconds, by the tempo of auto-spin

  PokerScene* scene_ = nullptr;
  bool isWaiting_ = false;  // the player has been told what to do before leaving
};
