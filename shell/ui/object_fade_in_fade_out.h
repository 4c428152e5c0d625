// Fades its node in and out, with all that is on it: windows, the loading screen. After it has faded out the node is
// hidden.
//
// A fade takes over from the one before, whose `next` is then never called.
#pragma once

#include "engine/layouts/component_class.h"

class ObjectFadeInFadeOut : public Component {
public:
  static void describe(ClassTable<ObjectFadeInFadeOut>& table);

  float in_value = 1, out_value = 0.0001f;  // of alpha: never quite 0

  void FadeInInit(float init_value) { node().setAlpha(init_value); }
  // Shows the node and brings it to light within `time` seconds.
  void StartFadeIn(float time, std::function<void()> next = {});
  // `next` is called just before the node is hidden.
  void StartFadeOut(float time, std::function<void()> next = {});

private:
  void fade(float from, float to, float time, std::function<void()> end);
};
