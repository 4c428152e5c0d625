/*
 * Moves one strip of symbols and draws it. Each frame passes its time through the pull, the roll
 * and the bounce in turn, and each hands on the seconds it did not use, so the motion does not
 * depend on where frames happen to fall. Symbols enter at the front of a deque and leave at its
 * back, with their dresses in step. A stop only queues the result; the landing comes one row after
 * the last queued symbol has entered.
 */
#include "slot/kit/reels/reel.h"

#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "engine/motion/tweens.h"
#include "engine/time/clock.h"
#include "engine/time/random.h"

#include <algorithm>
#include <numbers>

namespace {

constexpr int streakCopies = 8;
constexpr double streakSeconds = 0.018;  // a streak is as long as the way made in this time,
constexpr double longestStreak = 0.55;   // but at most this many rows,
constexpr double streakGrowth = 0.08;    // and takes these seconds to grow

// Down to 1, back a little beyond 0, and to rest.
double bounceShape(double share) {
  // The curve's greatest height before scaling, reached about a fifth of the way through; dividing
  // by it makes the first swing 1.
  constexpr double peak = 0.68;
  return std::sin(2 * std::numbers::pi * share) * std::pow(1 - share, 1.5) / peak;
}

float speedOf(const Node& reel) { return static_cast<float>(reel.get<Reel>()->speed()); }
void setSpeedOf(Node& reel, float speed) { reel.get<Reel>()->setSpeed(speed); }
using TweenSpeed = NodeTween<float, speedOf, setSpeedOf>;

}  // namespace

// Reads first and then steps: at cursor 0 of a strip of five, it gives symbol 0 and moves on to 4.
int Reel::backwards(const Strip& strip, int& cursor) {
  const int symbol = strip[static_cast<std::size_t>(cursor)];
  cursor = (cursor == 0 ? static_cast<int>(strip.size()) : cursor) - 1;
  return symbol;
}

// Steps first and then reads, so the symbol at the starting cursor comes last in the round.
std::function<int(const Reel::Strip&, int&)> Reel::forwardsBelow(int kinds) {
  return [kinds](const Strip& strip, int& cursor) {
    cursor = (cursor + 1) % static_cast<int>(strip.size());
    const int symbol = strip[static_cast<std::size_t>(cursor)];
    return symbol >= 0 && symbol < kinds ? symbol : engine().random().whole(0, kinds);
  };
}

int Reel::atRandom(const Strip& strip, int& cursor) {
  cursor = engine().random().whole(0, static_cast<int>(strip.size()));
  return strip[static_cast<std::size_t>(cursor)];
}

void Reel::setPictures(std::function<std::string(int)> nameOf) {
  nameOf_ = std::move(nameOf);
  pictures_.clear();
  changed();
}

void Reel::show(const std::vector<int>& rows, int above) {
  symbols_.assign(rows.begin(), rows.end());
  // The rows above the window are counted from the lengths of the lists: three rows without tall
  // symbols make five entries, which leaves one above and one below.
  symbols_.insert(symbols_.begin(), tall.empty() ? 1 : 2, above);
  symbols_.push_back(above);
  dresses_.assign(symbols_.size(), "");
  covered_.assign(rows.size(), false);
  phase_ = Phase::AtRest;
  offset_ = 0;
  changed();
}

void Reel::roll(Strip strip, int start, double speed) {
  strip_ = std::move(strip);
  const int length = static_cast<int>(strip_.size());
  // Brings a start of any sign or size into the strip: -2 in a strip of ten becomes 8.
  cursor_ = (start % length + length) % length;
  // An easing left over from before would go on changing the new speed.
  endEasing();
  speed_ = speed;
  since_ = pulled_ = 0;
  // Symbols laid before the roll are lost here, so they have to be laid after it has begun.
  toLay_.clear();
  phase_ = Phase::Rolling;
}

void Reel::easeSpeed(double symbolsPerSecond, double seconds) {
  TweenSpeed::begin(node(), static_cast<float>(symbolsPerSecond), seconds);
}

void Reel::endEasing() {
  if (auto* tween = node().get<TweenSpeed>()) tween->stop();
}

void Reel::stop(std::vector<int> result, Bounce bounce) {
  // A reel that is at rest, bouncing or already stopping ignores the call and keeps its result.
  if (phase_ != Phase::Rolling) return;
  toLay_ = std::move(result);
  bounce_ = bounce;
  phase_ = Phase::Stopping;
}

void Reel::hurry(double symbolsPerSecond, Bounce bounce) {
  endEasing();
  speed_ = symbolsPerSecond;
  if (phase_ != Phase::Stopping) return;
  // Symbols are taken from the back, so this drops those that would come in first. With three
  // rows, one above and ten to lay, the first four stay.
  toLay_.resize(std::min<std::size_t>(toLay_.size(), rows() + above()));
  bounce_ = bounce;
}

void Reel::setCovered(int row, bool covered) {
  covered_[static_cast<std::size_t>(row)] = covered;
  changed();
}

void Reel::setDress(int row, std::string picture) {
  dresses_[static_cast<std::size_t>(row + above())] = std::move(picture);
  changed();
}

void Reel::hideTopRows(int count) {
  hiddenRows_ = count;
  changed();
}

// ---- moving

void Reel::lateStep() {
  if (isAtRest()) return;
  double seconds = engine().clock().frameTime();
  if (isRolling()) seconds = move(pullUp(seconds));
  if (phase_ == Phase::Bouncing) bounce(seconds);
  changed();
  moved();
}

// Gives the seconds that are left over after the pull.
double Reel::pullUp(double seconds) {
  // Also covers a reel without a pull, for which the division below would be by zero.
  if (pulled_ >= pull.seconds) return seconds;
  const double leftOver = std::max(pulled_ + seconds - pull.seconds, 0.0);
  pulled_ = std::min(pulled_ + seconds, pull.seconds);
  // Below zero, the symbols stand above their rows. The time of the roll stays at 0 meanwhile, so
  // they are drawn without streaks.
  offset_ = -std::sin(pulled_ / pull.seconds * std::numbers::pi / 2) * pull.height / rowHeight();
  return leftOver;
}

// Gives the seconds that are left over after a landing.
double Reel::move(double seconds) {
  since_ += seconds;
  offset_ += speed_ * seconds;
  // At 20 rows a second, a frame of 0.1 seconds brings in two symbols. The loop ends early when
  // one of the steps lands.
  while (offset_ >= 1 && isRolling()) {
    offset_ -= 1;
    wrap();
  }
  if (isRolling()) return 0;
  // Way beyond the landing turns back into time for the bounce: 0.4 rows at 20 a second are 0.02
  // seconds.
  const double leftOver = offset_ / speed_;
  since_ = offset_ = 0;
  // Called once the result stands in its rows with no offset, so a listener can read it.
  landed();
  return leftOver;
}

void Reel::wrap() {
  int symbol = passing(strip_, cursor_);
  // Counted before the symbol is taken: with three left and one row above, it will stand in row 2.
  // With none left it gets row -1, just above the window.
  const auto row = phase_ == Phase::Stopping ? std::optional(static_cast<int>(toLay_.size()) - above()) : std::nullopt;
  if (!toLay_.empty()) {
    symbol = toLay_.back();  // stands in for the strip's own
    toLay_.pop_back();
  } else if (phase_ == Phase::Stopping) {
    phase_ = Phase::Bouncing;
  }
  symbols_.push_front(symbol);
  symbols_.pop_back();
  dresses_.push_front(dress(symbol, row));
  dresses_.pop_back();
}

void Reel::bounce(double seconds) {
  since_ += seconds;
  // Decided before the offset, so a bounce of no length ends here without a division by zero.
  if (since_ >= bounce_.seconds) phase_ = Phase::AtRest;
  offset_ = isAtRest() ? 0 : bounceShape(since_ / bounce_.seconds) * bounce_.height / rowHeight();
}

// ---- drawing

void Reel::build(Mesh& mesh) {
  // Tall symbols go in a second pass, so that they lie over their neighbours. The rows just
  // outside the window are drawn too, as parts of them may reach into it.
  for (const bool tallOnes : {false, true}) {
    for (int row = -above(); row <= rows(); ++row) {
      const bool covered = row >= 0 && row < rows() && covered_[static_cast<std::size_t>(row)];
      if (!covered && (std::ranges::count(tall, symbolAt(row)) > 0) == tallOnes) addRow(mesh, row);
    }
  }
}

void Reel::addRow(Mesh& mesh, int row) {
  const auto y = static_cast<float>(node().bounds().top() - (row + 0.5 + offset_) * rowHeight());
  const Picture& picture = pictureAt(row);
  if (!isRolling() || since_ == 0) return addSymbol(mesh, picture, y, 1);
  const double grown = std::min(since_ / streakGrowth, 1.0);
  // At 20 rows a second a full streak is 0.36 rows long; at 40 it would be 0.72 and is held to
  // 0.55.
  const auto streak = static_cast<float>(std::min(speed_ * streakSeconds, longestStreak) * grown * rowHeight());
  // The copies trail upwards, against the movement. The farthest is drawn first, so the one at the
  // symbol's own place lies on top.
  for (int copy = streakCopies - 1; copy >= 0; --copy) {
    const float behind = static_cast<float>(copy) / (streakCopies - 1);
    addSymbol(mesh, picture, y + streak * behind, mix(0.55f, 0.1f, std::sqrt(behind)));
  }
}

const Picture& Reel::pictureAt(int row) {
  const std::string& dressed = dressAt(row);
  // Kept by symbol and dress, so each pair is looked up once until the naming changes.
  PicturePtr& picture = pictures_[{symbolAt(row), dressed}];
  if (picture) return *picture;
  picture = engine().pictures().find(dressed.empty() ? nameOf_(symbolAt(row)) : dressed, node().bundle());
  return *picture;
}

// A symbol has the size of its picture, and is cut at the edges of the window.
void Reel::addSymbol(Mesh& mesh, const Picture& picture, float y, float alpha) {
  Rect window = node().bounds();
  // The rectangle is measured from its bottom edge, so taking height away lowers its top.
  window.height -= hiddenRows_ * rowHeight();
  const Rect whole = Rect::around({window.centre().x, y}, picture.size);
  const float bottom = std::max(whole.y, window.y), top = std::min(whole.top(), window.top());
  if (top <= bottom) return;
  // In shares of the picture, from its bottom: if 50 of 200 pixels lie below the window, the part
  // starts at 0.25 and is 0.75 high.
  const Rect part{0, (bottom - whole.y) / whole.height, 1, (top - bottom) / whole.height};
  mesh.add(picture, {whole.x, bottom, whole.width, top - bottom}, colour() * Colour{1, 1, 1, alpha}, part);
}
