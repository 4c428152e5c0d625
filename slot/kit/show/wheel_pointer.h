// The pointer of a wheel of fortune. Each slice that passes below it kicks it aside; the slice that was drawn steps
// forward.
//
//   <WheelPointer wheel="round_obj" rim="4"/>          pointer_->award(slice);
//
// The wheel turns clockwise, and its shown children are the slices. When the pointer is shown again, they all stand in
// line.
#pragma once

#include "engine/layouts/component_class.h"

class WheelPointer : public Component {
public:
  static void describe(ClassTable<WheelPointer>& table);

  void award(Node& slice);

  void shown() override;
  void step() override;

private:
  int sliceBelow() const;

  Ref<Node> wheel_, awarded_;
  int rim_ = 0;  // by how much a slice has to rise to lie above it
  int slices_ = 0, below_ = 0;
};
