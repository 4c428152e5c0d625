/*
 * Draws a road as marks on a grid, all in one mesh. Setting a road turns it into cells once, and
 * each build places those cells by the node's current size.
 */
#include "table_games/cards/road_view.h"

#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "table_games/cards/bead_plate.h"

void RoadView::describe(ClassTable<RoadView>& table) { table.base<Widget>().field("marks", &RoadView::marks_); }

void RoadView::initLuzi(const Roads::Road& road) {
  cells_ = Roads::cellsOf(road);
  changed();
}

std::string RoadView::pictureOf(int colour) const {
  return colour == Roads::noMark ? "" : marks_ + "_" + std::to_string(colour);
}

void RoadView::build(Mesh& mesh) {
  const Rect all = node().bounds();
  // Keeps the division below from a height of zero.
  if (all.height <= 0) return;
  // Square cells make the width decide the columns: 3456 by 192 with 6 rows gives 3456 * 6 / 192 =
  // 108, which is also Roads::maxLine.
  const MarkGrid grid{all, static_cast<int>(all.width * Roads::rows / all.height)};
  grid.addLines(mesh);
  const auto picture = [this](const std::string& name) { return engine().pictures().find(name, node().bundle()); };
  const PicturePtr banker = picture(pictureOf(CardAreas::Banker)), player = picture(pictureOf(CardAreas::Player));
  const PicturePtr bankerDot = picture("bead_banker_pair"), playerDot = picture("bead_player_pair");
  for (const auto& [column, row, mark] : cells_) {
    if (column >= grid.columns) continue;
    const Rect at = grid.cell(column, row);
    mesh.add(mark.winner == CardAreas::Banker ? *banker : *player, at, colour());
    if (mark.bankerPair) mesh.add(*bankerDot, at, colour());
    if (mark.playerPair) mesh.add(*playerDot, at, colour());
  }
}
