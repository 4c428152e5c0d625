/*
 * Brings meshes into window pixels, fades and clips them, and gathers them into runs by texture
 * until `send` draws them. Each run of a mesh passes through `quads_`, then `runFor` picks the
 * batch it joins. Points stay in groups of four throughout, because clipping and the triangle
 * pattern both count on it. Runs hold bare texture pointers, so the textures must live until
 * `send`.
 */
#include "engine/drawing/painter.h"

#include <SDL.h>

#include <utility>

namespace {

// Tells whether every point lies at least `soft` deep inside each edge, so that neither a cut nor
// a soft border changes anything. Without edges this is true.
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
  // Compares the lower side of the quad in both measures: a quarter of a texture 2048 wide is 512
  // pixels, and over 128 pixels of the window that gives 4.
  const Vec2 side = corner[1].at - corner[0].at, part = corner[1].part - corner[0].part;
  const auto width = static_cast<float>(texture.width()), height = static_cast<float>(texture.height());
  return std::hypot(part.x * width, part.y * height) /
         std::hypot(place.right.x * side.x + place.up.x * side.y, place.right.y * side.x + place.up.y * side.y);
}

}  // namespace

bool Painter::Box::touches(const Box& other) const {
  // Boxes that merely share a border don't touch, so quads laid side by side don't keep each other
  // from joining earlier runs.
  return least.x < other.most.x && other.least.x < most.x && least.y < other.most.y && other.least.y < most.y;
}

void Painter::Box::include(const Box& other) {
  least = {std::min(least.x, other.least.x), std::min(least.y, other.least.y)};
  most = {std::max(most.x, other.most.x), std::max(most.y, other.most.y)};
}

Painter::Box Painter::Box::around(std::span<const Mesh::Point> points) {
  // Needs at least one point; `add` leaves out empty lists before it asks.
  Box box{points.front().at, points.front().at};
  for (const Mesh::Point& point : points) box.include({point.at, point.at});
  return box;
}

void Painter::add(const Mesh& mesh, const Placement& place, float alpha, std::span<const ClipEdge> edges) {
  // Runs from 0 to 256, so that fading needs only a shift: at alpha 0.5 it is 128, and 255 becomes
  // (255 * 128 + 128) >> 8 = 128. As colours are premultiplied, all four bytes fade alike.
  const unsigned fade = static_cast<unsigned>(std::clamp(alpha, 0.0f, 1.0f) * 256 + 0.5f);
  const Mesh::Point* from = mesh.points().data();
  for (const Mesh::Run& part : mesh.runs()) {
    const std::span points(from, part.points);
    // Must move on before a blank texture is skipped, or the next run would begin at the wrong
    // points.
    from += part.points;
    Texture* texture = part.texture.get();
    if (texture && texture->isBlank()) continue;
    if (texture && texture->hasSmallSizes()) texture = &texture->shrunkBy(pixelsUnderOne(*texture, place, points.data()));
    quads_.assign(points.begin(), points.end());
    for (Mesh::Point& point : quads_) {
      point.at = {place.right.x * point.at.x + place.up.x * point.at.y + place.origin.x,
                  place.right.y * point.at.x + place.up.y * point.at.y + place.origin.y};
      if (fade == 256) continue;
      for (auto& colour : point.colour) colour = static_cast<std::uint8_t>((colour * fade + 128) >> 8);
    }
    if (!edges.empty()) cut(edges);
    if (quads_.empty()) continue;
    Run& run = runFor(texture, Box::around(quads_));
    if (!texture) {
      // Waits until the run is known, since plain quads may have joined any texture with a white
      // point, each with its own place for it.
      for (Mesh::Point& point : quads_) point.part = *run.texture->white();
    }
    run.points.insert(run.points.end(), quads_.begin(), quads_.end());
  }
}

void Painter::cut(std::span<const ClipEdge> edges) {
  if (isWhole(quads_, edges)) return;
  cut_.clear();
  for (std::size_t i = 0; i < quads_.size(); i += 4) {
    const auto quad = std::span(quads_).subspan(i).first<4>();
    if (isWhole(quad, edges)) cut_.insert(cut_.end(), quad.begin(), quad.end());
    else cutQuad(quad, edges, cut_);
  }
  // Swapping rather than copying lets both lists keep their memory for the next mesh.
  quads_.swap(cut_);
}

// Plain quads go with any texture that has a white point.
Painter::Run& Painter::runFor(Texture* texture, const Box& box) {
  // Goes back from the newest run. With runs A and B, a new quad of A joins the first if it stays
  // clear of B's box, as it is then drawn before B without a visible change. The texture is
  // compared before the boxes, because overlapping within one run is harmless: its quads keep
  // their order.
  for (std::size_t i = used_; i-- > 0;) {
    Run& run = runs_[i];
    if (texture ? run.texture == texture : run.texture->white().has_value()) {
      run.box.include(box);
      return run;
    }
    if (run.box.touches(box)) break;
  }
  if (used_ == runs_.size()) runs_.emplace_back();
  Run& run = runs_[used_++];
  run.texture = texture ? texture : plain_.get();
  run.box = box;
  run.points.clear();
  return run;
}

void Painter::send(const std::shared_ptr<SDL_Renderer>& renderer) {
  // The runs keep their points until `runFor` takes them up again and clears them.
  const auto runs = std::span(runs_).first(std::exchange(used_, 0));
  for (const Run& run : runs) run.texture->upload(renderer);
  for (const Run& run : runs) {
    const std::size_t count = run.points.size();
    // The same pattern of two triangles a quad serves every run.
    for (auto quad = corners_.size() / 6; quad < count / 4; ++quad) {
      // Quad 1 gives 4, 5, 6, 4, 6, 7. The list only grows, so later runs and frames reuse it.
      for (const int corner : {0, 1, 2, 0, 2, 3}) corners_.push_back(static_cast<int>(quad) * 4 + corner);
    }
    constexpr int stride = sizeof(Mesh::Point);
    const Mesh::Point& point = run.points.front();
    // Positions, colours and texture places lie interleaved in the points, so all three share one
    // stride.
    SDL_RenderGeometryRaw(renderer.get(), run.texture->upload(renderer), &point.at.x, stride,
                          reinterpret_cast<const SDL_Color*>(point.colour.data()), stride, &point.part.x, stride,
                          static_cast<int>(count), corners_.data(), static_cast<int>(count / 4 * 6), sizeof(int));
  }
}
