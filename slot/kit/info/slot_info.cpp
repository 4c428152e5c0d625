/*
 * Fills the info pages from the game's settings and the pay table, by copying template nodes that
 * stand in the layout. Each kind of page is drawn only if its template is there, so a machine may
 * leave some out. The templates' own sizes and those of their parents decide how many copies fit
 * in a row. Nothing removes earlier copies, so drawPages should run once for a window.
 */
#include "slot/kit/info/slot_info.h"

#include "engine/drawing/sprite.h"
#include "engine/layouts/layout.h"
#include "engine/text/label.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "slot/kit/reply/slot_game_data.h"
#include "slot/kit/round/plate.h"
#include "slot/kit/settings/game_settings.h"

#include <algorithm>

namespace {

// A small plate on which the cells of one line are marked.
class LineChart : public Widget {
public:
  int reels = 1, rows = 1;
  // Cell numbers as the grid counts them; only membership matters, not their order.
  std::vector<int> route;

  void build(Mesh& mesh) override {
    const CellGrid grid{node().size(), reels, rows};
    const Colour marked{1, 0.78f, 0.3f}, plain{1, 1, 1, 0.13f};
    for (int cell = 0; cell < reels * rows; ++cell) {
      // Each cell is drawn 2 units smaller than its place, which leaves a gap to its neighbours.
      const Rect place = Rect::around(grid.centreOf(cell), grid.cellSize() - Vec2{2, 2});
      mesh.addPlain(place, std::ranges::count(route, cell) > 0 ? marked : plain);
    }
  }
};

// Copies of a template fill its parent row by row, as many in a row as fit.
Node& addCopy(const Node& original, int place) {
  const Vec2 room = original.parent()->size(), size = original.size();
  // At least one column, even if the template is wider than its parent; the remainder and the
  // division below need it.
  const int columns = std::max(static_cast<int>(room.x / size.x), 1);
  Node& copy = copyOf(original);
  // Positions count from the parent's centre, with y upwards. With 3 columns, place 4 lands in the
  // middle column of the second row, 1.5 heights below the top edge.
  copy.setPosition({(place % columns - (columns - 1) / 2.0f) * size.x, room.y / 2 - (place / columns + 0.5f) * size.y});
  copy.show();
  return copy;
}

// As large as it fits into the node, in its own shape.
void showWhole(Sprite& sprite, const std::string& picture) {
  // The room has to be read first, because the node's size changes below. A picture of 200 by 50
  // in a room of 100 by 100 is scaled by 0.5, the smaller ratio, to 100 by 25.
  const Vec2 room = sprite.node().size();
  sprite.setPicture(picture);
  sprite.fit();
  const Vec2 size = sprite.node().size();
  sprite.node().setSize(size * std::min(room.x / size.x, room.y / size.y));
}

// Pays are listed from a count of 1 on: with 0, 0, 5, 20, 100 a count of 4 gives 20. What lies
// beyond the table pays 0; symbol must not be negative, nor count below 1.
int payOf(const SlotCatalogue::PayTable& pays, int symbol, int count) {
  if (symbol >= std::ssize(pays) || count > std::ssize(pays[symbol])) return 0;
  return pays[symbol][count - 1];
}

void write(const Node& card, const char* label, const std::string& text) {
  card.findDescendant(label)->get<Label>()->setText(text);
}

void addPicture(const Node& original, int place, const std::string& picture) {
  showWhole(*addCopy(original, place).findDescendant("symbol")->get<Sprite>(), picture);
}

// One card for each symbol that pays. How much is the server's to say, and comes with the win. Gives their number.
int addPaying(const Node& original, const std::vector<int>& bySymbol) {
  int place = 0;
  for (int symbol = 0; symbol < std::ssize(bySymbol); ++symbol) {
    // The place moves on only for a symbol that pays, so those left out leave no gap.
    if (bySymbol[symbol] > 0) addPicture(original, place++, symbolPicture(symbol));
  }
  return place;
}

}  // namespace

void SlotInfo::describe(ClassTable<SlotInfo>& table) {
  table.base<SlotGameInfoUI>()
      .field("pay_card", &SlotInfo::pay_card_)
      .field("scatter_row", &SlotInfo::scatter_row_)
      .field("line_chart", &SlotInfo::line_chart_)
      .field("ring_card", &SlotInfo::ring_card_)
      .field("plate_card", &SlotInfo::plate_card_);
}

void SlotInfo::drawPages(const GameSettings& game, const PayTable& pays) {
  if (pay_card_ && !game.paytable.empty()) drawPaytable(game, pays);  // other machines have pages of their own
  if (scatter_row_ && game.scatter >= 0) drawScatterRows(game, pays);
  if (line_chart_) drawLines(game);
  if (plate_card_) addPaying(*plate_card_, game.allPlate);
  if (!ring_card_) return;
  // The first place after the symbols' cards, where the cards for equal symbols go on.
  const int place = addPaying(*ring_card_, game.ring.pays);
  addPicture(*ring_card_, place, "four_of_a_kind");
  if (game.ring.threeOfAKind > 0) addPicture(*ring_card_, place + 1, "three_of_a_kind");
}

// The dearest symbol first.
void SlotInfo::drawPaytable(const GameSettings& game, const PayTable& pays) {
  std::vector<std::pair<int, int>> table;  // the highest pay of each symbol
  for (int symbol = 0; symbol < std::ssize(pays); ++symbol) {
    // An empty list has no maximum, so it has to be caught before.
    const int highest = pays[symbol].empty() ? 0 : std::ranges::max(pays[symbol]);
    if (symbol != game.scatter && highest > 0) table.emplace_back(highest, symbol);
  }
  // Stable, so that symbols with the same highest pay stay in the order of their numbers.
  std::ranges::stable_sort(table, std::greater(), &std::pair<int, int>::first);
  int place = 0;
  for (const auto& [highest, symbol] : table) {
    std::string counts, wins;
    // Both texts get a line for the same counts, which keeps them level side by side: pays of 5,
    // 20 and 100 for 3, 4 and 5 give "100" beside "5×", then "20" beside "4×", then "5" beside
    // "3×".
    for (int count = game.reels; count > 0; --count) {
      const int pay = payOf(pays, symbol, count);
      if (pay <= 0) continue;
      counts += (counts.empty() ? "" : "\n") + std::to_string(count) + "×";
      wins += (wins.empty() ? "" : "\n") + formatNumber(pay, "N0");
    }
    const Node& card = addCopy(*pay_card_, place++);
    showWhole(*card.findDescendant("symbol")->get<Sprite>(), symbolPicture(symbol));
    write(card, "counts", counts);
    write(card, "wins", wins);
  }
}

void SlotInfo::drawScatterRows(const GameSettings& game, const PayTable& pays) {
  const TextTable texts = global().tool.texts("common", "SlotKit");
  int place = 0;
  // The largest count comes on top, and counts that pay nothing take up no row.
  for (int count = game.reels; count > 0; --count) {
    const int pay = payOf(pays, game.scatter, count);
    if (pay <= 0) continue;
    const Node& row = addCopy(*scatter_row_, place++);
    write(row, "counts", std::to_string(count) + "×");
    write(row, "wins", texts.format("scatter_pay", pay));
  }
}

// Those that have no room go on on the next page.
void SlotInfo::drawLines(const GameSettings& game) {
  const Node& charts = *line_chart_->parent();
  // Only whole charts count: an area of 600 by 300 holds 4 times 3 charts of 150 by 100, so 12 on
  // a page.
  const int onPage = static_cast<int>(charts.size().x / line_chart_->size().x) *
                     static_cast<int>(charts.size().y / line_chart_->size().y);
  for (int line = 0; line < std::ssize(game.lines); ++line) {
    Node& card = addCopy(*line_chart_, line % std::max(onPage, 1));
    card.setX(card.x() + static_cast<float>(line / std::max(onPage, 1)) * charts.parent()->size().x);
    write(card, "number", std::to_string(line + 1));
    card.findDescendant("chart")->add<LineChart>([&](LineChart& chart) {
      chart.reels = game.reels;
      chart.rows = game.rows;
      chart.route = parseRoute(game.lines[line]);
    });
  }
}
