// Bulbs and spotlights: they blink in all colours, faster during the show, and at its end take the one that has won.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/time/ticker.h"

class Sprite;

class paLights : public Component {
public:
  static void describe(ClassTable<paLights>& table);

  void Play(bool fast);
  void SetWin(int colour);

  void created() override;
  void step() override;

private:
  std::vector<Ref<Sprite>> bulbs_, spots_;
  Vec2 reach_;  // of the ellipse on which the bulbs stand
  Ticker blinking_{0, Ticker::Remainder::Drop};  // stands still without an interval
};
