// The card that tells of free games which are won during free games: it springs up, flashes, shows their number and
// fades. The clip "ringFree" times the last three.
#pragma once

#include "engine/layouts/component_class.h"

class Label;

class RetriggerCard : public Component {
public:
  static void describe(ClassTable<RetriggerCard>& table);

  void ShowRetriggerCard(int added);
  void OnShowTweenOver() { flash_->show(); }
  void ShowCardAdd();
  void OnFadeOut();
  void Clear() { node().hide(); }

private:
  Ref<Node> flash_;
  Ref<Label> addedTimes_;
};
