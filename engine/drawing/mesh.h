// The shape of a widget: quads in its node's own pixels. It is kept until the widget says that it changed; moving,
// turning, fading and clipping need no new one.
#pragma once

#include "engine/drawing/picture.h"

#include <array>
#include <span>

struct ClipEdge;

class Mesh {
public:
  struct Vertex {
    Vec2 at;
    Vec2 part;      // in the texture, from 0 to 1, y downwards
    Colour colour;  // plain, not premultiplied
  };
  struct Quad {
    std::array<Vertex, 4> corners;  // lower left, lower right, upper right, upper left
    TexturePtr texture;             // none: plain colour
    bool glow = false;              // adds its light to what lies below
  };

  void add(const Quad& quad);
  // What is left of the quad within the edges.
  void add(const Quad& quad, std::span<const ClipEdge> within);
  // The picture, or the given part of it (0 to 1, y upwards), fills `place`.
  void add(const Picture& picture, Rect place, Colour colour, Rect part = {0, 0, 1, 1}, bool glow = false);
  void addPlain(Rect place, Colour colour);
  void clear();
  bool isEmpty() const { return points_.empty(); }

  // ---- for the renderer
  // Premultiplied, and without alpha where it glows; four bytes: red, green, blue, alpha.
  struct Point {
    Vec2 at;
    std::array<std::uint8_t, 4> colour;
    Vec2 part;
  };
  // Quads in a row that share their texture.
  struct Run {
    TexturePtr texture;
    std::size_t points;
  };
  const std::vector<Point>& points() const { return points_; }
  const std::vector<Run>& runs() const { return runs_; }

private:
  void append(std::span<const Point> quads, const TexturePtr& texture);

  std::vector<Point> points_;
  std::vector<Run> runs_;
};
