// Sic bo's board: its lettering and its zoom.
#pragma once

#include "engine/layouts/component_class.h"
#include "session/json/json.h"

class ButtonBar;
class Label;
class ScrollView;

// The fifty areas, from "areas.json" in the node's bundle: what each wins on, pays and takes at most.
JSON sicboAreas(const Node& node);

// Writes dice, title and odds on each area. The history uses a second board, on which counts stand for the odds.
class SicboBoard : public Component {
public:
  static void describe(ClassTable<SicboBoard>& table) { table.field("areas", &SicboBoard::areas_); }
  Label& oddsOf(int area) const;

  void created() override;

private:
  std::vector<Ref<Node>> areas_;
};

// Enlarges the board, which can then be dragged both ways. It stands on the outer of two scroll views.
class BoardZoom : public Component {
public:
  static void describe(ClassTable<BoardZoom>& table);

  void install(ButtonBar& bar);
  void setZoom(bool isIn);

private:
  Ref<ScrollView> across_;
  Ref<Node> zoomIn_btn_, zoomOut_btn_;
  float zoom_ = 1.5f;
};
