// One tone of a recipe: what it is played on, its course from one pitch to another, and how it comes and goes.
#pragma once

#include <numbers>
#include <string_view>
#include <vector>

constexpr double circle = 2 * std::numbers::pi;  // radians in a wave

struct Instrument;

// Null when there is none of that name.
const Instrument* instrumentNamed(std::string_view name);

struct Tone {
  const Instrument* instrument = nullptr;
  double from = 440, to = 440;         // Hz
  double at = 0, length = 0.2;         // seconds
  double volume = 0.5;
  double attack = 0.004, release = 0.05;  // seconds

  // Its samples from the beginning of the tone on, `rate` a second.
  std::vector<float> render(int rate) const;
};
