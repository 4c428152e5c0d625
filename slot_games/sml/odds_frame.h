// The frame that swings over three positions: the payout levels of a spin, or small and big in the double-up.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "engine/time/ticker.h"

struct BoardSettings;

// Its way, 0, 1, 2, 1, 0 …, without a screen.
class FrameSwing {
public:
  int position = 0;

  // Speeds up along the table, whose length is 2 more than a multiple of 4, and later slows down along it.
  void start(const std::vector<double>& table);
  void startSteady(double interval, const std::vector<double>& table);
  void stopOn(int target);  // only the first call after a start counts
  void halt() { state_ = State::Standing; }

  void advance(double seconds);
  bool isMoving() const { return state_ != State::Standing; }

private:
  enum class State { Standing, Start, Move, Stop };
  void swing();
  bool isBeforeTarget() const;

  std::vector<double> table_;
  Ticker ticker_{0.1};
  State state_ = State::Standing;
  std::optional<int> finalIDX_;
  std::size_t rateIDX_ = 0;
  bool goesUp_ = true;
};

class SML_DynamicFrame : public Component {
public:
  static void describe(ClassTable<SML_DynamicFrame>& table);

  void Init(const BoardSettings& settings);
  void BarShine();
  void StartMove(int level);
  void CanStop() { board_.stopOn(level_); }
  bool isMoving() const { return board_.isMoving() || gamble_.isMoving(); }
  int level() const { return board_.position; }

  void GambleStartMove();
  void GambleStopOn(int position) { gamble_.stopOn(position); }
  void GambleEnd();

  void step() override;

private:
  Ref<Node> obj_;
  std::vector<Ref<Node>> pos_, gamblePos_;  // the frame takes their place and size
  const BoardSettings* settings_ = nullptr;
  FrameSwing board_, gamble_;
  int level_ = 0;
  bool isGamble_ = false;
};
