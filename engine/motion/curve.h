// The way in which something goes from one value to another: evenly, softly, with a bounce.
//
// A curve is read from 0 to 1, and there it usually leads from 0 to 1 as well; in between it may overshoot. Before its
// first key and beyond its last it holds their values exactly, so that a movement ends exactly where it should.
//
// Data write one of the names linear, easeIn, easeOut, easeInOut, overshoot and bounce, or one number for a level line,
// or a list of keys such as "0:0 0.6:1.1 1:1". Between keys the curve runs smoothly and never beyond them; two keys at
// the same time make a jump.
#pragma once

#include "engine/layouts/field.h"

class Curve {
public:
  struct Key {
    double time, value;
    double slope = 0;  // found by the curve itself
  };

  Curve() = default;  // linear
  // At least one key, in order of time.
  explicit Curve(std::vector<Key> keys);
  // Nothing for a text that is none of these.
  static std::optional<Curve> parse(std::string_view text);

  double at(double time) const;

private:
  using Shape = double (*)(double);
  Shape shape_ = nullptr;                         // of a curve with a name; linear has none
  std::shared_ptr<const std::vector<Key>> keys_;  // of a drawn one
};

template <> struct FieldCodec<Curve> {
  static bool read(const DataValue& data, Curve& into, const FieldScope& scope);
};
