/*
 * Lets the player choose the hand at which auto-spin stops, and tells the bar's game whether that
 * hand has come. Install hands over the check and labels the button, so it must run before the
 * rest. A pick in the window ends in choose, which stores the type, relabels the button and
 * switches the rule on.
 */
#include "slot/kit/poker/stop_on_hand.h"

#include "engine/text/label.h"
#include "shell/widgets/choose_object_ui.h"
#include "slot/bar/slot_button_auto_ui.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/poker/poker_data.h"
#include "slot/kit/poker/poker_scene.h"

#include <algorithm>

void StopOnHand::describe(ClassTable<StopOnHand>& table) {
  table.field("seletStopWinLable", &StopOnHand::seletStopWinLable_)
      .operation("OpenSeletStopWin", &StopOnHand::OpenSeletStopWin);
}

void StopOnHand::Install(PokerScene& scene) {
  scene_ = &scene;
  scene.bar().game.CustomAutoStopEvent = [this] { return CheckCustomAutoStop(); };
  seletStopWinLable_->setText(scene.cards().nameOf(chekcAutoTypeNum_));
}

// The first hand of a round does not stop auto-spin, as the draw is still to come. Types are
// compared as numbers, so a better hand must have a higher one.
bool StopOnHand::CheckCustomAutoStop() const {
  const PokerData::Hand& hand = scene_->cards().currentData;
  return !hand.isFirst && hand.type >= chekcAutoTypeNum_;
}

std::vector<int> StopOnHand::targetAutoTypes() const {
  using namespace poker;
  const PokerData& cards = scene_->cards();
  return {ThreeOfAKind, Straight, Flush, FullHouse, FourOfAKind, StraightFlush, cards.royalFlush, cards.fiveOfAKind()};
}

void StopOnHand::OpenSeletStopWin() {
  const std::vector<int> types = targetAutoTypes();
  std::vector<std::string> names;
  for (const int type : types) names.push_back(scene_->cards().nameOf(type));
  // If the current type were not in the list, this would be the list's length.
  const auto chosen = static_cast<int>(std::ranges::find(types, chekcAutoTypeNum_) - types.begin());
  chooseWindow().OpenChooseWindow(*this, names, [this, types](int place) { choose(types.at(place)); }, chosen);
}

void StopOnHand::choose(int type) {
  chekcAutoTypeNum_ = type;
  seletStopWinLable_->setText(scene_->cards().nameOf(type));
  SlotButtonAutoUI& window = *scene_->bar().autoUI;
  window.model.set(SlotButtonAuto::CustomStopBool, 1);
  window.model.set(SlotButtonAuto::CountStopBool, 1);
  window.refresh();
}
