// The lamps of the board and the lights that run over them. They know neither screen nor clock: whoever owns a light
// ticks it.
//
// A lamp has the number of its board position: 0 to 23 clockwise on the upper ring, 24 to 47 on the lower one, and 48
// on the bridge. A route is a list of lamps, and a light stands at a place on one route.
#pragma once

#include <array>
#include <optional>
#include <vector>

struct BoardSettings;

class Lamps {
public:
  enum Colour { Red, Yellow, Blue };
  struct Lamp {
    double alpha = min;
    Colour colour = Red;
    bool kept = false;  // a stop of this spin: it stays lit when lights pass
  };
  using Route = std::vector<int>;

  static constexpr double min = 0.003, max = 1;
  static constexpr int perRing = 24, bridge = 48, count = 49, longRouteLength = 52;

  static const Route& ring(int which);
  // Down over the bridge, round the lower ring, and up again.
  static const Route& longRoute();

  Lamp& operator[](int lamp) { return lamps_.at(static_cast<std::size_t>(lamp)); }
  void set(int lamp, bool lit) { (*this)[lamp].alpha = lit ? max : min; }
  void keep(int lamp) { (*this)[lamp] = {max, Red, true}; }
  void showOnly(const Route& route, int lamp);
  // The kept lamps are lit or dark, the others as told.
  void showKept(const Route& route, bool kept, bool others);
  // All are red and none is kept; what is lit stays so.
  void forget();

private:
  std::array<Lamp, count> lamps_;
};

// One moving light.
struct LightSelf {
  const Lamps::Route* route = nullptr;
  int mIDX = 0;   // its place
  int mLaps = 0;  // how often it has reached place 0
  bool isForward = true;
  double alpha = Lamps::max;

  int lamp() const { return (*route)[static_cast<std::size_t>(mIDX)]; }
  void Move(Lamps& lamps);
};

// The run of a plate: a head and two followers speed up, make their laps, and the head slows down onto its stop.
class Chaser {
public:
  static constexpr int slowDownOffset = 6;

  Chaser(Lamps& lamps, const BoardSettings& settings, int ring, int from, int stop);

  // Moves the lights one lamp. Tells the seconds until the next tick; nothing once the head rests.
  std::optional<double> tick();
  void FastStop() { laps_ = 0; }

  enum class State { Start, Moving, Arrival };
  State state() const { return state_; }
  int step() const { return step_; }  // ticks made of the speed-up or of the slow-down
  int lamp() const { return lights_.front().lamp(); }

private:
  void speedUp();
  void checkSlowDown();

  Lamps& lamps_;
  const BoardSettings& settings_;
  std::vector<LightSelf> lights_;  // those that have set out, the head first
  LightSelf waiting_;
  int willArrivalIDX_, laps_, mLaps_ = 0, step_ = 0;
  double mRate_ = 0;
  State state_ = State::Start;
};
