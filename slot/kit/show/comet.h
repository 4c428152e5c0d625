// Something that flies over the machine in a curve and draws a tail behind it.
//
// The children of its node are its parts: the first is the head, and each further one follows on the same way a little
// later. The node is shown from the start of a flight until the last part has arrived.
#pragma once

#include "engine/layouts/component_class.h"

class Comet : public Component {
public:
  static void describe(ClassTable<Comet>& table);

  // Both places are in its own node. It ends when the head has arrived; a new flight cuts the old tail off.
  Routine fly(Vec2 from, Vec2 to);
  Routine fly(Vec2 from, const Node& target);
  void clear() { node().hide(); }

  void step() override;

private:
  Vec2 placeAt(float share) const;
  void placeParts();

  double duration_ = 0.5;  // seconds
  double lag_ = 0.012;     // between two parts
  float bend_ = 0;         // how far the middle of its way lies above the straight one

  Vec2 from_, to_;
  double flown_ = 0;  // seconds
};
