/*
 * Runs the show after a draw. With a hand, the machine's own present() plays, the win is announced
 * and the step then waits to be stopped; without one, the show ends at once. After a loss the
 * cards go dark briefly, and at the end of the round they are cleared and turned down.
 */
#include "slot/kit/poker/poker_show.h"

#include "engine/text/format.h"
#include "engine/text/label.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/poker/poker_scene.h"
#include "slot/kit/poker/poker_table.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/win_show.h"

void PokerShow::describe(ClassTable<PokerShow>& table) {
  table.field("result", &PokerShow::result_)
      .field("resultName", &PokerShow::resultName_)
      .field("resultWin", &PokerShow::resultWin_);
}

PokerScene& PokerShow::game() const { return dynamic_cast<PokerScene&>(scene()); }
int PokerShow::handType() const { return game().cards().currentData.type; }

void PokerShow::Install(SlotScene& scene) {
  GameEffects::Install(scene);
  scene.show().addStep("hand", {[] { return true; }, [this] { return showHand(); }});
}

Routine PokerShow::showHand() {
  if (!poker::isHand(handType())) {
    presentWithoutHand();
    co_return scene().round().endUnreportedShow();
  }
  co_await present();
  scene().round().announceWin(false);
  // Never true: the step stays open, and the hand lit, until the show is stopped from outside.
  co_await until([] { return false; });
}

void PokerShow::showResult() {
  resultName_->setText(game().cards().nameOf(handType()));
  // addWin already includes what the machine pays beside the hand.
  resultWin_->setText(winText(scene().spin().slotdata.addWin));
  result_->show();
}

Routine PokerShow::afterLoss() {
  constexpr double usual = 0.9, fast = 0.5, godSpeed = 0.2;  // seconds
  const double wait = scene().bar().GodSpeed() ? godSpeed : scene().bar().FastSpeed() ? fast : usual;
  game().table().darken();
  scene().sounds().playEffect("poker_lost");
  co_await seconds(wait);
}

void PokerShow::roundOver() {
  // The machine's lights go out first, then the cards turn over.
  clear();
  game().table().CardsLiveAni();
}
