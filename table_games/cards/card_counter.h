// Counts down to the end of betting on the kit's dial, and tells when betting opens and closes.
//
// The dial is dim until only the seconds of betting are left. It shows 0 for a whole second; then time is up.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"

class CardCounter : public Component {
public:
  static void describe(ClassTable<CardCounter>&) {}

  // `expire` is a second of the server's clock; betting opens `startCount` seconds before it.
  void startCounter(std::int64_t expire, int startCount);
  void closeCounter();  // and tells nobody

  // Each at most once after a start. A counter that starts too late only stops.
  Hook<void()> counterStartEvent, counterStopEvent;

  void fixedStep() override;

private:
  std::optional<std::int64_t> expireTime_;  // while it counts
  int startCount_ = 0;
  bool haveDoStartEvent_ = false;
};
