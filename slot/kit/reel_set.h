// The plate of a game with reels: it fills its node with them and plays the roll from start to rest.
//
// Each cell is a `Reel` of one row in front of a picture: "cell", "cell_free" in free games, "cell_held" behind a wild
// that stays. The roll follows a plan (roll_plan.h) and ends with the last bounce.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/plate.h"
#include "slot/kit/roll_plan.h"

class Reel;
class Sprite;

class ReelSet : public Plate {
public:
  static void describe(ClassTable<ReelSet>&) {}

  void Install(SlotScene& scene) override;
  std::vector<int> symbols() const override;
  void show(const std::vector<int>& symbols) override;
  void start(const SpinData& spin) override;
  void stopEarly() override;
  void setFreeLook(bool free) override;
  void setCovered(int cell, bool covered) override;

private:
  struct Cell {
    Ref<Sprite> back;
    Ref<Reel> reel;
    bool held = false;
  };
  Routine play();
  void stop(const ReelStop& planned);
  void markHeld(Cell& cell, int freeSpin);
  void paintBack(const Cell& cell) const;
  int randomSymbol() const;

  SlotScene* scene_ = nullptr;
  std::vector<Cell> cells_;
  bool freeLook_ = false;

  const SpinData* spin_ = nullptr;
  std::vector<ReelStop> plan_;
  std::size_t next_ = 0;  // the first stop of the plan that is still to come
};
