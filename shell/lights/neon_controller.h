// Neon lamps that run for as long as they are shown, cycle after cycle.
#pragma once

#include "shell/lights/chase_lights.h"

class NeonController : public ChaseLights {
public:
  enum class STATE {
    IDLE,    // stands still
    CIRCLE,  // runs on and on
    JUMP,    // ends with the running cycle
  };

  NeonController();
  static void describe(ClassTable<NeonController>& table);

  void Play(STATE new_state);  // CIRCLE begins a new cycle, which takes the place of the old
  void Stop();                 // at the next step

  void shown() override { Play(STATE::CIRCLE); }
  void hidden() override { Stop(); }

private:
  void PlayLight();
  void show(int position);

  STATE state_ = STATE::IDLE;
  bool play_ = false;
  Call next_;
};
