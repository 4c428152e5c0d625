// Fires another player's shots again on his seat, at the pace at which he fired them.
//
// They come in batches, and a batch drops what was left of the one before. A locked shot comes without an angle: it is
// aimed at the fish if that is on this screen, else anywhere.
#pragma once

#include <cstdint>
#include <deque>
#include <limits>
#include <string>

class FishingPlayer;
class JSON;

class FishingShotReplay {
public:
  explicit FishingShotReplay(FishingPlayer& seat) : seat_(seat) {}

  // `bullets` are {"a": degrees, "t": milliseconds since the one before}; `lockName` is the seat's "lockedTarget".
  void SyncShooting(const JSON& bullets, const std::string& lockName);
  void clear();

private:
  struct Shot {
    float angle;
    double interval;  // seconds since the one before
  };

  float lockedAngle(const std::string& lockName);
  void awaitNext();
  void ShowShoot();
  std::string playerID() const;  // the name of its job

  FishingPlayer& seat_;
  std::deque<Shot> bulletQueue_;
  double lastShot_ = std::numeric_limits<double>::lowest();  // game time
  float robotRange_ = 0;                                     // the angle for a fish that is off the screen
  std::int64_t saveTime_ = 0;                                // the server's second at which it was drawn
};
