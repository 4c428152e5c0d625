// How a video-poker machine shows what a hand has won: the step "hand" of its `WinShow`.
//
// A machine presents the hand in its own way; then the bar counts the win, and the show stands until it is stopped. A
// win without a hand, such as a jackpot alone, has no show. A lost hand lies dark for a moment.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/game_effects.h"

class Label;
class PokerScene;

class PokerShow : public GameEffects {
public:
  static void describe(ClassTable<PokerShow>& table);

  void Install(SlotScene& scene) override;
  void reset() override { clear(); }
  Routine afterLoss() override;
  void roundOver() override;

protected:
  PokerScene& game() const;
  int handType() const;
  void showResult();  // the card with the hand's name and its win
  void hideResult() { result_->hide(); }

  virtual Routine present() = 0;
  virtual void presentWithoutHand() {}
  virtual void clear() { hideResult(); }  // all that it has lit

private:
  Routine showHand();

  Ref<Node> result_;
  Ref<Label> resultName_, resultWin_;
};
