// Turns passing time into steps of a fixed length. After a long frame it either makes up for all that was missed, or
// takes one step and drops the rest.
#pragma once

class Ticker {
public:
  enum class Remainder { Keep, Drop };

  explicit Ticker(double interval, Remainder remainder = Remainder::Keep) : interval_(interval), remainder_(remainder) {}

  void setInterval(double interval) { interval_ = interval; }
  void reset() { passed_ = 0; }

  // Adds the elapsed time and tells how many steps are due.
  int advance(double seconds) {
    passed_ += seconds;
    if (interval_ <= 0 || passed_ < interval_) return 0;
    const int steps = remainder_ == Remainder::Keep ? static_cast<int>(passed_ / interval_) : 1;
    passed_ = remainder_ == Remainder::Keep ? passed_ - steps * interval_ : 0;
    return steps;
  }

private:
  double interval_;
  double passed_ = 0;
  Remainder remainder_;
};
