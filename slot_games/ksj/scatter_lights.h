// The lights on scatters, each in its scatter's colour. This node lies over the plate and has its size. Every cell has
// a copy of the template "scatter_cell", whose children are the lights; they start over when they are shown.
#pragma once

#include "engine/layouts/component_class.h"

struct GameSettings;

class KSJ_ScatterLoop : public Component {
public:
  static void describe(ClassTable<KSJ_ScatterLoop>& table);

  void Install(const GameSettings& game);
  Colour colourOf(int scatter) const { return colours_.at(static_cast<std::size_t>(scatter - scatterIDX_)); }

  // These two fade by themselves.
  void PlayScatterAni(int cell, int scatter) { light("landing", cell, scatter); }
  void showHola(int cell, int scatter) { light("hola", cell, scatter); }
  // For each cell its scatter, or -1. They circle until `Init` puts all lights out.
  void SetPosAndPlay(const std::vector<int>& cells);
  void Init();

private:
  void light(const char* name, int cell, int scatter);

  Ref<Node> scatter_cell_;
  std::vector<Colour> colours_;  // from the first scatter on
  std::vector<Ref<Node>> cells_;
  int scatterIDX_ = 0;
};
