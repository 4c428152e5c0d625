/*
 * Renders a recipe into samples and packs samples into a WAV file. Tones and melodies are first
 * summed into one wave; the effects then work on that sum in a fixed order: soften, echo, hall.
 * Last, a loop's ringing is folded into its beginning, while other sounds are faded out. Single
 * tones and melodies read note names by the same function.
 */
#include "engine/sound/synth.h"

#include "engine/sound/tone.h"

#include <array>
#include <cmath>
#include <map>
#include <sstream>

namespace {

constexpr double longest = 120;  // seconds; a recipe that asks for more is a mistake

// Adds to what is there, so parts may overlap; what reaches past the end is dropped. `at` must not
// be negative, which readTone sees to.
void put(Wave& into, double at, const std::vector<float>& samples) {
  const auto first = static_cast<std::size_t>(at * Wave::rate);
  for (std::size_t i = 0; i < samples.size() && first + i < into.samples.size(); ++i) {
    into.samples[first + i] += samples[i];
  }
}

double pitch(const DataElement& element, const char* attribute, double otherwise) {
  const std::string* text = element.attribute(attribute);
  if (!text) return otherwise;
  // A note name is tried first, so "A4" gives 440. Other text is read as a number and held between
  // 1 and 20000.
  if (const auto note = noteFrequency(*text)) return *note;
  return std::clamp(element.number(attribute, otherwise), 1.0, 20000.0);
}

void add(Wave& into, const Tone& tone) { put(into, tone.at, tone.render(Wave::rate)); }

Tone readTone(const DataElement& element) {
  Tone tone;
  const std::string wave = element.text("wave", "sine");
  tone.instrument = instrumentNamed(wave);
  if (!tone.instrument) {
    element.report("no wave is named \"" + wave + "\"");
    tone.instrument = instrumentNamed("sine");
  }
  tone.from = pitch(element, "pitch", 440);
  // Without "to" the tone ends on the pitch it began with.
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
  // Volume, wave, attack and release hold for the whole melody, and "at" is its start. Pitch and
  // length are set anew for the notes.
  Tone tone = readTone(element);
  const double beat = std::clamp(element.number("beat", 0.25), 0.01, 10.0);
  const auto words = splitWords(element.text("notes"));
  std::map<std::pair<double, std::size_t>, std::vector<float>> played;  // by pitch and beats: a piece repeats itself
  for (std::size_t i = 0; i < words.size(); ++i) {
    // "C4 _ _" with a beat of 0.25 counts 3 beats and lasts 0.25 * 3 * 0.95 = 0.7125 s. The
    // missing twentieth parts a note from the next.
    std::size_t beats = 1;
    while (i + beats < words.size() && words[i + beats] == "_") ++beats;
    tone.length = beat * static_cast<double>(beats) * 0.95;
    std::istringstream chord(words[i]);
    for (std::string note; std::getline(chord, note, '+');) {
      if (note == "-" || note == "_") continue;
      const auto frequency = noteFrequency(note);
      if (!frequency) element.report("\"" + note + "\" is no note");
      if (!frequency) continue;
      tone.from = tone.to = *frequency;
      // Beats belong to the key because the length shapes the samples; all else in the tone stays
      // the same within a melody.
      std::vector<float>& samples = played[{*frequency, beats}];
      if (samples.empty()) samples = tone.render(Wave::rate);
      put(into, tone.at, samples);
    }
    // Each word takes one beat, rests and "_" too. A held note therefore needs no longer step
    // here.
    tone.at += beat;
  }
}

// Takes off the highs above a frequency.
void soften(Wave& wave, double cutoff) {
  // Each sample moves the level by this share of the way to the input. A low cutoff gives a small
  // share, so quick swings hardly get through.
  const double share = 1 - std::exp(-circle * cutoff / Wave::rate);
  double level = 0;
  for (float& sample : wave.samples) sample = static_cast<float>(level += share * (sample - level));
}

void echo(Wave& wave, double delay, double strength) {
  const auto back = static_cast<std::size_t>(delay * Wave::rate);
  // A delay of less than one sample gives 0 and is skipped, or each sample would be added to
  // itself.
  for (std::size_t i = back; back > 0 && i < wave.samples.size(); ++i) {
    // It reads samples that already hold echoes, so a strength of 0.5 comes back as 0.5, 0.25,
    // 0.125. The limit of 0.9 makes them die away.
    wave.samples[i] += static_cast<float>(std::clamp(strength, 0.0, 0.9)) * wave.samples[i - back];
  }
}

// What went in comes out again so many samples later.
struct Delay {
  std::vector<float> samples;
  std::size_t at = 0;
  float damped = 0;
  explicit Delay(std::size_t length) : samples(length) {}
  // Holds the oldest value until it is overwritten: read it, write the new one, then call next.
  float& now() { return samples[at]; }
  void next() { at = at + 1 == samples.size() ? 0 : at + 1; }
};

// The answer of a room: many short echoes that lose their highs as they die away.
void addHall(Wave& wave, double strength) {
  // The lengths are different primes, so the echoes seldom fall together and don't ring as one
  // tone.
  std::array echoes{Delay(1051), Delay(1123), Delay(1201), Delay(1277), Delay(1361), Delay(1433)};
  std::array thicker{Delay(401), Delay(317), Delay(241)};
  for (float& sample : wave.samples) {
    float answer = 0;
    for (Delay& one : echoes) {
      answer += one.now() / 6;
      one.damped += 0.6f * (one.now() - one.damped);
      // The factor below 1 lets the room fall silent, and feeding back the damped value takes more
      // of the highs on each round.
      one.now() = sample + 0.86f * one.damped;
      one.next();
    }
    // Each of these passes all pitches equally loud but spreads them in time, so single echoes
    // blur into a hall.
    for (Delay& one : thicker) {
      const float echo = one.now();
      one.now() = answer + 0.5f * echo;
      answer = echo - 0.5f * one.now();
      one.next();
    }
    sample += static_cast<float>(strength) * answer;
  }
}

// A room that still rings at the end would end in a click.
void fadeEnd(Wave& wave) {
  // A hundredth of a second, or the whole wave if that is shorter. The very last sample becomes 0.
  const std::size_t length = std::min<std::size_t>(wave.samples.size(), Wave::rate / 100);
  for (std::size_t left = 0; left < length; ++left) {
    wave.samples[wave.samples.size() - 1 - left] *= static_cast<float>(left) / static_cast<float>(length);
  }
}

}  // namespace

std::optional<double> noteFrequency(std::string_view note) {
  static constexpr std::array steps{9, 11, 0, 2, 4, 5, 7};  // of A to G above C
  if (note.size() < 2 || note[0] < 'A' || note[0] > 'G') return std::nullopt;
  int step = steps[static_cast<std::size_t>(note[0] - 'A')];
  note.remove_prefix(1);
  // Flats use a small "b", so "Bb3" is read rightly. A sign may leave nothing behind it, hence the
  // check of the size before the octave is read.
  if (note[0] == '#') ++step, note.remove_prefix(1);
  else if (note[0] == 'b') --step, note.remove_prefix(1);
  if (note.size() != 1 || note[0] < '0' || note[0] > '8') return std::nullopt;
  // Counted from A4: C4 has step 0, so 440 * 2^(-9/12) is about 261.6. "Cb4" has step -1 and falls
  // to the pitch of B3.
  return 440 * std::pow(2, (step - 9) / 12.0 + (note[0] - '4'));
}

Wave renderSound(const DataElement& recipe) {
  const double length = std::clamp(recipe.number("length", 1), 0.01, longest);
  const bool loops = recipe.flag("loop");
  Wave wave;
  // A loop gets room for its last notes to ring, which then ring into its beginning.
  const auto samples = static_cast<std::size_t>(length * Wave::rate);
  // A loop of 4 s gets 4 s more, one of 30 s gets 10. It is never more than the loop itself, so
  // the fold below stays within it.
  const std::size_t ringing = loops ? std::min(samples, std::size_t(10 * Wave::rate)) : 0;
  wave.samples.resize(samples + ringing);
  for (const DataElement& part : recipe.children) {
    if (part.name == "tone") add(wave, readTone(part));
    else if (part.name == "melody") addMelody(wave, part);
    else part.report("\"" + part.name + "\" is no part of a sound");
  }
  // The effects run while the extra room is still there, so a loop's echoes and hall are folded
  // back too.
  if (recipe.attribute("soften")) soften(wave, std::clamp(recipe.number("soften", 20000), 20.0, 16000.0));
  if (recipe.attribute("echo")) echo(wave, std::clamp(recipe.number("echo"), 0.0, 2.0), recipe.number("echoes", 0.35));
  if (recipe.attribute("hall")) addHall(wave, std::clamp(recipe.number("hall"), 0.0, 1.0));
  for (std::size_t i = 0; i < ringing; ++i) wave.samples[i] += wave.samples[samples + i];
  wave.samples.resize(samples);
  // A loop fades nowhere, or it would dip at each turn.
  if (!loops) fadeEnd(wave);
  return wave;
}

std::string toWavFile(const Wave& wave) {
  std::string file;
  // Copies the bytes as they lie in memory, so each value must have exactly the width that its
  // field has in the file.
  const auto put = [&](auto value) { file.append(reinterpret_cast<const char*>(&value), sizeof value); };
  const auto bytes = static_cast<std::uint32_t>(wave.samples.size() * 2);
  file.reserve(bytes + 44);
  file += "RIFF";
  // The size counts what follows the first 8 bytes: 44 of header and the samples, less 8.
  put(bytes + 36);
  file += "WAVEfmt ";
  put(std::uint32_t(16)), put(std::uint16_t(1)), put(std::uint16_t(1));  // plain samples, one channel
  put(std::uint32_t(Wave::rate)), put(std::uint32_t(Wave::rate * 2)), put(std::uint16_t(2)), put(std::uint16_t(16));
  file += "data";
  put(bytes);
  // The bent value stays within 1, so the product fits 16 bits: a sum of 2 becomes about 0.964 and
  // is written as 31588.
  for (const float sample : wave.samples) {
    // Loud sums are bent, not cut: a cut crackles.
    put(static_cast<std::int16_t>(std::lround(std::tanh(sample) * 32767)));
  }
  return file;
}
