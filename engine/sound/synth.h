// Turns a sound recipe into samples. The format is described in engine/formats/sounds.md.
#pragma once

#include "engine/layouts/data.h"

#include <cstdint>

// One channel of samples from -1 to 1.
struct Wave {
  static constexpr int rate = 32000;
  std::vector<float> samples;
  double seconds() const { return static_cast<double>(samples.size()) / rate; }
};

// Draws <sound>. Mistakes are reported and their part stays silent.
Wave renderSound(const DataElement& recipe);

// The frequency of a note such as "A4", "C#5" or "Bb3"; nothing for any other text.
std::optional<double> noteFrequency(std::string_view note);

// As an ordinary WAV file of 16 bits.
std::string toWavFile(const Wave& wave);
