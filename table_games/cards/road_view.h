// One road on its grid, as one mesh. Its node is as wide as all columns, and the content of a scroll view.
//
//   <node name="big" size="3456 192" pivot="0 0.5"><RoadView marks="road_big"/></node>
//
// Cells are square. The pictures are "road_big_1" and "road_big_2", by colour. A mark beyond the grid is not drawn.
#pragma once

#include "engine/drawing/widget.h"
#include "table_games/cards/roads.h"

class RoadView : public Widget {
public:
  static void describe(ClassTable<RoadView>& table);

  void initLuzi(const Roads::Road& road);
  int newestColumn() const { return cells_.empty() ? 0 : cells_.back().column; }
  // Empty for no mark.
  std::string pictureOf(int colour) const;

  void build(Mesh& mesh) override;

private:
  std::string marks_;
  std::vector<Roads::Cell> cells_;
};
