// What receives something hops: the purse when gold arrives, the letter box when gifts do.
#pragma once

#include "engine/motion/tweens.h"

constexpr double hopSeconds = 0.1;

inline void hop(Node& node) {
  node.setScale(1.25f);
  TweenScale::begin(node, 1, hopSeconds);
}
