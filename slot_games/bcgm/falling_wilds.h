// The wilds that fall before the first free spin. All cells wobble; one star after the other comes down on its cell,
// which stands still from then on and is marked by a copy of the template "held". This node lies over the plate and
// has its size.
#pragma once

#include "engine/layouts/component_class.h"

class Comet;
class ReelSet;
class SlotScene;

class BCGM_WildController : public Component {
public:
  static void describe(ClassTable<BCGM_WildController>& table);

  void Install(SlotScene& scene);
  // No wild stays, and nothing moves.
  void Init();

  Routine StartShowWildDown(std::vector<int> cells);
  bool isWildNoRoll(int cell) const { return marks_[cell]->isShown(); }

private:
  Routine wobble();
  Routine WildDown(int cell);
  void StopRotation();

  Ref<ReelSet> slotani_;
  Ref<Comet> star_;
  Ref<Node> held_;
  Vec2 fromPos_;  // where a star starts, from its cell

  SlotScene* scene_ = nullptr;
  std::vector<Ref<Node>> marks_;
};
