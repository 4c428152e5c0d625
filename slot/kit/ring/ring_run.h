// The ring on the screen, and the light that runs over it: a run-up, laps with a trail, a slow-down, rest.
//
// Like a roll, a run is planned first and then played, so a long frame changes nothing of where it ends. The cells are
// copies of the template "ring_cell". The light stays where it rests, also from one bonus to the next.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "slot/kit/ring/ring_cells.h"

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
  static void describe(ClassTable<RingRun>& table) { table.field("ring_cell", &RingRun::ring_cell_); }

  Hook<void(int)> slows;  // with each step of the slow-down, counted from 0

  void Install(const RingCells& cells, int sequence, SlotSounds& sounds);
  Routine play(int target);
  int cell() const { return now_id_; }
  // The cell under the light flashes.
  void setShining(bool shining);
  // Leaves the light alone on its cell, wherever a run was broken off.
  void reset();

private:
  void take(const LightStep& step, bool isFirst);
  void light(int trail);

  Ref<Node> ring_cell_;
  std::vector<Ref<Node>> objs_;
  SlotSounds* sounds_ = nullptr;
  int sequence_ = 1, now_id_ = 0;
};
