// Notices when nobody plays any more.
//
// While the player touches the screen, the server hears of it every 300 s. Without a touch it warns one such period
// before the end, and then ends the session. It rests until the first `startIdle`.
#pragma once

#include "engine/base/event.h"

class IdleWatch {
public:
  static constexpr double period = 300;  // seconds

  void startIdle();
  void endIdle() { isWatching_ = false; }
  void resetIdle();  // the player is there
  void setTimeoutTime(float timeout);  // seconds until the end, in whole periods; 900 unless told

  Event<> onAck;  // the server was told that the player is there

  // ---- driven by the root
  void step(double seconds, bool touched);
  Hook<bool()> isAway;  // whether the player is somewhere where touches can't be seen
  Hook<void()> report, warn, end;

private:
  bool isWatching_ = false;
  double sinceReport_ = 0, sinceTouch_ = 0;
  int waitCount_ = 0, waitMax_ = 3;  // periods without a touch: counted, and allowed
};
