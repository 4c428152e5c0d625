// Sends out small pictures that fly, spin, grow, fade and vanish: coins, sparks, stars.
//
// It begins with its layout and goes on until it is stopped; what is in the air then plays out. Particles start
// anywhere within the bounds of the node, all of one burst at the same spot, and stay in its space. Like any widget it
// can be drawn just in front of another one or behind it. The fields are described in engine/formats/particles.md.
#pragma once

#include "engine/drawing/widget.h"
#include "engine/motion/curve.h"

// Two numbers between which each particle takes its own. In data one number stands for both.
struct Range {
  float from, to;
};
template <> struct FieldCodec<Range> {
  static bool read(const DataValue& data, Range& into, const FieldScope& scope);
};

class Particles : public Widget {
public:
  static void describe(ClassTable<Particles>& table);

  double rate = 10;            // bursts a second; with 0 each `play` makes one
  int burst = 1;               // particles in each
  Range life{1, 1};            // seconds
  Range speed{100, 100};       // pixels a second
  float direction = 90;        // degrees against the clock from the right
  float spread = 0;            // degrees between the outermost ways
  float gravity = 0;           // pixels a second, each second, downwards
  float drag = 0;              // how fast the air takes their speed; below 0 they gain it, as what comes nearer
  Curve size{{{0, 32}}};       // width in pixels over the life, which is read from 0 to 1
  Range scale{1, 1};           // of each particle, for its whole life
  Range angle{0, 0};           // degrees at the start
  Range spin{0, 0};            // degrees a second
  bool ahead = false;          // the right side of the picture points where it flies
  std::vector<Colour> colours; // over the life, evenly spaced
  std::vector<Colour> tints;   // each burst takes one of them
  bool glow = false;           // adds its light to what lies below

  const std::string& picture() const { return name_; }
  void setPicture(std::string name);
  // Numbered pictures instead of one: the prefix of their names. Each particle runs through them from its own one on.
  const std::string& frames() const { return prefix_; }
  void setFrames(std::string prefix);
  Range frameRate{24, 24};     // pictures a second

  void play();   // goes on after a pause, else begins with a burst
  void pause();  // everything stands still
  void stop();   // no new ones; the living play out
  void clear();  // takes the living away
  void emit();   // one particle now

  // Whether new ones come. They do so apart from whether the node is shown.
  bool isEmitting() const { return emitting_; }
  void setEmitting(bool emitting);
  int count() const { return static_cast<int>(living_.size()); }

  void nodeShown() override;
  void step() override;
  void build(Mesh& mesh) override;

private:
  struct Particle {
    Vec2 start, velocity;
    float age, life, scale, angle, spin, frame, frameRate;
    Colour tint;
  };
  void emit(int number, float age);
  void findPictures();
  Colour colourAt(float share) const;

  std::string name_, prefix_;
  std::vector<PicturePtr> pictures_;  // none until they are needed
  std::vector<Particle> living_;      // the youngest last
  double due_ = 1;                    // bursts
  bool emitting_ = true, paused_ = false;
  bool restartOnShow_ = false;
};
