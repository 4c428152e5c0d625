#include "table_games/cards/card_hand.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "table_games/cards/card_texts.h"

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
    card->setPicture("card_back");
    card->node().setShown(place++ < count);
  }
  count_lab_->setText("");
  score_->hide();
}

void CardHand::showFaces(std::span<const int> cards, int points) {
  for (std::size_t place = 0; place < cards_.size(); ++place) {
    cards_[place]->node().setShown(place < cards.size());
    if (place < cards.size()) cards_[place]->setPicture(cardPicture(cards[place]));
  }
  side_lab_->setText(cardAreaName(node(), side_));
  count_lab_->setText(std::to_string(points));
  score_->show();
}
