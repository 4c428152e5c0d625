// The pay board: nine hands that pay by the total bet, and a royal flush for each of the five bet levels, of which a
// lamp marks the one that is played.
#pragma once

#include "engine/layouts/component_class.h"

class Label;
class PokerScene;

class PK5_HoldCard : public Component {
public:
  static void describe(ClassTable<PK5_HoldCard>& table);

  void ChangeBetLevel(const PokerScene& game);
  void light(int type);  // at the bet level shown; no hand lights nothing

private:
  std::vector<Ref<Label>> names_;                   // by hand, from one pair up
  std::vector<Ref<Label>> prizes_, royalPrizes_;    // by hand; by bet level
  std::vector<Ref<Node>> lights_, royalLights_;     // the same
  std::vector<Ref<Node>> betLevleLight_;
  int level_ = 0;
};
