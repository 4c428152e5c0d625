// Gathers quads in the order of drawing and sends one call for each run of one texture.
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
  struct Run {
    Texture* texture;
    std::size_t first;
  };
  Texture& choose(const Mesh::Run& run, const Placement& place, const Mesh::Point* corner);
  Mesh::Point* makeRoom(std::size_t count);
  void cutLast(std::size_t count, std::span<const ClipEdge> edges);

  TexturePtr plain_;
  std::vector<Mesh::Point> points_;  // stays as large as it ever was
  std::size_t used_ = 0;
  std::vector<Mesh::Point> cut_;
  std::vector<Run> runs_;
  std::vector<int> corners_;
};
