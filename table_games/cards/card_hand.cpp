/*
 * Shows one side's cards and their points. deal, lift and turnUp first go through lay, which gives
 * the card its picture, shows it and stops its flight; only then do they add a motion. showBacks
 * is the common reset, and showFaces builds on it.
 */
#include "table_games/cards/card_hand.h"

#include "engine/drawing/sprite.h"
#include "engine/motion/tweens.h"
#include "engine/text/label.h"
#include "table_games/cards/card_texts.h"
#include "table_games/cards/table_flight.h"

std::string cardPicture(int card) { return "card_face_" + std::to_string(card); }

void CardHand::describe(ClassTable<CardHand>& table) {
  table.field("side", &CardHand::side_)
      .field("cards", &CardHand::cards_)
      .field("score", &CardHand::score_)
      .field("side_lab", &CardHand::side_lab_)
      .field("count_lab", &CardHand::count_lab_);
}

void CardHand::showBacks(int count) {
  for (int place = 0; const auto& card : cards_) {
    // lay shows the card in any case, so the surplus is hidden after it: with a count of 2, place
    // 2 is laid and then hidden.
    lay(place, "card_back");
    card->node().setShown(place++ < count);
  }
  setDimmed(false);
  count_lab_->setText("");
  // Takes back centreScore, which moves the score to 0. scoreX_ is where the score stood when the
  // hand was created.
  TweenX::begin(*score_, scoreX_, 0);
  score_->hide();
}

void CardHand::showFaces(std::span<const int> cards, int points) {
  // A count of 0 hides all places, so after two faces the third place stays empty.
  showBacks(0);
  for (int place = 0; const int card : cards) lay(place++, cardPicture(card));
  showScore(points);
}

// The card lies still at its place. Null for a place that the hand doesn't have.
TableFlight* CardHand::lay(int place, const std::string& picture) {
  // For such a place the callers skip the motion, though turnUp still writes the points.
  if (place < 0 || place >= std::ssize(cards_)) return nullptr;
  Sprite& card = *cards_[static_cast<std::size_t>(place)];
  card.setPicture(picture);
  card.node().show();
  TableFlight* flight = card.node().get<TableFlight>();
  flight->rest();
  return flight;
}

void CardHand::deal(int place, const Node& from) {
  if (TableFlight* flight = lay(place, "card_back")) flight->comeFrom(from, 0.4);
}

void CardHand::lift(int place, const Node& to) {
  if (TableFlight* flight = lay(place, "card_back")) flight->leaveFor(to, liftTime);
}

void CardHand::turnUp(int place, int card, int points) {
  if (TableFlight* flight = lay(place, cardPicture(card))) {
    flight->node().setScale(1.35f);
    TweenScale::begin(flight->node(), 1, 0.16);
  }
  showScore(points);
}

void CardHand::showScore(int points) {
  side_lab_->setText(cardAreaName(node(), side_));
  count_lab_->setText(std::to_string(points));
  score_->show();
}

void CardHand::setDimmed(bool isDimmed) {
  for (const auto& card : cards_) card->setColour(isDimmed ? Colour{0.62f, 0.62f, 0.66f, 1} : Colour{});
}

void CardHand::centreScore() { TweenX::begin(*score_, 0, 0.25); }

void CardHand::sweep(const Node& to) {
  score_->hide();
  // This goes past lay, so each card keeps the picture it has while it flies off.
  for (const auto& card : cards_) card->node().get<TableFlight>()->leaveFor(to, 0.45);
}
