// One ring in a spin: its chaser runs to the first stop, and the ring's event follows.
//
// A ring whose event does not fit its stops marks and pays them at once. So every reply brings it to rest.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot_games/sml/game_data.h"
#include "slot_games/sml/lamps.h"

class SML_SSManager;

class SML_PlateLightManager : public Component {
public:
  static void describe(ClassTable<SML_PlateLightManager>&) {}

  void Init(SML_SSManager& game, int ring);
  void ResetStartPos();  // stands still on any lamp
  void StartMove() { running_ = run(play(), Follow::GameTime); }
  bool IsStill() const { return !running_.isRunning(); }

  // The next run begins beside this position.
  void ChangeArrival(int position) { arrivalIDX_ = position % Lamps::perRing; }
  void SetArrivalLight() { lamps().showOnly(route(), route()[arrivalIDX_]); }

private:
  Lamps& lamps() const;
  const Lamps::Route& route() const { return Lamps::ring(ring_); }
  const SML_GameData::Ring& data() const;
  void arrive(int lamp, std::size_t stop);

  Routine play();
  Routine chase();
  Routine event();
  Routine hold(double time, bool flashes);
  Routine flashBar();
  Routine chaseEmptyBar();
  Routine giveGroups();
  Routine giveAllAtOnce();

  SML_SSManager* game_ = nullptr;
  int ring_ = 0, arrivalIDX_ = 0;
  RoutineRun running_;
};
