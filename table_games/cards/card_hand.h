// The cards of one side of a card table, and their points. Each card is a child of "cards", at its place.
#pragma once

#include "engine/layouts/component_class.h"
#include "table_games/cards/card_record.h"

class Label;
class Sprite;
class TableFlight;

// The picture of a card's face.
std::string cardPicture(int card);

class CardHand : public Component {
public:
  static void describe(ClassTable<CardHand>& table);

  // Each lays the whole hand anew.
  void showBacks(int count);
  void showFaces(std::span<const int> cards, int points);

  // ---- one card, by its place in the hand
  static constexpr double liftTime = 0.18;
  void deal(int place, const Node& from);
  void lift(int place, const Node& to);
  void turnUp(int place, int card, int points);

  void setDimmed(bool isDimmed);
  void centreScore();  // above three cards
  void sweep(const Node& to);

  void created() override { scoreX_ = score_->x(); }

private:
  TableFlight* lay(int place, const std::string& picture);
  void showScore(int points);

  float scoreX_ = 0;
  int side_ = CardAreas::Player;
  std::vector<Ref<Sprite>> cards_;
  Ref<Node> score_;
  Ref<Label> side_lab_, count_lab_;
};
