// Free games are won: a comet from each scatter, and all meet where the board will open.
//
// The child "comet" is the template of each.
#pragma once

#include "engine/layouts/component_class.h"

class Highlights;

class ScatterComets : public Component {
public:
  static void describe(ClassTable<ScatterComets>& table) { table.field("comet", &ScatterComets::comet_); }

  // `scatters` has a symbol for each cell, or -1.
  void fly(const std::vector<int>& scatters, const Highlights& from, const Node& to);

private:
  Ref<Node> comet_;
  std::vector<Ref<Node>> copies_;
};
