// How the attributes of a picture recipe are written.
#pragma once

#include "engine/base/geometry.h"
#include "engine/layouts/data.h"

#include <numbers>

constexpr double degree = std::numbers::pi / 180;  // angles are written in degrees

// A colour of the theme or "#rrggbb", and then its changes: "gold-30" is 30 % darker, "gold+30" lighter, "gold/50" half
// transparent, "gold-30/50" both.
std::optional<Colour> parseShade(std::string_view text);

// Reads the attributes of one shape or effect. Mistakes are reported and give the default.
class Layer {
public:
  explicit Layer(const DataElement& element) : element_(element) {}

  const DataElement& element() const { return element_; }
  const std::string& kind() const { return element_.name; }
  bool has(std::string_view name) const { return element_.attribute(name); }
  std::string text(std::string_view name, std::string_view otherwise) const { return element_.text(name, otherwise); }
  float number(std::string_view name, float otherwise = 0) const;
  std::vector<float> numbers(std::string_view name) const;
  Vec2 vector(std::string_view name, Vec2 otherwise) const;
  Colour colour(std::string_view name, Colour otherwise) const;

  // Colours that blend into each other, evenly spread unless a word says where: "#fff gold@0.4 red".
  struct Stop {
    float at;
    Colour colour;
  };
  std::vector<Stop> stops(std::string_view name) const;

private:
  const DataElement& element_;
};
