// Sends out small pictures that fly, grow, fade and vanish: coins, sparks, stars.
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
  Curve size{{{0, 32}}};       // width in pixels over the life, which is read from 0 to 1
  std::vector<Colour> colours;  // over the life, evenly spaced

  const std::string& picture() const { return pictureName_; }
  void setPicture(std::string name);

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
    float age, life;
  };
  void emit(int number, float age);
  Colour colourAt(float share) const;

  std::string pictureName_;
  PicturePtr picture_;
  std::vector<Particle> living_;  // the youngest last
  double due_ = 1;                // bursts
  bool emitting_ = true, paused_ = false;
  bool restartOnShow_ = false;
};
