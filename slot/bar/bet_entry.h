// One bet in the list of bets: the total, and a star where an activity wants that bet.
#pragma once

#include "engine/layouts/component_class.h"

class Button;
class Label;

class BetEntry : public Component {
public:
  static void describe(ClassTable<BetEntry>& table);

  void show(int level, const std::string& total, std::function<void()> choose);
  void mark(bool isChosen, bool isWanted);

private:
  Ref<Label> total_;
  Ref<Node> tip_;
  std::string picture_, chosenPicture_;
  Colour colour_, chosenColour_;
};
