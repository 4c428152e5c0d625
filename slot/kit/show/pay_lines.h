// Draws pay lines as beams of light through their cells. A new line grows from the side that it counts from.
#pragma once

#include "engine/drawing/picture_field.h"
#include "engine/drawing/widget.h"

class PayLines : public Widget {
public:
  static void describe(ClassTable<PayLines>& table);

  void add(std::vector<Vec2> points, Colour colour);
  void clear();

  void step() override;
  void build(Mesh& mesh) override;

private:
  struct Line {
    std::vector<Vec2> points;
    Colour colour;
    double age = 0;
  };
  void addBeam(Mesh& mesh, const Line& line, float width, Colour colour) const;

  PicturePtr picture_;  // the beam as it looks when cut across
  float width_ = 24;
  double growSeconds_ = 0.18;
  std::vector<Line> lines_;
};
