// The ring on the screen, and the light that runs over it: a run-up, laps with a trail, a slow-down, rest.
//
// Like a roll, a run is planned first and then played, so a long frame changes nothing of where it ends. The cells are
// copies of the template "ring_cell", side by side or along a `track`. A "rider", if there is one, goes with the light.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "slot/kit/ring/ring_cells.h"
#include "slot/kit/settings/game_settings.h"

class SlotSounds;

struct LightStep {
  enum class Phase { RunUp, Lap, SlowDown };
  Phase phase;
  int cell;
  double at;  // seconds from the start
};

// The light slows down over its last `slowCells`, once it has come by cell 0 more than `sequence` times.
std::vector<LightStep> planRun(int size, int from, int target, int slowCells, int sequence);

class RingRun : public Component {
public:
  static void describe(ClassTable<RingRun>& table);

  Hook<void(int)> slows;  // with each step of the slow-down, counted from 0

  void Install(const RingCells& cells, const GameSettings::Ring& settings, SlotSounds& sounds);
  Routine play(int target);
  // With a slow-down of one step, and laps that make no sound of their own.
  Routine dash(int target);
  int cell() const { return now_id_; }
  // The cell under the light flashes; or none does.
  void setShining(bool shining);
  // Leaves the light alone on its cell, wherever a run was broken off.
  void reset();
  void putOn(int cell);
  // These are lit beside the light until it moves.
  void lightAlso(const std::vector<int>& cells);
  void shineAlso(int cell);

private:
  Routine playSteps(int target, int slowCells, bool lapsSound);
  std::string soundOf(const LightStep& step, int number) const;
  void light(int trail);

  Ref<Node> ring_cell_, rider_;
  Vec2 track_;
  std::vector<Ref<Node>> objs_;
  SlotSounds* sounds_ = nullptr;
  GameSettings::Ring settings_;
  int now_id_ = 0;
};
