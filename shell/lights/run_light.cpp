/*
 * Gives the tween its start and setter; without a PictureView the start is 0 and setting does
 * nothing.
 */
#include "shell/lights/run_light.h"

#include "engine/drawing/picture_view.h"

float runLight::start(const Node& node) {
  const auto* picture = node.get<PictureView>();
  return picture ? picture->part().x : 0;
}

void runLight::setPlace(Node& node, float place) {
  if (auto* picture = node.get<PictureView>()) picture->setLightAt(place);
}
