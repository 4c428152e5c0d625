// A light that sweeps over the picture of its node and stays within its shape: from 0, before the left edge, to 1,
// behind the right one.
//
//   <Picture picture="crest"/><RunLight duration="0.8" to="1"/>
//   RunLight::begin(crest, 1, 0.8);   // always comes from the left edge of what the picture shows
#pragma once

#include "engine/motion/tweens.h"

namespace runLight {
float start(const Node& node);
void setPlace(Node& node, float place);
}  // namespace runLight

using RunLight = NodeTween<float, runLight::start, runLight::setPlace>;
