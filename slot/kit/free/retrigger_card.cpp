/*
 * Runs the card through its stages, which outside calls trigger in turn. The number is written at
 * the start but stays hidden, as does the flash, until their own calls; the fade at the end hides
 * the whole node.
 */
#include "slot/kit/free/retrigger_card.h"

#include "engine/motion/tweens.h"
#include "engine/text/label.h"

namespace {

constexpr double leaveSeconds = 0.25;

}  // namespace

void RetriggerCard::describe(ClassTable<RetriggerCard>& table) {
  table.field("flash", &RetriggerCard::flash_).field("addedTimes", &RetriggerCard::addedTimes_);
}

void RetriggerCard::ShowRetriggerCard(int added) {
  addedTimes_->setText("+" + std::to_string(added));
  addedTimes_->node().hide();
  flash_->hide();
  node().show();
  // Takes back the alpha of 0 that the last fade left; this tween must not end in Clear, which
  // would hide the card.
  TweenAlpha::begin(node(), 1, 0).end.code = nullptr;
}

void RetriggerCard::ShowCardAdd() { addedTimes_->node().show(); }

void RetriggerCard::OnFadeOut() {
  TweenAlpha::begin(node(), 0, leaveSeconds).end.code = [this] { Clear(); };
}
