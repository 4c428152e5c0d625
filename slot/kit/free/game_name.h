// The machine's own name plate on a board: as high as its node, in the picture's proportions.
#pragma once

#include "engine/layouts/component_class.h"

class GameName : public Component {
public:
  static void describe(ClassTable<GameName>&) {}
  void created() override;
};
