#include "engine/sound/synth.h"

#include <array>
#include <cmath>
#include <cstring>
#include <numbers>
#include <sstream>

namespace {

constexpr double circle = 2 * std::numbers::pi;
constexpr double longest = 120;  // seconds; a recipe that asks for more is a mistake

// One tone: its colour, its course from one pitch to another, and how it comes and goes.
struct Tone {
  std::string wave;
  double from, to;          // Hz
  double at, length;        // seconds
  double volume;
  double attack, release;   // seconds
};

// The value of a wave form at a phase counted in whole turns.
double shape(const std::string& wave, double phase, double age, std::uint32_t& chance) {
  const double turn = phase - std::floor(phase);
  if (wave == "triangle") return 4 * std::abs(turn - 0.5) - 1;
  if (wave == "square") return turn < 0.5 ? 0.6 : -0.6;
  if (wave == "saw") return 2 * turn - 1;
  if (wave == "noise") {
    chance = chance * 1664525u + 1013904223u;
    return static_cast<double>(chance >> 8) / (1 << 23) - 1;
  }
  // Overtones that die away faster than the ground tone make the ring of struck metal and of a plucked string.
  if (wave == "bell") {
    return 0.7 * std::sin(circle * phase) + 0.35 * std::exp(-6 * age) * std::sin(circle * phase * 2.76) +
           0.2 * std::exp(-12 * age) * std::sin(circle * phase * 5.4);
  }
  if (wave == "pluck") {
    double sum = 0;
    for (int overtone = 1; overtone <= 6; ++overtone) {
      sum += std::exp(-2.0 * overtone * age) * std::sin(circle * phase * overtone) / overtone;
    }
    return 0.7 * sum;
  }
  return std::sin(circle * phase);
}

bool isWave(const std::string& name) {
  static constexpr std::array known{"sine", "triangle", "square", "saw", "noise", "bell", "pluck"};
  return std::find(known.begin(), known.end(), name) != known.end();
}

void add(Wave& into, const Tone& tone) {
  const bool fades = tone.wave == "bell" || tone.wave == "pluck";
  double phase = 0;
  std::uint32_t chance = 1;
  const auto first = static_cast<std::size_t>(tone.at * Wave::rate);
  const auto count = static_cast<std::size_t>((tone.length + tone.release) * Wave::rate);
  for (std::size_t i = 0; i < count && first + i < into.samples.size(); ++i) {
    const double age = static_cast<double>(i) / Wave::rate;
    const double share = std::min(age / tone.length, 1.0);
    double loud = tone.volume * std::min(1.0, age / tone.attack);
    if (age > tone.length) loud *= 1 - (age - tone.length) / tone.release;
    if (fades) loud *= std::exp(-3 * age / (tone.length + tone.release));
    into.samples[first + i] += static_cast<float>(loud * shape(tone.wave, phase, age, chance));
    phase += tone.from * std::pow(tone.to / tone.from, share) / Wave::rate;
  }
}

double pitch(const DataElement& element, const char* attribute, double otherwise) {
  const std::string* text = element.attribute(attribute);
  if (!text) return otherwise;
  if (const auto note = noteFrequency(*text)) return *note;
  return std::clamp(element.number(attribute, otherwise), 1.0, 20000.0);
}

Tone readTone(const DataElement& element) {
  Tone tone;
  tone.wave = element.text("wave", "sine");
  if (!isWave(tone.wave)) element.report("no wave is named \"" + tone.wave + "\"");
  tone.from = pitch(element, "pitch", 440);
  tone.to = pitch(element, "to", tone.from);
  tone.at = std::max(element.number("at"), 0.0);
  tone.length = std::clamp(element.number("length", 0.2), 0.001, longest);
  tone.volume = element.number("volume", 0.5);
  tone.attack = std::max(element.number("attack", 0.004), 0.0005);
  tone.release = std::max(element.number("release", 0.05), 0.001);
  return tone;
}

// <melody notes="C4 E4+G4 - A4" beat="0.25">: notes and chords in turn, "-" is a rest, "_" holds the one before.
void addMelody(Wave& into, const DataElement& element) {
  Tone tone = readTone(element);
  const double beat = std::clamp(element.number("beat", 0.25), 0.01, 10.0);
  const auto words = splitWords(element.text("notes"));
  for (std::size_t i = 0; i < words.size(); ++i) {
    std::size_t beats = 1;
    while (i + beats < words.size() && words[i + beats] == "_") ++beats;
    tone.length = beat * static_cast<double>(beats) * 0.95;
    std::istringstream chord(words[i]);
    for (std::string note; std::getline(chord, note, '+');) {
      if (note == "-" || note == "_") continue;
      const auto frequency = noteFrequency(note);
      if (!frequency) element.report("\"" + note + "\" is no note");
      tone.from = tone.to = frequency.value_or(440);
      if (frequency) add(into, tone);
    }
    tone.at += beat;
  }
}

// Takes off the highs above a frequency.
void soften(Wave& wave, double cutoff) {
  const double share = 1 - std::exp(-circle * cutoff / Wave::rate);
  double level = 0;
  for (float& sample : wave.samples) sample = static_cast<float>(level += share * (sample - level));
}

void echo(Wave& wave, double delay, double strength) {
  const auto back = static_cast<std::size_t>(delay * Wave::rate);
  for (std::size_t i = back; back > 0 && i < wave.samples.size(); ++i) {
    wave.samples[i] += static_cast<float>(std::clamp(strength, 0.0, 0.9)) * wave.samples[i - back];
  }
}

}  // namespace

std::optional<double> noteFrequency(std::string_view note) {
  static constexpr std::array steps{9, 11, 0, 2, 4, 5, 7};  // of A to G above C
  if (note.size() < 2 || note[0] < 'A' || note[0] > 'G') return std::nullopt;
  int step = steps[static_cast<std::size_t>(note[0] - 'A')];
  note.remove_prefix(1);
  if (note[0] == '#') ++step, note.remove_prefix(1);
  else if (note[0] == 'b') --step, note.remove_prefix(1);
  if (note.size() != 1 || note[0] < '0' || note[0] > '8') return std::nullopt;
  return 440 * std::pow(2, (step - 9) / 12.0 + (note[0] - '4'));
}

Wave renderSound(const DataElement& recipe) {
  const double length = std::clamp(recipe.number("length", 1), 0.01, longest);
  const bool loops = recipe.flag("loop");
  Wave wave;
  // A loop gets room for its last notes to ring, which then ring into its beginning.
  const auto samples = static_cast<std::size_t>(length * Wave::rate);
  wave.samples.resize(loops ? samples * 2 : samples);
  for (const DataElement& part : recipe.children) {
    if (part.name == "tone") add(wave, readTone(part));
    else if (part.name == "melody") addMelody(wave, part);
    else part.report("\"" + part.name + "\" is no part of a sound");
  }
  if (recipe.attribute("soften")) soften(wave, std::clamp(recipe.number("soften", 20000), 20.0, 16000.0));
  if (recipe.attribute("echo")) echo(wave, std::clamp(recipe.number("echo"), 0.0, 2.0), recipe.number("echoes", 0.35));
  if (loops) {
    for (std::size_t i = 0; i < samples; ++i) wave.samples[i] += wave.samples[samples + i];
    wave.samples.resize(samples);
  }
  return wave;
}

std::string toWavFile(const Wave& wave) {
  std::string file;
  const auto put = [&](auto value) { file.append(reinterpret_cast<const char*>(&value), sizeof value); };
  const auto bytes = static_cast<std::uint32_t>(wave.samples.size() * 2);
  file += "RIFF";
  put(bytes + 36);
  file += "WAVEfmt ";
  put(std::uint32_t(16)), put(std::uint16_t(1)), put(std::uint16_t(1));  // plain samples, one channel
  put(std::uint32_t(Wave::rate)), put(std::uint32_t(Wave::rate * 2)), put(std::uint16_t(2)), put(std::uint16_t(16));
  file += "data";
  put(bytes);
  for (const float sample : wave.samples) {
    // Loud sums are bent, not cut: a cut crackles.
    put(static_cast<std::int16_t>(std::lround(std::tanh(sample) * 32767)));
  }
  return file;
}
