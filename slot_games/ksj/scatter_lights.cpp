/*
 * Keeps a copy of the template over each cell and lights a child of it by name, tinted for the
 * scatter. `Install` must run before anything is lit, since it makes the copies in the order of
 * the cells and sets the symbol from which the colours are counted.
 */
#include "slot_games/ksj/scatter_lights.h"

#include "engine/drawing/widget.h"
#include "engine/layouts/layout.h"
#include "slot/kit/round/plate.h"
#include "slot/kit/settings/game_settings.h"

void KSJ_ScatterLoop::describe(ClassTable<KSJ_ScatterLoop>& table) {
  table.field("scatter_cell", &KSJ_ScatterLoop::scatter_cell_).field("colours", &KSJ_ScatterLoop::colours_);
}

void KSJ_ScatterLoop::Install(const GameSettings& game) {
  scatterIDX_ = game.scatter;
  const CellGrid grid{node().size(), game.reels, game.rows};
  for (int cell = 0; cell < game.cells(); ++cell) {
    Node& copy = copyOf(*scatter_cell_);
    copy.setName("scatter_cell_" + std::to_string(cell));
    copy.setPosition(grid.centreOf(cell));
    cells_.emplace_back(copy);
  }
}

void KSJ_ScatterLoop::SetPosAndPlay(const std::vector<int>& cells) {
  for (int cell = 0; cell < std::ssize(cells); ++cell) {
    if (cells[cell] >= 0) light("loop", cell, cells[cell]);
  }
}

void KSJ_ScatterLoop::Init() {
  for (const auto& cell : cells_) {
    for (int place = 0; place < cell->childCount(); ++place) cell->child(place).hide();
  }
}

void KSJ_ScatterLoop::light(const char* name, int cell, int scatter) {
  Node& one = *cells_.at(cell)->find(name);
  // If the first scatter is 21, scatter 22 takes the second colour. A symbol outside the list
  // makes `at` throw, before the light is shown.
  one.get<Widget>()->setColour(colourOf(scatter));
  one.show();
}
