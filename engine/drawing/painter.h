// Gathers quads in the order of drawing and sends one call for each run of one texture.
//
// A change of texture is what costs most, so a quad doesn't always begin a new run: it joins an earlier one of its
// texture if it touches nothing that was drawn since.
#pragma once

#include "engine/drawing/clip.h"

struct SDL_Renderer;

class Painter {
public:
  // `plain` has a white point, for quads without a texture.
  explicit Painter(TexturePtr plain) : plain_(std::move(plain)) {}

  // Adds a mesh that stands at `place` in the window. Only what lies within all edges is drawn.
  void add(const Mesh& mesh, const Placement& place, float alpha, std::span<const ClipEdge> edges);
  // Uploads what is new, draws everything and starts afresh.
  void send(const std::shared_ptr<SDL_Renderer>& renderer);

private:
  // The smallest upright rectangle around some points.
  struct Box {
    Vec2 least, most;
    bool touches(const Box& other) const;
    void include(const Box& other);
    static Box around(std::span<const Mesh::Point> points);
  };
  struct Run {
    Texture* texture;
    Box box;
    std::vector<Mesh::Point> points;
  };
  void cut(std::span<const ClipEdge> edges);
  Run& runFor(Texture* texture, const Box& box);

  TexturePtr plain_;
  std::vector<Run> runs_;  // stays as long as it ever was, so that the points keep their room
  std::size_t used_ = 0;
  std::vector<Mesh::Point> quads_, cut_;  // those that are being added
  std::vector<int> corners_;
};
