/*
 * Shows a history as a bead plate, a big road and the roads derived from it, with counts for each
 * area. The big road is built once and handed on, since both the derived roads and the ask icons
 * are worked out from it. Each grid is scrolled to its newest column after it is filled. The ask
 * icons show which mark each derived road would get if the banker or the player won next.
 */
#include "table_games/cards/road_window.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "engine/widgets/scroll_view.h"
#include "table_games/cards/bead_plate.h"
#include "table_games/cards/card_scene.h"
#include "table_games/cards/card_texts.h"
#include "table_games/cards/road_view.h"

namespace {

// Brings a column of a grid into view, with a free one behind it.
void scrollTo(const Node& grid, int column) {
  // Cells are square, so height / rows is the width of a column. With a height of 192 a cell is 32
  // wide; column 20 gives an end of 22 * 32 = 704, and a view 480 wide moves to 224. The clamp
  // keeps short roads at the start.
  ScrollView& view = *grid.getInParents<ScrollView>();
  const float end = static_cast<float>(column + 2) * grid.size().y / Roads::rows;
  view.setOffset(view.range().clamp(end - view.node().size().x));
}

void draw(RoadView& view, const Roads::Road& road) {
  view.initLuzi(road);
  scrollTo(view.node(), view.newestColumn());
}

}  // namespace

void RoadWindow::describe(ClassTable<RoadWindow>& table) {
  table.base<WindowBase>()
      .field("bead", &RoadWindow::bead_)
      .field("big", &RoadWindow::big_)
      .field("derived", &RoadWindow::derived_)
      .field("askBankerIcon", &RoadWindow::askBankerIcon_)
      .field("askPlayerIcon", &RoadWindow::askPlayerIcon_)
      .field("askBanker_lab", &RoadWindow::askBanker_lab_)
      .field("askPlayer_lab", &RoadWindow::askPlayer_lab_)
      .field("counts", &RoadWindow::counts_);
}

void RoadWindow::showLuziUI(const CardHistory& history) {
  Open();
  bead_->show(history, false);
  // Beads fill column by column: 13 results end in column 12 / 6 = 2. For an empty history -1 / 6
  // rounds towards zero, giving column 0.
  scrollTo(bead_->node(), (static_cast<int>(history.size()) - 1) / Roads::rows);
  showRoads(history);
  showCounts(history);
}

void RoadWindow::showRoads(const CardHistory& history) {
  const Roads::Road big = Roads::bigRoad(history);
  draw(*big_, big);
  for (std::size_t place = 0; place < derived_.size(); ++place) {
    RoadView& view = *derived_[place];
    // The views must stand in the order of the offsets, as place 0 is Eye, which looks back one
    // column.
    const int offset = Roads::Eye + static_cast<int>(place);
    draw(view, Roads::derivedRoad(big, offset));
    // Where there is no mark to foretell, the picture name is empty. The icon lists need an entry
    // for each derived road, or at() throws.
    askBankerIcon_.at(place)->setPicture(view.pictureOf(Roads::askRoad(big, offset, CardAreas::Banker)));
    askPlayerIcon_.at(place)->setPicture(view.pictureOf(Roads::askRoad(big, offset, CardAreas::Player)));
  }
  askBanker_lab_->setText(texts().format("ask_format", cardAreaName(node(), CardAreas::Banker)));
  askPlayer_lab_->setText(texts().format("ask_format", cardAreaName(node(), CardAreas::Player)));
}

void RoadWindow::showCounts(const CardHistory& history) {
  for (int area = 0; const auto& tile : counts_) {
    const auto write = [&](const char* name, const std::string& text) {
      tile->find(name)->get<Label>()->setText(text);
    };
    tile->setShown(area < CardScene::of(node()).session().reader.game.areas);
    if (!tile->isShown()) continue;
    // Has to come before the name is written, because that line moves area on to the next tile.
    const int count = countWins(history, area);
    // The share is of all rounds, ties included: 12 wins in 40 rounds give 30. An empty history
    // would divide by zero and shows "--" instead.
    const double share = history.empty() ? 0 : 100.0 * count / static_cast<double>(history.size());
    write("name_lab", cardAreaName(node(), area++));
    write("count_lab", std::to_string(count));
    write("chance_lab", history.empty() ? "--" : texts().format("chance_format", share));
  }
}
