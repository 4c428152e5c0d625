// The cards of one side of a card table, and their points. Each card is a child of "cards", at its place.
#pragma once

#include "engine/layouts/component_class.h"
#include "table_games/cards/card_record.h"

class Label;
class Sprite;

// The picture of a card's face.
std::string cardPicture(int card);

class CardHand : public Component {
public:
  static void describe(ClassTable<CardHand>& table);

  // Each lays the whole hand anew.
  void showBacks(int count);
  void showFaces(std::span<const int> cards, int points);

private:
  int side_ = CardAreas::Player;
  std::vector<Ref<Sprite>> cards_;
  Ref<Node> score_;
  Ref<Label> side_lab_, count_lab_;
};
