// One row of what the player has won in good times. Its layout is "good_time_history_row".
#pragma once

#include "engine/layouts/component_class.h"

class Label;
class Sprite;

class gPartyHistoryItemUI : public Component {
public:
  static void describe(ClassTable<gPartyHistoryItemUI>& table);

  // `idx` counts the rows of the list; the format is one of `formatTime`. A row without the name of a game is not
  // switched on.
  void Init(int idx, const std::string& gameName, double bet, const std::string& win, int timestamp,
            const std::string& timeFormat);

private:
  Ref<Label> game_lab_, bet_lab_, win_lab_, time_lab_;
  Ref<Sprite> background_spr_;
  std::vector<std::string> background_str_;  // pictures that the rows take in turn
};
