/*
 * Applies a list of moves when the screen turns upright and undoes them when it turns back. Each
 * move goes through make, which changes one node and returns a move with the former values. These
 * collect in waysBack_, and giveUpShape feeds them to make again.
 */
#include "shell/windows/upright_shape.h"

#include "engine/drawing/screen.h"
#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/widgets/anchor.h"
#include "engine/widgets/grid.h"

#include <utility>

namespace {

using Move = UprightShape::Move;

// Gives the move that undoes it. `place` is that of the node among those of the move.
Move make(const Move& move, Node& node, int place) {
  Move back{.of = {Ref<Node>(node)}};
  if (move.at || move.by) {
    back.at = Vec2{node.x(), node.y()};
    // With `at` -210 450 and `step` 210 0, three nodes come to x -210, 0 and 210. A move back has
    // its own `at` and place 0, so it hits the old position exactly.
    const Vec2 to = move.at ? *move.at + move.step * static_cast<float>(place) : *back.at + *move.by;
    node.setPosition({to.x, to.y});
  }
  if (move.size) {
    back.size = node.size();
    node.setSize(*move.size);
  }
  if (auto* sprite = node.get<Sprite>(); sprite && move.picture) {
    back.picture = sprite->picture();
    sprite->setPicture(*move.picture);
  }
  if (auto* grid = node.get<Grid>()) {
    if (move.cell) back.cell = std::exchange(grid->cell, *move.cell);
    if (move.perLine) back.perLine = std::exchange(grid->perLine, *move.perLine);
    // Comes after both values are set, so that the children are placed by the new ones.
    grid->layOut();
  }
  return back;
}

void applyAnchors(const Node& node) {
  if (auto* anchor = node.get<Anchor>()) anchor->apply();
  for (const Node* child : node.children()) applyAnchors(*child);
}

}  // namespace

void Move::describe(RecordTable<Move>& table) {
  table.member("of", &Move::of)
      .member("at", &Move::at)
      .member("size", &Move::size)
      .member("step", &Move::step)
      .member("by", &Move::by)
      .member("picture", &Move::picture)
      .member("cell", &Move::cell)
      .member("perLine", &Move::perLine);
}

void UprightShape::describe(ClassTable<UprightShape>& table) { table.field("moves", &UprightShape::moves_); }

void UprightShape::followScreen() {
  const bool isUpright = engine().screen().isUpright();
  // Goes on only at a change; as isUpright_ begins as false, a level screen leaves the layout
  // untouched.
  if (std::exchange(isUpright_, isUpright) == isUpright) return;
  if (isUpright) takeShape();
  else giveUpShape();
  // Sizes may have changed, so the anchors are applied after the moves, a parent before its
  // children.
  applyAnchors(node());
}

void UprightShape::takeShape() {
  for (const Move& move : moves_) {
    if (move.of.empty()) waysBack_.push_back(make(move, node(), 0));
    int place = 0;
    for (const Ref<Node>& moved : move.of) waysBack_.push_back(make(move, *moved, place++));
  }
}

void UprightShape::giveUpShape() {
  // From the last to the first: if two moves changed the same node, its original values are
  // restored at the end.
  for (; !waysBack_.empty(); waysBack_.pop_back()) make(waysBack_.back(), *waysBack_.back().of.front(), 0);
}
