// The run of the shoe on five road maps, with its counts and the ask roads. It is drawn when it opens, and not again.
#pragma once

#include "shell/windows/window_base.h"
#include "table_games/cards/card_record.h"

class BeadPlate;
class Label;
class RoadView;
class Sprite;

class RoadWindow : public WindowBase {
public:
  static void describe(ClassTable<RoadWindow>& table);

  // Fills it and opens it.
  void showLuziUI(const CardHistory& history);

private:
  void showRoads(const CardHistory& history);
  void showCounts(const CardHistory& history);

  Ref<BeadPlate> bead_;
  Ref<RoadView> big_;
  Ref<Label> askBanker_lab_, askPlayer_lab_;
  std::vector<Ref<RoadView>> derived_;                      // eye, small, cockroach
  std::vector<Ref<Sprite>> askBankerIcon_, askPlayerIcon_;  // likewise
  std::vector<Ref<Node>> counts_;                           // by area
};
