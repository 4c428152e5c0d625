// The reels while they stand, and their looks. The roll is in reel_set_roll.cpp.
#include "slot/kit/reels/reel_set.h"

#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/time/random.h"
#include "slot/kit/game_effects.h"
#include "slot/kit/reels/drops.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/scene/slot_scene.h"

#include <algorithm>

namespace {

constexpr int backDepth = -2;  // the win show lays its underlays between backs and reels

}  // namespace

const GameSettings& ReelSet::game() const { return scene_->settings(); }

// Builds a back and a reel for each window, then the drops, which are numbered by cell. One window
// may hold several cells.
void ReelSet::Install(SlotScene& scene) {
  scene_ = &scene;
  const auto addNode = [&](const char* name, int window) -> Node& { return node().add(name + std::to_string(window)); };
  for (int window = 0; window < grid().reels * grid().rows; ++window) {
    Sprite& back = addNode("back_", window).add<Sprite>();
    back.node().setDepth(backDepth);
    Reel& reel = addNode("reel_", window).add<Reel>();
    reel.tall = game().tall;
    reel.pull = {game().roll.pull.height, game().roll.pull.seconds};
    if (game().roll.passing == RollSettings::Passing::Random) reel.passing = Reel::atRandom;
    if (game().roll.passing == RollSettings::Passing::Forwards) {
      reel.passing = Reel::forwardsBelow(game().roll.fillerKinds);
    }
    // Keeps the drops on their bouncing reel. They are created further down, which is early
    // enough, as this runs only while a reel moves.
    reel.moved = [this, &reel, window] {
      for (const int cell : cellsOf(window)) drops_->follow(cell, reel.offset());
    };
    windows_.push_back({back, reel});
  }
  drops_ = node().add<Drops>();
  drops_->Install({node().size(), game().reels, game().rows});
  // This and the first show both reach into the drops and the windows, so they come last.
  resize(node().size());
  show({});
}

// Counts windows, not cells: five reels of three rows make five windows if a reel has three rows,
// and fifteen if it has one.
CellGrid ReelSet::grid() const { return {node().size(), game().reels, game().rows / game().rowsOfReel()}; }

void ReelSet::resize(Vec2 size) {
  // Must come first, because the grid below is worked out from the node's size.
  node().setSize(size);
  drops_->resize(size);
  for (int window = 0; window < std::ssize(windows_); ++window) {
    for (Node* part : {&windows_[window].back->node(), &windows_[window].reel->node()}) {
      part->setPosition(grid().centreOf(window));
      part->setSize(grid().cellSize());
    }
  }
}

std::vector<int> ReelSet::cellsOf(int window) const {
  std::vector<int> cells;
  // Cells are numbered row by row: with five reels, window 2 of three rows holds cells 2, 7 and
  // 12.
  for (int row = 0; row < game().rowsOfReel(); ++row) cells.push_back(window + row * game().reels);
  return cells;
}

std::vector<int> ReelSet::rowsOf(int window, const std::vector<int>& symbols) const {
  std::vector<int> rows;
  for (const int cell : cellsOf(window)) rows.push_back(symbols[cell]);
  return rows;
}

ShownStrip ReelSet::stripOf(int window, const std::vector<int>& strip) const {
  return {strip, [&](int symbol) { return scene_->effects().shows(window % game().reels, symbol); }};
}

// ---- standing still

std::vector<int> ReelSet::symbols() const {
  const int count = static_cast<int>(windows_.size());
  std::vector<int> shown;
  for (int cell = 0; cell < game().cells(); ++cell) {
    // The reverse of that numbering: of five windows, cell 7 is row 1 of window 2; of fifteen, it
    // is row 0 of window 7.
    shown.push_back(windows_[cell % count].reel->symbolAt(cell / count));
  }
  return shown;
}

// Ends a roll and its suspense before setting the symbols, so that no routine goes on moving the
// reels.
void ReelSet::show(const std::vector<int>& symbols) {
  stopRoutines();
  plan_.clear();
  endSuspense();
  drops_->clear();
  // Shared by all windows through a reference, so it limits the scatters of the whole plate.
  int scattersLeft = game().roll.freshScatters;
  for (int number = 0; number < std::ssize(windows_); ++number) {
    Window& window = windows_[number];
    // A list of any other length, such as an empty one, is set aside and random symbols are shown.
    const bool isGiven = std::ssize(symbols) == game().cells();
    window.reel->show(isGiven ? rowsOf(number, symbols) : randomRows(number, scattersLeft), plainSymbol());
    window.rolls = window.inSuspense = false;
    // This and the drops read the symbols from the reel, so they follow its show.
    markHeld(window, 0);
    dropSymbols(number, restoredFrame);
  }
}

std::vector<int> ReelSet::randomRows(int window, int& scattersLeft) const {
  Random& random = engine().random();
  const auto& strips = scene_->data().ribbon_data;
  const bool hasOwn = game().hasColumns() && window < std::ssize(strips);  // so that it shows only what can land on it
  const int chosen = hasOwn ? window : 0;
  // Without a strip to read, the window gets symbol 0 in each row.
  if (strips.empty() || strips[chosen].empty()) return std::vector<int>(game().rowsOfReel());
  const int place = random.whole(0, static_cast<int>(strips[chosen].size()));
  std::vector<int> rows = stripOf(window, strips[chosen]).read(place, game().rowsOfReel());
  for (int& symbol : rows) {
    const bool isHidden = std::ranges::count(game().roll.hidden, symbol) > 0;
    // The count falls only for scatters that are not hidden. With two left, the first two stay and
    // the third is replaced.
    if (isHidden || (game().isScatter(symbol) && scattersLeft-- <= 0)) symbol = plainSymbol();
  }
  return rows;
}

// For outside the window, into which a tall one would reach.
int ReelSet::plainSymbol() const {
  std::vector<int> plain;
  for (const auto& [symbol, pays] : game().paytable) {
    if (symbol != game().scatter && std::ranges::count(game().tall, symbol) == 0) plain.push_back(symbol);
  }
  // Symbol 0 if the paytable holds nothing but scatters and tall symbols.
  return plain.empty() ? 0 : plain[engine().random().whole(0, static_cast<int>(plain.size()))];
}

// ---- looks

void ReelSet::dropSymbols(int window, int firstFrame) {
  for (const int cell : cellsOf(window)) {
    const int symbol = windows_[window].reel->symbolAt((cell - window) / game().reels);
    if (std::ranges::count(game().roll.drops, symbol) == 0) continue;
    drops_->drop(cell, symbol, firstFrame);
    // Now that the cell has a drop, this hides the reel's own symbol and leaves the drop in view.
    setCovered(cell, false);
  }
}

void ReelSet::clearDrops() {
  drops_->clear();
  // Has to follow the clearing: while a cell still has a drop, its reel symbol stays covered.
  for (int cell = 0; cell < game().cells(); ++cell) setCovered(cell, false);
}

void ReelSet::markHeld(Window& window, int freeSpin) {
  // Judged by the top row of the window alone, and only in the free look.
  window.held = freeLook_ && isHeld(game(), window.reel->symbolAt(0), freeSpin);
  paintBack(window);
}

void ReelSet::paintBack(const Window& window) const {
  // Suspense goes before a held symbol, and that before the free look.
  if (window.inSuspense) window.back->setPicture("cell_suspense");
  else window.back->setPicture(window.held ? "cell_held" : freeLook_ ? "cell_free" : "cell");
}

void ReelSet::tilt(int number, float degrees) {
  windows_[number].back->node().setAngle(degrees);
  windows_[number].reel->node().setAngle(degrees);
  // Drops have nodes of their own, so they do not turn with the reel.
  for (const int cell : cellsOf(number)) drops_->tilt(cell, degrees);
}

void ReelSet::setFreeLook(bool free) {
  freeLook_ = free;
  for (Window& window : windows_) {
    markHeld(window, 0);
    // Set again at each change of look because this empties the reel's stored pictures, and
    // symbols may now have others.
    window.reel->setPictures([this](int symbol) { return scene_->effects().pictureOf(symbol); });
  }
}

// A cell shows its drop or its reel symbol, not both. Covered, it shows neither; uncovered, the
// drop wins if there is one.
void ReelSet::setCovered(int cell, bool covered) {
  const int count = static_cast<int>(windows_.size());
  windows_[cell % count].reel->setCovered(cell / count, covered || drops_->has(cell));
  drops_->setCovered(cell, covered);
}
