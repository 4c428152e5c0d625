// One card comes up large and is bent open, in as many stages as it takes to know it.
#pragma once

#include "table_games/cards/show_step.h"

class BentCard;

// Courts show themselves at the first stage, ace to three at the second, the rest at the third.
int modleAniState(int card);

class CardSqueeze : public ShowStep {
public:
  static void describe(ClassTable<CardSqueeze>& table);

  void initPokerFace(int card, Next onPokerModelFinish);
  void stop() override;

  // Under an open window the card is out of the picture, and its clip runs on.
  void step() override;

private:
  void playTurnSound() { playSound("bend"); }
  void checkPokerModelState(int stage);
  void checkPokerAniDone();
  void finish();

  Ref<Node> check_obj_, camera_;
  Ref<BentCard> model_;
  Ref<ShowStep> pause_;
  int nowState_ = 0, stopState_ = 0;
  Next onPokerModelFinish_;
};
