// A component of the fishing scene. It reaches all the others through the scene manager, which stands above it.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"

class FishingSceneManager;

class FishingPart : public Component {
public:
  FishingSceneManager& fsm() const;

private:
  mutable FishingSceneManager* fsm_ = nullptr;
};

// Where a node stands on the field, which is the design's 1280 x 720 in every window.
inline Vec2 fieldPosition(const Node& node) { return node.placement().origin.flat(); }

// The angle, from -180 to 180 degrees, at which a node's up axis points along the way.
float headingOf(Vec2 way);
