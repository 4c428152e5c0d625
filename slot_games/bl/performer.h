// What is seen when the faces change: a fan over each of their cells, and before a large prize the big character.
#pragma once

#include "engine/layouts/component_class.h"

class Sprite;
struct CellGrid;

class BL_BL : public Component {
public:
  static void describe(ClassTable<BL_BL>& table);

  void Install(const CellGrid& grid);
  // He comes on; the last face that he shows is this mask.
  void People(int mask);
  void ResetBigRole();
  // Over the cells whose entry is not -1. Each fan opens, shuts and is gone.
  void ChangeFaceFanShow(const std::vector<int>& pos);
  void closeFans();

private:
  Ref<Node> people_, fan_;
  Ref<Sprite> lastFace_;
  std::vector<Ref<Node>> fans_;
};
