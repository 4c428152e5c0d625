// One strip of symbols behind a window of one or more rows.
//
// It moves downwards by speed and frame time. Each time it has moved by a row, a new symbol comes in from above; a long
// frame brings all of its symbols in order. Told to stop, it lets the result come in from the bottom up, lands and
// bounces. Nothing ever jumps: start, landing and bounce go on from the place shown. While it rolls, it draws its
// symbols streaked. Tall symbols lie over their neighbours; a reel that has any keeps two symbols above its window, so
// that none of them appears inside it.
#pragma once

#include "engine/base/event.h"
#include "engine/drawing/widget.h"
#include "slot/kit/settings/game_settings.h"

#include <deque>
#include <map>
#include <optional>

class Reel : public Widget {
public:
  using Strip = std::vector<int>;
  struct Bounce {
    double height = 0, seconds = 0;  // in pixels
  };

  // A way of `passing`: it reads the strip forwards, and draws a symbol below `kinds` in place of any other.
  static std::function<int(const Strip&, int&)> forwardsBelow(int kinds);
  // Another: any symbol of the strip.
  static int atRandom(const Strip& strip, int& cursor);

  // Gives the symbol that comes in next and moves the cursor on. Unless replaced, it reads the strip backwards.
  std::function<int(const Strip& strip, int& cursor)> passing = backwards;
  // Names a picture for the symbol that comes in, or none for its own. Once the reel is stopping, it is told the row in
  // which that one will stand, be it outside of the window.
  Hook<std::string(int symbol, std::optional<int> row)> dress;
  Hook<void()> landed;  // the result has reached its place; the bounce follows
  Hook<void()> moved;   // in each frame until it is at rest
  std::vector<int> tall;  // set before `show`
  Bounce pull;            // it rises so far before each roll

  // Where its pictures come from, from now on; at first from `symbolPicture`.
  void setPictures(std::function<std::string(int symbol)> nameOf);

  // Stands still with a symbol for each row, from the top. Their count is the number of its rows from then on.
  void show(const std::vector<int>& rows, int above);
  // The strip must not be empty; `start` counts round it.
  void roll(Strip strip, int start, double speed);
  // These come in next, from the last to the first, in place of the strip's own.
  void lay(std::vector<int> symbols) { toLay_ = std::move(symbols); }
  double speed() const { return speed_; }
  void setSpeed(double symbolsPerSecond) { speed_ = symbolsPerSecond; }
  void easeSpeed(double symbolsPerSecond, double seconds);
  // Lays them and lands. The first is that of the top row; with tall symbols, the one above it. Those beyond the rows
  // pass through the window first.
  void stop(std::vector<int> result, Bounce bounce);
  // Speeds up; on its way to a result, it leaves out all but that and its neighbours.
  void hurry(double symbolsPerSecond, Bounce bounce);
  bool isAtRest() const { return phase_ == Phase::AtRest; }

  // Row -1 is the one above the window.
  int symbolAt(int row) const { return symbols_[static_cast<std::size_t>(row + above())]; }
  int rows() const { return static_cast<int>(covered_.size()); }
  std::vector<int> newest(int count) const { return {symbols_.begin(), symbols_.begin() + count}; }
  // How far all symbols stand below their rows, in rows.
  double offset() const { return offset_; }
  void setCovered(int row, bool covered);
  // Its window begins below so many rows.
  void hideTopRows(int count);
  // In place of its symbol's own picture, as from `dress`.
  const std::string& dressAt(int row) const { return dresses_[static_cast<std::size_t>(row + above())]; }
  void setDress(int row, std::string picture);

  void lateStep() override;
  void build(Mesh& mesh) override;

private:
  enum class Phase { AtRest, Rolling, Stopping, Bouncing };
  static int backwards(const Strip& strip, int& cursor);

  bool isRolling() const { return phase_ == Phase::Rolling || phase_ == Phase::Stopping; }
  int above() const { return static_cast<int>(symbols_.size()) - rows() - 1; }
  float rowHeight() const { return node().size().y / rows(); }
  void endEasing();
  double pullUp(double seconds);
  double move(double seconds);
  void wrap();
  void bounce(double seconds);
  void addRow(Mesh& mesh, int row);
  const Picture& pictureAt(int row);
  void addSymbol(Mesh& mesh, const Picture& picture, float y, float alpha);

  Phase phase_ = Phase::AtRest;
  std::deque<int> symbols_{0, 0, 0};  // those above the window, its rows, one below
  std::deque<std::string> dresses_{3};
  std::vector<bool> covered_{false};
  double offset_ = 0, speed_ = 0;
  double since_ = 0;  // seconds of the roll, or of the bounce
  double pulled_ = 0;  // seconds of the pull so far
  Strip strip_;
  int cursor_ = 0, hiddenRows_ = 0;
  std::vector<int> toLay_;  // what is still to come of them, the lowest symbol last
  Bounce bounce_;
  std::function<std::string(int)> nameOf_ = symbolPicture;
  std::map<std::pair<int, std::string>, PicturePtr> pictures_;
};
