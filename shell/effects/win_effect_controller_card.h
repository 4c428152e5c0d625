// A celebration without a number: one clip, which fades the card in and out by its own calls.
#pragma once

#include "engine/layouts/component_class.h"

class ObjectFadeInFadeOut;
class Timeline;

class WinEffectController_card : public Component {
public:
  static void describe(ClassTable<WinEffectController_card>& table);

  // `finish` gets `state` back when the card is gone.
  void StartEffect(int state, std::function<void(int state)> finish);
  void FadeIn(float seconds);
  void FadeOut(float seconds);  // and then stops
  void StopEffect();

private:
  Ref<Node> obj_;
  Ref<Timeline> animator_;
  Ref<ObjectFadeInFadeOut> fade_;
  std::string ani_name_;

  std::function<void(int)> finish_action_;
  int slot_state_ = 0;
};
