/*
 * Plays a symbol change as a chain of cues that share one ChangePlan. StarBoardTurn stores the
 * plan, and the later cues read it, so it has to come first. Marks, bombs, blasts, smoke and
 * slides are parts of a copied node per cell, while the symbols beneath belong to the scene's
 * plate. They are covered and uncovered there, and replaced at ChangeRowItem.
 */
#include "slot_games/fj/symbol_change.h"

#include "engine/drawing/sprite.h"
#include "engine/layouts/layout.h"
#include "engine/motion/tweens.h"
#include "engine/text/format.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"

namespace {

constexpr double flightSeconds = 0.45, slideSeconds = 0.4;

}  // namespace

std::string boardPicture(const GameSettings& game, int symbol) {
  const bool fits = game.paytable.contains(symbol) || symbol == game.wild;
  return fits ? "board_" + formatNumber(symbol, "00") : symbolPicture(game.own["boardIDX"].i());
}

void FJ_SymbolChange::describe(ClassTable<FJ_SymbolChange>& table) {
  table.field("change_cell", &FJ_SymbolChange::change_cell_)
      .field("turningBoard", &FJ_SymbolChange::board_)
      .field("joins", &FJ_SymbolChange::joins_);
}

void FJ_SymbolChange::Install(SlotScene& scene) {
  scene_ = &scene;
  grid_ = {node().size(), scene.settings().reels, scene.settings().rows};
  // `cells_` is indexed by cell number, so the copies are made in that order.
  for (int cell = 0; cell < scene.settings().cells(); ++cell) {
    Node& copy = copyOf(*change_cell_);
    copy.setName("change_" + std::to_string(cell));
    copy.setPosition(grid_.centreOf(cell));
    copy.show();
    cells_.emplace_back(copy);
  }
}

void FJ_SymbolChange::reset() {
  board_->node().hide();
  for (const auto& join : joins_) join->hide();
  for (const auto& cell : cells_) {
    for (Node* one : cell->children()) one->hide();
  }
}

void FJ_SymbolChange::send(int from, int cell, const char* name, double seconds) const {
  Node& moving = part(cell, name);
  // A part's position is relative to its own cell, so the start is the distance between the two
  // centres and the goal is zero. Where both cells are the same, the part appears in place.
  moving.setPosition(grid_.centreOf(from) - grid_.centreOf(cell));
  moving.show();
  TweenPosition::begin(moving, {}, seconds);
}

std::vector<int> FJ_SymbolChange::changingCells() const {
  std::vector<int> cells;
  for (int cell = 0; cell < std::ssize(cells_); ++cell) {
    // Cells are numbered row by row: with five reels, cell 7 is on reel 2. A reel changes if
    // `sources` has an entry for it.
    if (plan_.sources.contains(cell % grid_.reels)) cells.push_back(cell);
  }
  return cells;
}

// ---- board and firecrackers

void FJ_SymbolChange::StarBoardTurn(ChangePlan plan) {
  // Clears what an earlier change has left in any cell before the new marks are shown.
  reset();
  plan_ = std::move(plan);
  scene_->sounds().playEffect("board_turn");
  for (const int cell : plan_.bombs) {
    part(cell, "mark").get<Sprite>()->setPicture(scene_->spin().now_times > 0 ? "mark_free" : "mark");
    part(cell, "mark").show();
  }
  // A negative boardCell means a change without a board; its bombs then start in their own cells.
  if (plan_.boardCell < 0) return;
  scene_->plate().setCovered(plan_.boardCell, true);
  board_->setPicture(boardPicture(scene_->settings(), plan_.befINT));
  board_->node().setPosition(grid_.centreOf(plan_.boardCell));
  board_->node().show();
}

void FJ_SymbolChange::turnOver() { board_->setPicture(boardPicture(scene_->settings(), plan_.aftINT)); }

void FJ_SymbolChange::throwBombs() {
  for (const int cell : plan_.bombs) send(plan_.boardCell < 0 ? cell : plan_.boardCell, cell, "bomb", flightSeconds);
  for (const int cell : plan_.fading) scene_->plate().setCovered(cell, true);
}

void FJ_SymbolChange::burst() {
  // This hides the board, the marks and the bombs. It must come before the blasts, which are parts
  // of the same cells and would be hidden too.
  reset();
  // Needs a spin whose `changed` is set.
  const bool bringsLion = lionReels(scene_->settings(), scene_->spin().changed->slotdata.reels) > 0;
  scene_->sounds().playStop(bringsLion ? "lion_bomb" : "bomb");
  for (const int cell : plan_.fading) scene_->plate().setCovered(cell, false);
  for (const int cell : plan_.bombs) part(cell, "blast").show();
  if (plan_.boardCell >= 0) part(plan_.boardCell, "blast").show();
}

// ---- the new symbol

void FJ_SymbolChange::OpenSmoke() {
  for (const int cell : changingCells()) part(cell, "smoke").show();
  for (int reel = 0; reel < std::ssize(joins_); ++reel) {
    // A join lies between a reel and its right neighbour. With sources for reels 1, 2 and 4, just
    // joins_[1] is shown.
    joins_[reel]->setShown(plan_.sources.contains(reel) && plan_.sources.contains(reel + 1));
  }
}

void FJ_SymbolChange::StartExtension() {
  for (const int cell : changingCells()) {
    part(cell, "slide").get<Sprite>()->setPicture(symbolPicture(plan_.aftINT));
    // All cells of a reel get their slide from the one source cell of that reel, so the symbol
    // seems to spread from there.
    send(plan_.sources.at(cell % grid_.reels), cell, "slide", slideSeconds);
    scene_->plate().setCovered(cell, true);
  }
}

// The plate takes its new symbols while the slides still lie over them; ExtensionClear then
// uncovers the result.
void FJ_SymbolChange::ChangeRowItem() { scene_->plate().show(scene_->spin().changed->slotdata.reels); }

void FJ_SymbolChange::ExtensionClear() {
  for (const int cell : changingCells()) part(cell, "slide").hide();
}
