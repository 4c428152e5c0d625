/*
 * Builds the lamps once from the routes of the lines and afterwards just colours, shows and hides
 * their lit sprites. `Install` groups line ends by cell, so that lamps sharing a cell can share
 * its height.
 */
#include "slot/kit/show/line_lamps.h"

#include "engine/drawing/sprite.h"
#include "engine/layouts/layout.h"
#include "engine/text/label.h"

#include <map>

void LineLamps::Install(const CellGrid& grid, const std::vector<std::vector<int>>& routes) {
  std::map<std::pair<int, int>, std::vector<int>> linesOfCell;  // by its reel and its number
  for (int line = 0; line < std::ssize(routes); ++line) {
    if (routes[line].empty()) continue;
    for (const int end : {routes[line].front(), routes[line].back()}) {
      linesOfCell[{end % grid.reels, end}].push_back(line);
    }
  }
  for (const auto& [cell, lines] : linesOfCell) {
    const Vec2 centre = grid.centreOf(cell.second);
    // Three lines in a cell 120 high get a gap of 40 and stand at 40, 0 and -40 from its centre.
    const float gap = grid.cellSize().y / lines.size(), top = centre.y + (grid.cellSize().y - gap) / 2;
    // Lamps closer together than their own height would overlap, so they step in and out by turns.
    const float sway = gap < lamp_->size().y ? lamp_->size().x * 0.42f : 0;
    for (int place = 0; place < std::ssize(lines); ++place) {
      // The sign of the cell's x picks the left or right edge.
      const float out = node().size().x / 2 + (lights_.size() % 2 == 0 ? sway : -sway);
      addLamp(lines[place], {std::copysign(out, centre.x), top - place * gap});
    }
  }
}

void LineLamps::addLamp(int line, Vec2 at) {
  Node& lamp = copyOf(*lamp_);
  lamp.setPosition(at);
  lamp.show();
  lamp.find("number")->get<Label>()->setText(std::to_string(line + 1));
  lights_.emplace_back(line, *lamp.find("lit")->get<Sprite>());
}

void LineLamps::light(int line, Colour colour) {
  for (const auto& [itsLine, sprite] : lights_) {
    if (itsLine != line) continue;
    sprite->setColour(colour);
    sprite->node().show();
  }
}

void LineLamps::clear() {
  for (const auto& [line, sprite] : lights_) sprite->node().hide();
}
