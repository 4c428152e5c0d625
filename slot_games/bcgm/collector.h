// The moon that collects the scatters of a set of free games, and gives them back as the games of the next set.
//
// It only counts what it has seen: how many games there are is the server's to say.
#pragma once

#include "engine/layouts/component_class.h"

class Comet;
class Label;
class SlotScene;

class BCGM_CollectController : public Component {
public:
  static void describe(ClassTable<BCGM_CollectController>& table);

  void Install(SlotScene& scene) { scene_ = &scene; }
  // Empty, with nothing on its way.
  void ClearObj();

  // The scatters of the plate fly to it one after the other, row by row.
  Routine collect();
  // The card of the next set counts up to its games, while the moon counts down.
  Routine countOut(int games);

private:
  void OnFlyOver();
  void setLabelNum(int number);

  Ref<Comet> shot_;
  Ref<Node> flash_;
  Ref<Label> timeLabel_, addedTimes_;

  SlotScene* scene_ = nullptr;
  int labelNum_ = 0;
};
