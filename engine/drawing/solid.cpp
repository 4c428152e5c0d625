/*
 * Builds one mesh from the faces of all shown child bodies. The late step compares the children's
 * poses with those of the last build and marks the mesh stale when they differ. Building then
 * sorts the bodies by depth and adds a shaded quad for each face that the camera sees from the
 * front.
 */
#include "engine/drawing/solid.h"

#include <algorithm>

#include "engine/drawing/pictures.h"
#include "engine/engine.h"

void Solid::Face::describe(RecordTable<Face>& table) {
  table.member("picture", &Face::picture).member("size", &Face::size);
  table.member("out", &Face::out).member("angles", &Face::angles);
}

void Solid::describe(ClassTable<Solid>& table) {
  table.base<Widget>()
      .field("faces", &Solid::faces)
      .field("tilt", &Solid::tilt_)
      .field("distance", &Solid::distance_)
      .field("light", &Solid::light_)
      .field("ambient", &Solid::ambient_);
}

std::optional<Rotation> Solid::turnShowing(std::string_view picture) const {
  const auto face = std::ranges::find(faces, picture, &Face::picture);
  if (face == faces.end()) return std::nullopt;
  // A face's angles turn it away from the top, so their inverse brings it back there.
  return Rotation::fromAngles(face->angles).inverse();
}

// Differs whenever a body has moved, come or gone.
std::vector<std::uint32_t> Solid::poses() const {
  std::vector<std::uint32_t> all;
  // Hidden bodies count as 0 and shown ones as their revision plus 1, so a shown body at revision
  // 0 still differs from a hidden one.
  for (const Node* body : node().children()) all.push_back(body->isShown() ? body->revision() + 1 : 0);
  return all;
}

void Solid::lateStep() {
  if (poses() != builtPoses_) changed();
}

void Solid::build(Mesh& mesh) {
  builtPoses_ = poses();
  // Holds the former pictures until the new mesh is done, so that one needed again isn't let go in
  // between.
  const auto stillHeld = std::exchange(shown_, {});
  std::vector<Node*> bodies = node().children();
  std::erase_if(bodies, [](const Node* body) { return !body->isShown(); });
  std::ranges::sort(bodies, std::greater(), [this](const Node* body) { return camera().depthOf(body->position()); });
  for (const Node* body : bodies) {
    for (const Face& face : faces) addFace(mesh, *body, face);
  }
}

void Solid::addFace(Mesh& mesh, const Node& body, const Face& face) {
  const Rotation turn = body.rotation() * Rotation::fromAngles(face.angles);
  const Placement place = Placement::of(body.position(), turn, body.scale());
  const float x = face.size.x / 2, y = face.size.y / 2;
  const Projection::Corners corners{place.point({-x, -y, face.out}), place.point({x, -y, face.out}),
                                    place.point({x, y, face.out}), place.point({-x, y, face.out})};
  // Tested before the lookup, so a face that looks away neither finds nor holds a picture.
  if (!camera().seesFront(corners)) return;
  const PicturePtr picture = engine().pictures().find(face.picture, node().bundle());
  if (!picture) return;
  shown_.push_back(picture);

  // Uses the turn without the body's scale, which keeps the normal at length 1; below, only the
  // light's length has to be divided out.
  const Vec3 normal = turn.turn({0, 0, 1});
  const float facing = normal.x * light_.x + normal.y * light_.y + normal.z * light_.z;
  const float lit = facing > 0 ? facing / light_.length() : 0;
  // With an ambient of 0.5, a face square to the light gets 1, one at 60 degrees to it 0.75, and
  // one turned away 0.5. Alpha isn't shaded.
  const float shade = std::lerp(ambient_, 1.0f, lit);
  mesh.add(camera().quad(corners, *picture, colour() * Colour{shade, shade, shade, 1}));
}
