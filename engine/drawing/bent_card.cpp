/*
 * Draws the card as a grid of small quads laid over a computed curved surface. `build` looks up
 * both pictures, lays down the shadow and asks a `Curl`, made for the present bend, for the four
 * corners of each patch. `addPatch` projects a patch and adds it to the mesh, with a second quad
 * on top where there is sheen. The setters only store a value and call `changed()`; the shape is
 * computed from `bend_` alone on each build.
 */
#include "engine/drawing/bent_card.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/drawing/pictures.h"
#include "engine/drawing/projection.h"
#include "engine/engine.h"

namespace {

constexpr float pi = std::numbers::pi_v<float>;
// The card rolls along its height, so that needs many rows; across its width it only slants a
// little.
constexpr int columns = 8, rows = 80;

float bell(float distance, float width) { return std::exp(-distance * distance / (width * width)); }

// The shape of the card at one moment. `across` and `up` go from 0 to 1 over its back.
class Curl {
public:
  struct Point {
    Vec3 at;
    float light = 1, sheen = 0;
  };

  // `swing_` is 0 at bend 0 and 1 and largest at 0.5, so the slant, shade and sheen multiplied by
  // it vanish when the card lies flat.
  Curl(Vec2 size, float bend) : size_(size), bend_(bend), swing_(std::sin(pi * bend)) {}

  Point point(float across, float up) const {
    const float line = bend_ + 0.06f * swing_ * (across - 0.5f);  // one corner leads
    // Length of card between this place and the fold line; at 0 or less the place still lies on
    // the table.
    const float lifted = line - up;
    if (lifted <= 0) {
      const float beyondTheEdge = std::max(up - 2 * line + 0.2f, 0.f);  // the lifted part casts a shade
      return {place(across, up, 0), 1 - 0.55f * swing_ * bell(beyondTheEdge, 0.14f)};
    }

    const float radius = 0.002f + 0.07f * (1 - std::pow(bend_, 4.f));
    // The card follows an arc up to a greatest slope and goes on straight from there, so its
    // length is kept. At bend 0.5, in the middle of the near edge: lifted 0.5, radius 0.068, slope
    // capped at 2.84, which uses 0.19 of the length and leaves 0.31 straight; the edge ends at y
    // 0.77, z 0.22.
    const float slope = std::min(lifted / radius, pi - 0.4f * (1 - bend_ * bend_));
    const float straight = lifted - slope * radius;
    const float y = line - radius * std::sin(slope) - straight * std::cos(slope);
    const float z = radius * (1 - std::cos(slope)) + straight * std::sin(slope);
    const float light = 1 - swing_ * (0.1f + 0.42f * bell(lifted - radius * pi / 2, 0.12f));  // dark in the roll
    const float sheen = swing_ * 0.14f * bell(up + 0.3f * across - 1.5f * bend_ + 0.45f, 0.1f);
    return {place(across, y, z), light, sheen};
  }

  // What it covers of the table.
  Projection::Corners footprint(float margin) const {
    // Folded over at `bend_`, the near edge comes down close to twice that height: at bend 0.8 the
    // shadow reaches 1.48, while below about 0.6 the far edge of the card itself sets the limit.
    const float nearEdge = bend_ - 0.05f * swing_ - margin, farEdge = std::max(1.f, 2 * bend_ - 0.2f * swing_) + margin;
    return {place(-margin, nearEdge, 0), place(1 + margin, nearEdge, 0), place(1 + margin, farEdge, 0),
            place(-margin, farEdge, 0)};
  }

private:
  // The card is drawn towards the player as it turns, so that it ends where it began.
  Vec3 place(float across, float y, float z) const {
    // At bend 1 the turned card covers heights 1 to 2, and the shift of one whole height brings it
    // back to 0 to 1. The roll is reckoned in card heights, hence `size_.y` for z too.
    return {(across - 0.5f) * size_.x, (y - 0.5f - std::pow(bend_, 1.8f)) * size_.y, z * size_.y};
  }

  Vec2 size_;
  float bend_, swing_;
};

using Patch = std::array<Curl::Point, 4>;

Projection::Corners cornersOf(const Patch& patch) { return {patch[0].at, patch[1].at, patch[2].at, patch[3].at}; }

void addPatch(Mesh& mesh, const Projection& camera, const Patch& patch, const Picture& picture, Rect part,
              Colour tint) {
  Mesh::Quad quad = camera.quad(cornersOf(patch), picture, tint, part);
  for (std::size_t i = 0; i < patch.size(); ++i) {
    quad.corners[i].colour = tint * Colour{patch[i].light, patch[i].light, patch[i].light, 1};
  }
  mesh.add(quad);
  // Flat patches have no sheen at all, and a very faint one isn't worth a second quad.
  if (std::ranges::max(patch, {}, &Curl::Point::sheen).sheen < 0.01f) return;
  quad.glow = true;
  for (std::size_t i = 0; i < patch.size(); ++i) quad.corners[i].colour = {1, 1, 1, patch[i].sheen};
  mesh.add(quad);
}

}  // namespace

void BentCard::describe(ClassTable<BentCard>& table) {
  table.base<Widget>()
      .field("face", &BentCard::face, &BentCard::setFace)
      .field("back", &BentCard::back_)
      .field("bend", &BentCard::bend, &BentCard::setBend);
}

void BentCard::setFace(std::string picture) {
  face_ = std::move(picture);
  changed();
}

void BentCard::setBend(float bend) {
  // `std::pow` with a fractional exponent gives no number for a negative bend, so the range must
  // hold before `Curl` sees it.
  bend_ = std::clamp(bend, 0.f, 1.f);
  changed();
}

void BentCard::build(Mesh& mesh) {
  if (face_.empty() || back_.empty()) return;
  shownFace_ = engine().pictures().find(face_, node().bundle());
  shownBack_ = engine().pictures().find(back_, node().bundle());
  if (!shownFace_ || !shownBack_) return;

  const Curl curl(node().size(), bend_);
  const Projection camera{.tilt = 20 * std::sin(pi * bend_), .distance = 3 * node().size().y};
  // Five faint layers, each a little larger, add up to about 0.47 where all overlap and thin out
  // towards the rim, which makes the edge soft.
  for (const float margin : {0.01f, 0.02f, 0.03f, 0.04f, 0.05f}) {
    mesh.add(camera.quad(curl.footprint(margin), *shownBack_, {0, 0, 0, 0.12f}));
  }
  // What is nearer to the lifted edge lies above: from the far edge on, the rows come from far to near.
  constexpr float width = 1.f / columns, height = 1.f / rows;
  for (int row = rows - 1; row >= 0; --row) {
    for (int column = 0; column < columns; ++column) {
      const float x = static_cast<float>(column) * width, y = static_cast<float>(row) * height;
      Patch patch{curl.point(x, y), curl.point(x + width, y), curl.point(x + width, y + height),
                  curl.point(x, y + height)};
      if (camera.seesFront(cornersOf(patch))) {
        addPatch(mesh, camera, patch, *shownBack_, {x, y, width, height}, colour());
      } else {
        // Seen from the other side the corners run the other way round; reversing them restores
        // the order that `quad` was given for the back. The face is upside down along the height
        // to match: the near row, y 0, takes the strip that starts at 0.9875.
        std::ranges::reverse(patch);
        addPatch(mesh, camera, patch, *shownFace_, {x, 1 - y - height, width, height}, colour());
      }
    }
  }
}
