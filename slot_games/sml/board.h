// The board is the game's `Plate`: it lets both rings run, then the bowl or the train, and is at rest after them.
//
// It counts what the lights have paid, and draws the lamps. Its step of the win show, "lamps", blinks a win and makes
// the pause of auto-spin.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/round/plate.h"
#include "slot_games/sml/lamps.h"

class SML_PlateLightManager;
class SML_SSManager;
class Sprite;

class SML_LightManager : public Plate {
public:
  static void describe(ClassTable<SML_LightManager>& table);

  Lamps lamps;
  double win = 0;  // so far in this run

  void Install(SlotScene& scene) override;
  // The lamps on which lights have come to rest in this spin, in rising order.
  std::vector<int> symbols() const override;
  void show(const std::vector<int>& ignored) override;
  void start(const SpinData& spin) override;
  void stopEarly() override { wasStopped_ = true; }

  // ---- for plates, train and bowl
  SML_PlateLightManager& plate(int ring) const { return *plates_.at(ring); }
  bool isHurried() const { return wasStopped_ || playsFast_; }
  Vec3 placeOf(int lamp) const;
  void restOn(int lamp) { rested_.push_back(lamp); }
  void SetWin(double amount);

  void NoShine();
  void OnAutoWinPlaySkip() { autoWait_ = false; }
  void OnStopAuto();

  void lateStep() override;

private:
  void layTiles();
  Routine playSpin();
  Routine finish();
  Routine autoPause();
  void WinEndShow();
  Routine ShineFinalWin();

  SML_SSManager* game_ = nullptr;
  std::vector<Ref<SML_PlateLightManager>> plates_;
  Ref<Node> widget_;                      // all lights
  std::vector<Ref<Sprite>> path_, tiles_;  // by lamp
  std::vector<int> rested_;
  RoutineRun blinking_;
  bool wasStopped_ = false, playsFast_ = false, autoWait_ = false;
};
