// The dark cover behind which a machine changes into a feature and back.
#pragma once

#include "engine/motion/tweens.h"

// It switches itself off when it has faded out.
inline void fadeCover(Node& cover, bool dark) {
  constexpr double fadeSeconds = 0.4;
  if (!cover.isShown()) cover.setAlpha(0);
  cover.show();
  TweenAlpha::begin(cover, dark ? 1 : 0, fadeSeconds).end.code = [&cover, dark] { cover.setShown(dark); };
}
