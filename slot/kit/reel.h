// One strip of symbols behind a window of one or more rows.
//
// It moves downwards by speed and frame time. Each time it has moved by a row, a new symbol comes in from above; a long
// frame brings all of its symbols in order. Told to stop, it lets the result come in from the bottom up, lands and
// bounces. Nothing ever jumps: start, landing and bounce go on from the place shown. While it rolls, it draws its
// symbols streaked.
#pragma once

#include "engine/base/event.h"
#include "engine/drawing/widget.h"

#include <deque>
#include <map>

class Reel : public Widget {
public:
  using Strip = std::vector<int>;
  struct Bounce {
    double height = 0, seconds = 0;  // in pixels
  };

  // Gives the symbol that comes in next and moves the cursor on. Unless replaced, it reads the strip backwards.
  std::function<int(const Strip& strip, int& cursor)> passing = backwards;
  Hook<void()> landed;  // the result has reached its place; the bounce follows

  // Stands still with a symbol for each row, from the top. Their count is the number of its rows from then on.
  void show(const std::vector<int>& rows, int above);
  // The strip must not be empty; `start` counts round it.
  void roll(Strip strip, int start, double speed);
  void setSpeed(double symbolsPerSecond) { speed_ = symbolsPerSecond; }
  void stop(std::vector<int> result, Bounce bounce);
  bool isAtRest() const { return phase_ == Phase::AtRest; }

  // Row -1 is the one above the window.
  int symbolAt(int row) const { return symbols_[static_cast<std::size_t>(row + 1)]; }
  int rows() const { return static_cast<int>(symbols_.size()) - 2; }
  // How far all symbols stand below their rows, in rows.
  double offset() const { return offset_; }
  void setCovered(int row, bool covered);

  void lateStep() override;
  void build(Mesh& mesh) override;

private:
  enum class Phase { AtRest, Rolling, Stopping, Bouncing };
  static int backwards(const Strip& strip, int& cursor);

  bool isRolling() const { return phase_ == Phase::Rolling || phase_ == Phase::Stopping; }
  float rowHeight() const { return node().size().y / rows(); }
  double move(double seconds);
  void wrap();
  void bounce(double seconds);
  void addSymbol(Mesh& mesh, int symbol, float y, float alpha);

  Phase phase_ = Phase::AtRest;
  std::deque<int> symbols_{0, 0, 0};  // one above the window, its rows, one below
  std::vector<bool> covered_{false};
  double offset_ = 0, speed_ = 0;
  double since_ = 0;  // seconds of the roll, or of the bounce
  Strip strip_;
  int cursor_ = 0;
  std::vector<int> toLay_;  // what is still to come of the result, its lowest symbol last
  Bounce bounce_;
  std::map<int, PicturePtr> pictures_;
};
