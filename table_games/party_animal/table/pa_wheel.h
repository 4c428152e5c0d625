// What turns: the arrow over the tickets, the wheel of animals against it, and the strip of sun, moon and star.
//
// The arrow brakes first. That slows the strip, and part-way it releases the wheel, which rests last. The discs lie in
// a node that is squeezed in height; the animals stand upright on that ellipse, smaller and further back the higher
// they are.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "table_games/party_animal/session/pa_game_data.h"
#include "table_games/party_animal/table/spin_dial.h"

class Tween;

class paWheel : public Component {
public:
  static void describe(ClassTable<paWheel>& table);

  // All at rest; unless `keep`, anywhere.
  void InitRou(bool keep);
  // The first prize speeds up from rest, the others go on at full speed.
  void StartRoultte(const paGameData::Prize& prize, bool isFirst);
  void RollAni(int rollType);
  void mayBrake() { arrow_.release(); }
  Hook<void()> OnArrFinish, OnRouFinish;

  // The animal of that slot grows, and then comes to the middle.
  void OnScale(int slot);
  Hook<void()> OnScaleOverMove, OnPlayAnimalSound;
  void ResetPos();

  // What lies under the arrow, and in the strip's window.
  int ticketUnderArrow() const;
  int itemUnderArrow() const;
  int rollType() const;

  void created() override;
  void step() override;

private:
  void turnDials(double seconds);
  void moveWinner(double seconds);
  void placeAnimals();
  void placeStrip();
  Tween& bounce() const;  // of the strip; its end is heard

  SpinDial arrow_{{.direction = 1}}, wheel_{{.direction = -1}};
  SpinDial strip_{{.direction = 1, .amount = 30, .startRunTime = 0.4, .stopRunTime = 1}};

  Ref<Node> ground_, disc_, arrow_obj_;
  std::vector<Ref<Node>> itemAnim_, signs_;
  float radius_ = 0;
  int winner_ = -1;
  double winnerTime_ = 0;
};
