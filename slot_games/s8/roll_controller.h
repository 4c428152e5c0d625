// The four cabinets as the game's `Plate`: 36 cells that roll through symbols drawn by chance.
//
// They stop in nine steps, each of which takes one cell of every plate. Plates that listen roll on, and then take nine
// slower steps of their own, with the odd cell last. An early stop lands the others at once, and only shortens the wait
// before those steps.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/round/plate.h"
#include "slot_games/s8/plates.h"

class S8_Cabinet;
class S8_SSManager;
class SoundSource;

class S8_RollController : public Plate {
public:
  static void describe(ClassTable<S8_RollController>& table);

  void Install(SlotScene& scene) override;
  std::vector<int> symbols() const override;  // plate after plate
  void show(const std::vector<int>& symbols) override;
  void start(const SpinData& spin) override;
  void stopEarly() override;

  S8_Cabinet& cabinet(int plate) const { return *cabinets_.at(plate); }

private:
  const RollSettings& roll() const;
  std::vector<int> platesThatListen(bool listen) const;
  bool haveListen() const { return !platesThatListen(true).empty(); }
  bool isAtRest() const;

  void playSpinLoop();
  Routine play();
  Routine waitUnlessStopped(double time);
  Routine stopPlain();
  Routine stopListening();
  void stopCell(int plate, int step, StopKind kind);

  std::vector<Ref<S8_Cabinet>> cabinets_;
  Ref<SoundSource> spinLoop_;
  double listenLead_ = 0.4, fourListenLead_ = 1.2;  // seconds before the first step of those that listen
  double listenGap_ = 0.2;                          // and from each of their steps to the next, but for the last

  S8_SSManager* scene_ = nullptr;
  std::vector<int> strip_;  // all symbols
  std::array<s8::Listening, s8::plates> listening_;
  std::array<s8::StopOrder, s8::plates> stopOrder_{};
  int SpinClip_int_ = -1;
  bool fastStop_ = false;
};
