// The two columns of lanterns beside the reels of DZ, which show the mood of the round. Both always do the same.
#pragma once

#include "engine/layouts/component_class.h"

class DZ_LightController : public Component {
public:
  enum Mode {
    SLOW,    // the machine waits: every other lamp in turn, then none and all
    FAST,    // the reels roll: a train runs along
    FREE,    // as the first, but quicker
    BIGWIN,  // all blink together
  };
  static void describe(ClassTable<DZ_LightController>& table);

  void start(Mode mode);
  void step() override;

private:
  void takeStep();
  void OnSlowCall();
  void OnFastCall();
  void setLamp(int lamp, float alpha);
  void setAll(float alpha);
  int lamps() const { return static_cast<int>(leftLight_.size()); }

  std::vector<Ref<Node>> leftLight_, rightLight_;
  Mode state_ = SLOW;
  bool brightAndDark_ = false;
  int light_ = 0, slowState_ = 0;
  double waited_ = 0;
};
