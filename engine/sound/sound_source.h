// Plays sounds for a node: one clip at a time, and one-shots over it.
//
// `play` starts the clip from its beginning, or goes on where `pause` left it. A clip that is set while another plays is
// heard from the next `play` on. One-shots overlap and leave the clip alone; `stop` ends them too. A source that is
// disabled or hidden is silent and may be called without harm. "Is playing" follows the clock, not the sound card.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/sound/sounds.h"

template <> struct FieldCodec<SoundPtr> {
  static bool read(const DataValue& data, SoundPtr& into, const FieldScope& scope);
};

class SoundSource : public Component {
public:
  static void describe(ClassTable<SoundSource>& table);

  SoundPtr clip() const { return clip_; }
  void setClip(SoundPtr clip) { clip_ = std::move(clip); }
  bool loops() const { return loops_; }
  void setLoops(bool loops) { loops_ = loops; }
  double volume() const { return volume_; }
  void setVolume(double volume);

  void play();
  void playOnce(SoundPtr sound, double delay = 0, double volume = 1);
  void playNamed(std::string name);  // once; the name counts in the node's bundle
  void pause();
  void stop();
  bool isPlaying() const;

  void shown() override;
  void hidden() override { stop(); }
  void destroyed() override { stop(); }

private:
  struct OneShot {
    Voice voice;
    double ends, volume;
  };
  double now() const;

  SoundPtr clip_, playing_;
  bool loops_ = false, playOnShow_ = false;
  double volume_ = 1;
  double started_ = 0;               // when the playing clip was at its beginning
  std::optional<double> pausedAt_;   // seconds since its beginning
  Voice voice_ = 0;
  std::vector<OneShot> oneShots_;
  std::vector<Call> delayedShots_;
};

void registerSound();
