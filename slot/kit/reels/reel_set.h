// The plate of a game with reels: it fills its node with them and plays the roll from start to rest.
//
// Each cell, or each column, is a `Reel` in front of a picture: "cell", "cell_free" in free games, "cell_held" behind a
// wild that stays, "cell_suspense" while all wait for it. The roll follows a plan (roll_plan.h) and ends with the last
// bounce. A spin with a "hook" or revealed reels can't be stopped early. A game may give it a "listenFrame", which
// fades in over each reel that is held in suspense, and out when that has landed.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/reels/reel.h"
#include "slot/kit/reels/reel_strip.h"
#include "slot/kit/reels/roll_plan.h"
#include "slot/kit/round/plate.h"

class Drops;
class Sprite;

class ReelSet : public Plate {
public:
  static void describe(ClassTable<ReelSet>& table) { table.field("listenFrame", &ReelSet::listenFrame_); }

  void Install(SlotScene& scene) override;
  std::vector<int> symbols() const override;
  void show(const std::vector<int>& symbols) override;
  void start(const SpinData& spin) override;
  void stopEarly() override;
  void setFreeLook(bool free) override;
  void setCovered(int cell, bool covered) override;

  // It is numbered like its top cell.
  Reel& reel(int number) const { return *windows_.at(static_cast<std::size_t>(number)).reel; }
  // Makes room for wider or higher cells, while the reels stand.
  void resize(Vec2 size);
  // Turns a reel with its back and its drops by so many degrees.
  void tilt(int number, float degrees);
  // Whether an early stop has replaced the plan of this roll.
  bool isHurried() const;

private:
  static constexpr int restoredFrame = 10;  // a drop that does not move begins with it

  // One reel with all that belongs to it. It is numbered like its top cell.
  struct Window {
    Ref<Sprite> back;
    Ref<Reel> reel;
    bool held = false, inSuspense = false, rolls = false;
    std::optional<ShownStrip> strip;  // of this spin, as are its fillers
    std::optional<Fillers> fillers;
  };
  const GameSettings& game() const;
  CellGrid grid() const;  // of its windows
  std::vector<int> cellsOf(int window) const;
  std::vector<int> rowsOf(int window, const std::vector<int>& symbols) const;
  ShownStrip stripOf(int window, const std::vector<int>& strip) const;
  std::vector<int> randomRows(int window, int& scattersLeft) const;
  int plainSymbol() const;

  Routine play();
  Routine playStops(double started);
  Routine stopInChain();
  std::vector<int> drawRareReels() const;
  void roll(int window);
  bool mayBeStopped() const;
  void slowDown(std::size_t place);
  void frameReel(int reel);
  void fadeListenFrame();
  void endSuspense();
  void stop(std::size_t place);
  std::vector<int> walkInto(const ReelStop& planned);
  void landed(const ReelStop& planned);

  void dropSymbols(int window, int firstFrame);
  void clearDrops();
  void markHeld(Window& window, int freeSpin);
  void paintBack(const Window& window) const;

  SlotScene* scene_ = nullptr;
  std::vector<Window> windows_;
  Ref<Drops> drops_;
  Ref<Node> listenFrame_;
  bool freeLook_ = false;

  const SpinData* spin_ = nullptr;
  std::vector<ReelStop> plan_;
  bool chained_ = false;  // an early stop has taken over from the plan
};
