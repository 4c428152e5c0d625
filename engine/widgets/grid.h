// Lays out the shown children of its node in equal cells, each in its middle.
//
// It does so once when it starts, and whenever it is asked: at once, or in the next frame for a change that goes on.
// The node then takes the size of all cells, so its pivot tells where they grow from: "0.5 1" lets rows grow downwards.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"

class Grid : public Component {
public:
  enum class Fill { Rows, Columns };

  static void describe(ClassTable<Grid>& table);

  Vec2 cell{100, 100};
  Fill fill = Fill::Rows;  // from left to right, then down; or down first
  int perLine = 0;        // cells in a row or column; 0 puts all into one
  // An order of its own; without one children stand as in the tree.
  Hook<bool(const Node&, const Node&)> comesBefore;

  void layOut();
  void layOutLater();

  void started() override { layOut(); }

private:
  Call later_;
};

std::span<const char* const> choiceNames(Grid::Fill);
