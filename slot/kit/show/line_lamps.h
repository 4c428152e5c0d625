// A numbered lamp at both ends of each pay line. They are copies of the template "lamp", at the left and right edge of
// this node; those of lines that end in the same cell stand one below the other, in a zigzag if they are many.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/round/plate.h"

class Sprite;

class LineLamps : public Component {
public:
  static void describe(ClassTable<LineLamps>& table) { table.field("lamp", &LineLamps::lamp_); }

  void Install(const CellGrid& grid, const std::vector<std::vector<int>>& routes);
  void light(int line, Colour colour);
  void clear();

private:
  void addLamp(int line, Vec2 at);

  Ref<Node> lamp_;
  std::vector<std::pair<int, Ref<Sprite>>> lights_;  // each with its line
};
