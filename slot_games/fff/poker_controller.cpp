/*
 * Deals a spin in one routine: the cards set off one after the other, then turn up in the same
 * order, and `atRest` ends it. `start` copies the hand from the reply, and the turning, the auras
 * and the frames work from that copy. `show` empties the places and stops a deal that still runs.
 */
#include "slot_games/fff/poker_controller.h"

#include "engine/drawing/sprite.h"
#include "engine/motion/tweens.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/poker/poker_card.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot_games/fff/scene.h"

using fff::handSize;

void FFF_PokerController::describe(ClassTable<FFF_PokerController>& table) {
  using Self = FFF_PokerController;
  table.field("cards", &Self::cards_)
      .field("commonDuration", &Self::commonDuration_)
      .field("fastDuration", &Self::fastDuration_)
      .field("dealGap", &Self::dealGap_)
      .field("turnGap", &Self::turnGap_)
      .field("frameColours", &Self::frameColours_);
}

void FFF_PokerController::Install(SlotScene& scene) { scene_ = &dynamic_cast<FFF_SSManager&>(scene); }

Node& FFF_PokerController::part(int place, const char* name) const {
  return *cards_.at(place)->node().findDescendant(name);
}

void FFF_PokerController::show(const std::vector<int>&) {
  stopRoutines();
  for (const auto& card : cards_) {
    card->reset();
    card->node().hide();
  }
}

// ---- the deal

void FFF_PokerController::start(const SpinData&) {
  // This must come before `run`: it stops running routines, and would end the new deal too.
  show({});
  plate_ = scene_->reply().currentData;
  run(deal(), Follow::GameTime);
}

Routine FFF_PokerController::deal() {
  const bool isFast = scene_->bar().GodSpeed();
  // God-speed halves the gaps and the turn, so 0.09 seconds become 0.045, while the flight has a
  // duration of its own.
  const double speed = isFast ? 2 : 1, flight = isFast ? fastDuration_ : commonDuration_;
  scene_->sounds().playEffect(isFast ? "FASTPOKER" : "COMMONPOKER");
  for (int place = 0; place < handSize; ++place) {
    StartPokerTween(place, flight);
    co_await seconds(dealGap_ / speed);
  }
  canStop();
  for (int place = 0; place < handSize; ++place) {
    co_await seconds(turnGap_ / speed);
    CloseBG(place, speed);
  }
  // `CloseBG` doesn't wait for its card, so the last one gets this time to finish its turn before
  // any card is darkened.
  co_await seconds(PokerCard::turnSeconds / speed);
  for (const auto& card : cards_) card->setDark(scene_->spin().slotdata.totalWin <= 0);
  atRest();
}

void FFF_PokerController::StartPokerTween(int place, double seconds) {
  Node& card = cards_.at(place)->node();
  card.show();
  for (Component* component : card.components()) {
    auto* tween = dynamic_cast<Tween*>(component);
    if (!tween) continue;
    tween->duration = seconds;
    tween->restart();
    tween->play();
  }
}

void FFF_PokerController::CloseBG(int place, double speed) {
  const int card = plate_.reels[place];
  Sprite& gilt = *part(place, "gilt").get<Sprite>();
  gilt.setPicture(fff::isEight(card) ? "gold_eight_" + std::to_string(poker::suitOf(card)) : "");
  cards_.at(place)->open(card, speed);
}

// ---- the show

void FFF_PokerController::lightEights(bool moving) {
  for (int place = 0; place < handSize; ++place) {
    part(place, "aura").setShown(fff::isEight(plate_.reels[place]));
    // The sparks follow `moving` on each card, the aura only the eights.
    part(place, "sparks").setShown(moving);
  }
}

void FFF_PokerController::SetPokerFrame() {
  for (int place = 0; place < handSize; ++place) {
    const fff::Frame frame = plate_.frameAt(place);
    // `None` has no colour, so the list starts with `Common`: `Gold`, whose value is 2, takes
    // entry 1.
    if (frame != fff::Frame::None) cards_.at(place)->frame(frameColours_.at(static_cast<int>(frame) - 1), true);
  }
}

void FFF_PokerController::closeLights() {
  for (int place = 0; place < handSize; ++place) {
    part(place, "aura").hide();
    part(place, "frame").hide();
  }
}
