/*
 * Shows wins with one prepared copy of a template per cell, which is lit, coloured and hidden
 * again but never made anew. A prize passes through `lightCells`, which sets frame and underlay,
 * and then `moveSymbol` or `restSymbol`, which put the symbol in front and cover the one on the
 * plate. `Install` must run first, since the rest reads the scene, the grid and the copies. What
 * is shown piles up until `close`, which also gives the covered cells back to the plate.
 */
#include "slot/kit/show/highlights.h"

#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "engine/layouts/layout.h"
#include "engine/motion/frame_animation.h"
#include "engine/motion/tweens.h"
#include "engine/text/format.h"
#include "engine/text/label.h"
#include "slot/kit/game_effects.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/show/line_lamps.h"
#include "slot/kit/show/pay_lines.h"

#include <algorithm>

namespace {

constexpr double wholePlateFade = 0.3;

// Checks nothing on the way: the template must have a descendant of this name that carries a
// Sprite.
Sprite& partOf(const Node& cell, const char* name) { return *cell.findDescendant(name)->get<Sprite>(); }

}  // namespace

void Highlights::describe(ClassTable<Highlights>& table) {
  table.field("lit_cell", &Highlights::lit_cell_)
      .field("lines", &Highlights::lines_)
      .field("lineLamps", &Highlights::lineLamps_)
      .field("dimmer", &Highlights::dimmer_)
      .field("plateWin", &Highlights::plateWin_)
      .field("plaque", &Highlights::plaque_)
      .field("amount", &Highlights::amount_)
      .field("plateWinLabel", &Highlights::plateWinLabel_)
      .field("godSpeedStopMark", &Highlights::godSpeedStopMark_)
      .field("wholePlate", &Highlights::wholePlate_)
      .field("lineColours", &Highlights::lineColours_)
      .field("countColours", &Highlights::countColours_)
      .field("scatterColour", &Highlights::scatterColour_)
      .field("plainColour", &Highlights::plainColour_)
      .field("smallScale", &Highlights::smallScale_)
      .field("onlyScale", &Highlights::onlyScale_);
}

void Highlights::Install(SlotScene& scene) {
  scene_ = &scene;
  // The copies are made in cell order, so an index into `cells_` is the cell's number everywhere
  // below.
  for (int cell = 0; cell < scene.settings().cells(); ++cell) {
    Node& copy = copyOf(*lit_cell_);
    copy.setName("lit_" + std::to_string(cell));
    cells_.emplace_back(copy);
  }
  // After the copies, because it places them, and before the lamps, because it fills the grid that
  // they are laid out by.
  resize(node().size());
  if (lineLamps_) lineLamps_->Install(grid_, scene.data().line_route);
}

void Highlights::resize(Vec2 size) {
  grid_ = {size, scene_->settings().reels, scene_->settings().rows};
  for (int cell = 0; cell < std::ssize(cells_); ++cell) {
    cells_[cell]->setPosition(grid_.centreOf(cell));
    for (const char* part : {"underlay", "frame"}) partOf(*cells_[cell], part).node().setSize(grid_.cellSize());
  }
}

void Highlights::close() {
  // First, or a `lightInTurn` still under way would light further cells after the closing.
  stopRoutines();
  for (int cell = 0; cell < std::ssize(cells_); ++cell) {
    // Cells that are not lit are passed over, so their cover on the plate stays untouched.
    // `closed` is raised at the end even if nothing was lit.
    if (!cells_[cell]->isShown()) continue;
    cells_[cell]->hide();
    scene_->plate().setCovered(cell, false);
  }
  lines_->clear();
  if (lineLamps_) lineLamps_->clear();
  if (dimmer_) dimmer_->hide();
  plateWin_->hide();
  godSpeedStopMark_->hide();
  wholePlate_->node().hide();
  closed();
}

// ---- lines and cells

Colour Highlights::colourOf(const SlotData::Prize& prize) const {
  if (prize.line < 0 && scene_->settings().isScatter(prize.item)) return scatterColour_;
  return prize.line < 0 || lineColours_.empty() ? plainColour_ : lineColours_[prize.line % lineColours_.size()];
}

void Highlights::showLine(const SlotData::Prize& prize) {
  if (prize.line < 0) return;
  const std::vector<int>& route = scene_->data().line_route[prize.line];
  // The beam runs level from the plate's left edge to the first cell and from the last cell to the
  // right edge. Turned round, the same points make it grow from the right.
  std::vector<Vec2> points{{-grid_.size.x / 2, grid_.centreOf(route.front()).y}};
  for (const int cell : route) points.push_back(grid_.centreOf(cell));
  points.push_back({grid_.size.x / 2, points.back().y});
  if (prize.direction != 0) std::ranges::reverse(points);
  lines_->add(std::move(points), colourOf(prize));
  if (lineLamps_) lineLamps_->light(prize.line, colourOf(prize));
}

void Highlights::showCells(const SlotData::Prize& prize) {
  // A count of 2 on a line takes entry 3, and a prize without a line entry 0. A list too short for
  // the length, or an empty one, falls back to the colour of the line.
  const int length = prize.line < 0 ? 0 : prize.count + 1;
  lightCells(prize.pos, length < std::ssize(countColours_) ? countColours_[length] : colourOf(prize));
  hopInTurn(prize);
  for (int cell = 0; cell < std::ssize(cells_); ++cell) {
    if (prize.pos[cell] >= 0) moveSymbol(cell, prize.pos[cell], prize.count);
  }
  // The closing takes down everything that is lit, not just this prize, so of several prizes shown
  // together the first timer to run out ends them all.
  if (const double time = scene_->effects().litTime(); time > 0) run(closeAfter(time));
  lit(prize);
}

void Highlights::playOn() {
  for (const auto& cell : cells_) partOf(*cell, "symbol").node().get<FrameAnimation>()->passes = 0;
}

// Reel by reel, from the side that the prize counts from.
void Highlights::hopInTurn(const SlotData::Prize& prize) const {
  constexpr double gap = 0.06;
  for (int cell = 0; cell < std::ssize(cells_); ++cell) {
    // With five reels, reel 1 waits 0.06 seconds when counted from the left, but 3 * 0.06 = 0.18
    // when counted from the right.
    const int reel = cell % grid_.reels, turn = prize.direction == 0 ? reel : grid_.reels - 1 - reel;
    cells_[cell]->find("mover")->get<TweenScale>()->delay = gap * turn;
  }
}

void Highlights::showScatters(const std::vector<int>& pos, bool moving) {
  if (!moving) return void(run(lightInTurn(pos)));
  lightCells(pos, scatterColour_);
  for (int cell = 0; cell < std::ssize(cells_); ++cell) {
    if (pos[cell] >= 0) moveSymbol(cell, pos[cell], 0);
  }
}

Routine Highlights::lightInTurn(std::vector<int> scatters) {
  const auto count = std::ranges::count_if(scatters, [](int symbol) { return symbol >= 0; });
  constexpr double longestGap = 0.25, whole = 0.5;  // seconds
  // Three scatters come 0.25 seconds apart, six come 0.5 / 5 = 0.1 apart, so many take no longer
  // than a few. The lower bound of 1 keeps a single scatter from dividing by zero.
  const double gap = std::min(longestGap, whole / static_cast<double>(std::max<std::ptrdiff_t>(count - 1, 1)));
  for (int turn = 0; turn < std::ssize(cells_); ++turn) {
    // Cells are numbered row by row, but the turns go down one reel after another. With 5 reels
    // and 3 rows, turn 4 is cell 4 % 3 * 5 + 4 / 3 = 6, the second row of the second reel.
    const int cell = turn % grid_.rows * grid_.reels + turn / grid_.rows;  // reel by reel
    if (scatters[cell] < 0) continue;
    // A list with one cell in it, because `lightCells` hides the mover and flare of every cell it
    // is given and would undo those already lit.
    std::vector<int> only(scatters.size(), -1);
    only[cell] = scatters[cell];
    lightCells(only, scatterColour_);
    restSymbol(cell, scatters[cell]);
    cells_[cell]->find("flare")->show();
    co_await seconds(gap);
  }
}

// `pos` has an entry for each cell, negative where the cell has no part in the win. The symbol and
// flare stay hidden here; callers show them afterwards. A cell in two prizes keeps the colour of
// the later one.
void Highlights::lightCells(const std::vector<int>& pos, Colour colour) {
  if (dimmer_) dimmer_->show();
  for (int cell = 0; cell < std::ssize(cells_); ++cell) {
    if (pos[cell] < 0) continue;
    Node& one = *cells_[cell];
    for (const char* part : {"underlay", "frame"}) partOf(one, part).setColour(colour);
    for (const char* part : {"mover", "flare"}) one.find(part)->hide();
    one.show();
  }
}

// In front of the dimmer and the lines, unless something else stands there.
Sprite* Highlights::raiseSymbol(int cell, int symbol) {
  // The cell then keeps its frame and underlay, but no symbol is raised and the plate's own is not
  // covered. Callers must expect the null.
  if (scene_->effects().standsOn(cell)) return nullptr;
  Sprite& sprite = partOf(*cells_[cell], "symbol");
  sprite.setPicture(scene_->effects().pictureOf(symbol));
  sprite.fit();
  sprite.node().setAlpha(1);
  cells_[cell]->find("mover")->show();
  scene_->plate().setCovered(cell, true);
  return &sprite;
}

void Highlights::restSymbol(int cell, int symbol) {
  const Sprite* sprite = raiseSymbol(cell, symbol);
  if (!sprite) return;
  // The copy may have moved in an earlier win, so its frames, shine and pulse are all taken back.
  // The pulse stops before the scale is set, or it could go on changing it.
  sprite->node().get<FrameAnimation>()->setEnabled(false);
  partOf(*cells_[cell], "shine").node().hide();
  Node& mover = *cells_[cell]->find("mover");
  mover.get<TweenScale>()->stop();
  mover.setScale(1);
}

// `count` is that of its prize.
void Highlights::moveSymbol(int cell, int symbol, int count) {
  Sprite* sprite = raiseSymbol(cell, symbol);
  if (!sprite) return;
  const GameSettings& game = scene_->settings();
  // If the game moves the symbol itself, it gets neither shine nor frames from here.
  const bool movesItself = scene_->effects().moveLit(*sprite, symbol, count);
  // Both bounds are left out: with `minBigPrize` 5 and `wild` 10, symbols 6 to 9 shine.
  const bool shines = symbol > game.show.minBigPrize && symbol < game.wild;
  partOf(*cells_[cell], "shine").node().setShown(!movesItself && shines);
  if (movesItself) return;
  const bool plays = std::ranges::count(game.show.animated, symbol) > 0;
  FrameAnimation& frames = *sprite->node().get<FrameAnimation>();
  // Switched off as well as on, since the same copy shows different symbols from one win to the
  // next.
  frames.setEnabled(plays);
  if (plays) playFrames(frames, symbol);
}

void Highlights::playFrames(FrameAnimation& frames, int symbol) const {
  const GameSettings& game = scene_->settings();
  const std::string dressed = scene_->effects().pictureOf(symbol) + "_";
  // The picture that the game gives the symbol may have frames of its own. If there are none under
  // that name, those of the plain symbol play.
  const bool hasOwn = !engine().pictures().names(dressed, node().bundle()).empty();
  frames.setPrefix(hasOwn ? dressed : symbolPicture(symbol) + "_");
  frames.passes = symbol == game.wild ? 1 : game.show.passes;
  frames.restart();
  frames.play();
}

Routine Highlights::closeAfter(double time) {
  co_await seconds(time);
  close();
}

// ---- amounts

void Highlights::setMiddle(Vec2 middle) {
  // The mark moves at once, but an amount already shown stays where it is until the next
  // `showAmount`.
  middle_ = middle;
  godSpeedStopMark_->setPosition(middle);
}

void Highlights::showAmount(double win) { placeAmount(win, middle_, 1, 0); }

// It stands at the lower edge of the prize's last cell, where it covers no symbol.
void Highlights::showAmountOf(const SlotData::Prize& prize, bool isOnly) {
  std::optional<Vec2> last;
  for (int cell = 0; cell < std::ssize(cells_); ++cell) {
    const Vec2 at = grid_.centreOf(cell);
    // From the left the cell furthest right wins, otherwise the one furthest left. Equal places go
    // to the later cell, which is the lower row of that reel. A prize without cells leaves `last`
    // empty and falls back to the middle of the grid.
    if (prize.pos[cell] >= 0 && (!last || (prize.direction == 0 ? at.x >= last->x : at.x <= last->x))) last = at;
  }
  const Vec2 edge = last.value_or(Vec2()) - Vec2{0, grid_.cellSize().y * 0.42f};
  constexpr double afterTheCells = 0.3;
  placeAmount(prize.base_win, edge, isOnly ? onlyScale_ : smallScale_, afterTheCells);
}

void Highlights::placeAmount(double win, Vec2 at, float scale, double delay) {
  // The text comes first, because the plaque takes its width from it.
  plateWinLabel_->setText(winText(win));
  const float height = plaque_->size().y;  // its round ends take as much
  plaque_->setSize({plateWinLabel_->textSize().x + height, height});
  // On a plate 1000 wide, a plaque of 300 at scale 0.45 takes 135, so its middle may lie up to
  // 432.5 from the centre. One wider than the plate gets no room and stands in the centre; without
  // the lower bound of 0 the limits of the clamp would be crossed.
  const float room = std::max((grid_.size.x - plaque_->size().x * scale) / 2, 0.0f);  // on each side, inside the plate
  plateWin_->setPosition({std::clamp(at.x, -room, room), at.y});
  plateWin_->setScale(scale);
  amount_->delay = delay;
  plateWin_->show();
}

// ---- the whole plate

void Highlights::showWholePlate(int symbol) {
  wholePlate_->setPicture("plate_" + formatNumber(symbol, "00"));
  // Clear before it is shown, so that the new picture does not flash up at the alpha left by the
  // last one.
  wholePlate_->node().setAlpha(0);
  wholePlate_->node().show();
  TweenAlpha::begin(wholePlate_->node(), 1, wholePlateFade);
}

// The node stays switched on at alpha 0 until `close` hides it.
void Highlights::fadeWholePlate() { TweenAlpha::begin(wholePlate_->node(), 0, wholePlateFade); }
