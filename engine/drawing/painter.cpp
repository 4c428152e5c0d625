#include "engine/drawing/painter.h"

#include <SDL.h>

namespace {

bool isWhole(std::span<const Mesh::Point> points, std::span<const ClipEdge> edges) {
  for (const ClipEdge& edge : edges) {
    for (const Mesh::Point& point : points) {
      if (edge.depth(point.at) < edge.soft) return false;
    }
  }
  return true;
}

// How many pixels of the texture lie along one of the window, at the quad with these corners.
float pixelsUnderOne(const Texture& texture, const Placement& place, const Mesh::Point* corner) {
  const Vec2 side = corner[1].at - corner[0].at, part = corner[1].part - corner[0].part;
  const auto width = static_cast<float>(texture.width()), height = static_cast<float>(texture.height());
  return std::hypot(part.x * width, part.y * height) /
         std::hypot(place.right.x * side.x + place.up.x * side.y, place.right.y * side.x + place.up.y * side.y);
}

}  // namespace

Mesh::Point* Painter::makeRoom(std::size_t count) {
  if (used_ + count > points_.size()) points_.resize(2 * points_.size() + count);
  used_ += count;
  return points_.data() + used_ - count;
}

void Painter::add(const Mesh& mesh, const Placement& place, float alpha, std::span<const ClipEdge> edges) {
  const unsigned fade = static_cast<unsigned>(std::clamp(alpha, 0.0f, 1.0f) * 256 + 0.5f);
  const Mesh::Point* from = mesh.points().data();
  for (const Mesh::Run& run : mesh.runs()) {
    const Mesh::Point* const end = from + run.points;
    if (run.texture && run.texture->isBlank()) {
      from = end;
      continue;
    }
    Texture& texture = choose(run, place, from);
    if (runs_.empty() || runs_.back().texture != &texture) runs_.push_back({&texture, used_});
    for (Mesh::Point* to = makeRoom(run.points); from != end; ++from, ++to) {
      to->at = {place.right.x * from->at.x + place.up.x * from->at.y + place.origin.x,
                place.right.y * from->at.x + place.up.y * from->at.y + place.origin.y};
      to->part = run.texture ? from->part : *texture.white();
      to->colour = from->colour;
      if (fade == 256) continue;
      for (auto& part : to->colour) part = static_cast<std::uint8_t>((part * fade + 128) >> 8);
    }
    if (!edges.empty()) cutLast(run.points, edges);
  }
}

void Painter::cutLast(std::size_t count, std::span<const ClipEdge> edges) {
  const std::span last(points_.data() + used_ - count, count);
  if (isWhole(last, edges)) return;
  cut_.clear();
  for (std::size_t i = 0; i < count; i += 4) {
    const auto quad = last.subspan(i).first<4>();
    if (isWhole(quad, edges)) cut_.insert(cut_.end(), quad.begin(), quad.end());
    else cutQuad(quad, edges, cut_);
  }
  used_ -= count;
  std::copy(cut_.begin(), cut_.end(), makeRoom(cut_.size()));
}

// Plain quads go with whatever is being drawn, if that has a white point.
Texture& Painter::choose(const Mesh::Run& run, const Placement& place, const Mesh::Point* corner) {
  if (run.texture) {
    Texture& own = *run.texture;
    return own.hasSmallSizes() ? own.shrunkBy(pixelsUnderOne(own, place, corner)) : own;
  }
  return !runs_.empty() && runs_.back().texture->white() ? *runs_.back().texture : *plain_;
}

void Painter::send(const std::shared_ptr<SDL_Renderer>& renderer) {
  for (const Run& run : runs_) run.texture->upload(renderer);
  for (std::size_t i = 0; i < runs_.size(); ++i) {
    const auto first = runs_[i].first;
    const auto count = (i + 1 < runs_.size() ? runs_[i + 1].first : used_) - first;
    if (count == 0) continue;
    // The same pattern of two triangles a quad serves every run.
    for (auto quad = corners_.size() / 6; quad < count / 4; ++quad) {
      for (const int corner : {0, 1, 2, 0, 2, 3}) corners_.push_back(static_cast<int>(quad) * 4 + corner);
    }
    constexpr int stride = sizeof(Mesh::Point);
    const Mesh::Point& point = points_[first];
    SDL_RenderGeometryRaw(renderer.get(), runs_[i].texture->upload(renderer), &point.at.x, stride,
                          reinterpret_cast<const SDL_Color*>(point.colour.data()), stride, &point.part.x, stride,
                          static_cast<int>(count), corners_.data(), static_cast<int>(count / 4 * 6), sizeof(int));
  }
  used_ = 0;
  runs_.clear();
}
