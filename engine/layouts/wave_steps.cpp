#include "engine/layouts/wave_steps.h"

#include <cstdint>

namespace {

// The three values before the next one, the last of them first.
struct Curve {
  std::uint16_t last = 0, second = 0, third = 0;

  std::uint16_t next() const { return static_cast<std::uint16_t>(3 * (last - second) + third); }
  void take(std::uint16_t value) {
    third = second;
    second = last;
    last = value;
  }
};

}  // namespace

// First come the higher bytes of all steps, most of them zero, then the lower ones. The lowest bit is the sign.
std::string toSteps(std::string_view wave) {
  const std::size_t count = wave.size() / 2;
  std::string steps(wave);  // keeps an odd last byte
  Curve curve;
  for (std::size_t i = 0; i < count; ++i) {
    const auto low = static_cast<std::uint8_t>(wave[2 * i]), high = static_cast<std::uint8_t>(wave[2 * i + 1]);
    const auto value = static_cast<std::uint16_t>(high << 8 | low);
    const auto step = static_cast<std::int16_t>(value - curve.next());
    const int folded = step < 0 ? -2 * step - 1 : 2 * step;
    steps[i] = static_cast<char>(folded >> 8);
    steps[count + i] = static_cast<char>(folded);
    curve.take(value);
  }
  return steps;
}

std::string fromSteps(std::string_view steps) {
  const std::size_t count = steps.size() / 2;
  std::string wave(steps);
  Curve curve;
  for (std::size_t i = 0; i < count; ++i) {
    const int folded = static_cast<std::uint8_t>(steps[i]) << 8 | static_cast<std::uint8_t>(steps[count + i]);
    const int step = folded % 2 == 1 ? -(folded + 1) / 2 : folded / 2;
    const auto value = static_cast<std::uint16_t>(curve.next() + step);
    wave[2 * i] = static_cast<char>(value);
    wave[2 * i + 1] = static_cast<char>(value >> 8);
    curve.take(value);
  }
  return wave;
}
