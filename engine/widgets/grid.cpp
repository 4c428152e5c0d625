/*
 * Places the shown children of a node in rows or columns and gives the node the size of all cells.
 * `layOut` does it at once; `layOutLater` gathers requests into one waiting call.
 */
#include "engine/widgets/grid.h"

std::span<const char* const> choiceNames(Grid::Fill) {
  static constexpr const char* names[] = {"rows", "columns"};
  return names;
}

void Grid::describe(ClassTable<Grid>& table) {
  table.field("cell", &Grid::cell)
      .field("fill", &Grid::fill)
      .field("perLine", &Grid::perLine)
      .operation("layOut", &Grid::layOut)
      .operation("layOutLater", &Grid::layOutLater);
}

void Grid::layOut() {
  std::vector<Node*> children = node().children();
  std::erase_if(children, [](const Node* child) { return !child->isShown(); });
  if (comesBefore) {
    // Stable, so that children which compare equal keep their order in the tree.
    std::stable_sort(children.begin(), children.end(),
                     [this](const Node* one, const Node* two) { return comesBefore(*one, *two); });
  }
  const int count = static_cast<int>(children.size());
  const int line = perLine > 0 ? std::min(perLine, count) : count;
  // Rounded up: 7 children at 3 to a line need 3 lines. Without children `line` is 0 and must not
  // divide.
  const int lines = line > 0 ? (count + line - 1) / line : 0;
  const int columns = fill == Fill::Rows ? line : lines, rows = fill == Fill::Rows ? lines : line;
  node().setSize({cell.x * static_cast<float>(columns), cell.y * static_cast<float>(rows)});

  // Read after `setSize`, since the cells are counted from the new left and top edges.
  const Rect all = node().bounds();
  for (int i = 0; i < count; ++i) {
    // With 3 to a line, child 5 stands in column 2 of row 1, or in column 1 of row 2 when columns
    // are filled.
    const int column = fill == Fill::Rows ? i % line : i / line, row = fill == Fill::Rows ? i / line : i % line;
    const Vec2 pivot = children[static_cast<std::size_t>(i)]->pivot();
    children[static_cast<std::size_t>(i)]->setPosition({all.x + cell.x * (static_cast<float>(column) + pivot.x),
                                                        all.top() - cell.y * (static_cast<float>(row) + 1 - pivot.y)});
  }
}

void Grid::layOutLater() {
  if (!later_.isWaiting()) later_ = after(0, [this] { layOut(); });
}
