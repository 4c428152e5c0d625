// What is pressed gives way: its node shrinks a little at once, and springs back when it is let go.
//
// Even the shortest tap is seen. Regions on the node go on covering the place where it rests, so a finger at the rim
// keeps its press. When somebody else scales the node meanwhile, it is theirs.
#pragma once

#include "engine/nodes/node.h"

class GivingWay final : public Component {
public:
  static constexpr float least = 0.94f;

  static void press(Node& node);
  static void release(Node& node);

  // Of its size at rest.
  float share() const { return share_; }

  void tweenStep() override;
  void hidden() override;

private:
  enum class Phase { Rests, Sinks, Rises };
  void enter(Phase phase);
  void write(float share);

  Phase phase_ = Phase::Rests;
  bool held_ = false;
  double passed_ = 0;  // of the phase
  float from_ = 1, share_ = 1;
  Vec3 resting_, written_;
};
