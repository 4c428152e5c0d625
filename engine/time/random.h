// The one source of chance for what the client decides itself (shuffled idle animations, particles). Tests seed it.
#pragma once

#include <random>

class Random {
public:
  void seed(unsigned value) { source_.seed(value); }
  // A whole number from `from` up to, but not including, `to`; `from` when the range is empty.
  int whole(int from, int to) {
    return from >= to ? from : from + static_cast<int>(source_() % (static_cast<unsigned>(to) - static_cast<unsigned>(from)));
  }
  // A number from `from` to `to`.
  double real(double from = 0, double to = 1) {
    return from + (to - from) * static_cast<double>(source_()) / static_cast<double>(std::mt19937::max());
  }

private:
  std::mt19937 source_{std::random_device{}()};
};
