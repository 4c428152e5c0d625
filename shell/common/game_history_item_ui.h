// One row of the player's game history: where he played, his bet and his win, in the money of that room.
#pragma once

#include "engine/layouts/component_class.h"

class Label;
class Sprite;

class gameHistoryItemUI : public Component {
public:
  static void describe(ClassTable<gameHistoryItemUI>& table);

  // `idx` counts the rows of the list; machines count from 0. The two formats are those of `formatTime` and
  // `formatNumber`. A row without the name of a game is not switched on.
  void Init(int idx, const std::string& gameName, int room, int macNO, double bet, double win, int timestamp,
            const std::string& timeFormat, const std::string& valueFormat);

private:
  Ref<Label> room_lab_, game_lab_, mac_lab_, bet_lab_, win_lab_, time_lab_;
  Ref<Sprite> background_spr_;
  std::vector<std::string> background_str_;  // pictures that the rows take in turn; without any, the row keeps its own
};
