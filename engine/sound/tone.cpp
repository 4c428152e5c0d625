#include "engine/sound/tone.h"

#include <cmath>
#include <cstdint>

// A sum of sines, or a wave form of its own.
struct Instrument {
  // A sine beside the ground tone. Those that fade sooner than it does make the ring of struck metal or of a string;
  // those that lie close together sound like several players.
  struct Overtone {
    double ratio, volume;
    double fade = 0;  // after 1 / fade seconds a third is left
  };

  std::string_view name;
  double fade = 0;  // of the whole, counted in lengths of the tone
  std::vector<Overtone> overtones;
  // At a turn from 0 to 1, of which a sample takes one step.
  double (*wave)(double turn, double step, std::uint32_t& chance) = nullptr;
};

namespace {

double noise(double, double, std::uint32_t& chance) {
  chance = chance * 1664525u + 1013904223u;
  return static_cast<double>(chance >> 8) / (1 << 23) - 1;
}

// Takes the edge off a jump at the beginning of each turn. A bare one has overtones that are too high for the samples:
// they come back as tones beside the scale.
double rounding(double turn, double step) {
  if (turn < step) return -std::pow(1 - turn / step, 2);
  if (turn > 1 - step) return std::pow(1 - (1 - turn) / step, 2);
  return 0;
}

double saw(double turn, double step, std::uint32_t&) { return 2 * turn - 1 - rounding(turn, step); }

double square(double turn, double step, std::uint32_t&) {
  const double half = turn < 0.5 ? turn + 0.5 : turn - 0.5;
  return 0.6 * ((turn < 0.5 ? 1 : -1) + rounding(turn, step) - rounding(half, step));
}

const std::vector<Instrument>& instruments() {
  static const std::vector<Instrument> all{
      {.name = "sine", .overtones = {{1, 1}}},
      {.name = "triangle", .wave = [](double turn, double, std::uint32_t&) { return 4 * std::abs(turn - 0.5) - 1; }},
      {.name = "square", .wave = square},
      {.name = "saw", .wave = saw},
      {.name = "noise", .wave = noise},
      {.name = "bell", .fade = 3, .overtones = {{1, 0.7}, {2.76, 0.35, 6}, {5.4, 0.2, 12}}},
      {.name = "pluck",
       .fade = 3,
       .overtones = {{1, 0.7, 2}, {2, 0.35, 4}, {3, 0.233, 6}, {4, 0.175, 8}, {5, 0.14, 10}, {6, 0.117, 12}}},
      {.name = "keys",
       .overtones = {{1, 0.65, 0.9}, {2, 0.26, 1.6}, {3, 0.15, 2.6}, {4, 0.09, 4}, {5, 0.05, 6}, {7, 0.12, 14}}},
      {.name = "strings",
       .overtones = {{1, 0.4}, {1.0021, 0.2}, {0.9983, 0.2},
                     {2.0031, 0.16}, {1.9977, 0.12}, {3.001, 0.11}, {4, 0.08}, {5.002, 0.05}}},
  };
  return all;
}

// A steady tone. Each sample of a fading sine follows from the two before it, which is far quicker than to work out the
// sine itself: a piece of music has tens of millions.
void addSteady(std::vector<float>& samples, const std::vector<Instrument::Overtone>& overtones, double pitch,
               int rate) {
  struct Sine {
    double now, last, ofNow, ofLast;
  };
  std::vector<Sine> sines;
  for (const auto& [ratio, volume, fade] : overtones) {
    const double turn = circle * pitch * ratio / rate, left = std::exp(-fade / rate);
    sines.push_back({0, -volume * std::sin(turn) / left, 2 * left * std::cos(turn), -left * left});
  }
  for (float& sample : samples) {
    double sum = 0;
    for (Sine& one : sines) {
      sum += one.now;
      const double next = one.ofNow * one.now + one.ofLast * one.last;
      one.last = one.now;
      one.now = next;
    }
    sample = static_cast<float>(sum);
  }
}

}  // namespace

const Instrument* instrumentNamed(std::string_view name) {
  for (const Instrument& one : instruments()) {
    if (one.name == name) return &one;
  }
  return nullptr;
}

std::vector<float> Tone::render(int rate) const {
  std::vector<float> samples(static_cast<std::size_t>((length + release) * rate));
  if (from == to && !instrument->wave) {
    addSteady(samples, instrument->overtones, from, rate);
  } else {
    const double glide = std::pow(to / from, 1 / (length * rate));
    double step = from / rate, phase = 0, age = 0;
    std::uint32_t chance = 1;
    for (float& sample : samples) {
      double sum = instrument->wave ? instrument->wave(phase - std::floor(phase), step, chance) : 0;
      for (const auto& [ratio, loud, fades] : instrument->overtones) {
        sum += loud * std::exp(-fades * age) * std::sin(circle * phase * ratio);
      }
      sample = static_cast<float>(sum);
      phase += step;
      age += 1.0 / rate;
      if (age < length) step *= glide;
    }
  }

  const double left = std::exp(-instrument->fade / static_cast<double>(samples.size()));
  double loud = volume, comes = 0, goes = 1 + length / release;
  for (float& sample : samples) {
    sample *= static_cast<float>(loud * std::min(comes, 1.0) * std::min(goes, 1.0));
    loud *= left;
    comes += 1 / (attack * rate);
    goes -= 1 / (release * rate);
  }
  return samples;
}
