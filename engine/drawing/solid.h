// Draws bodies of one shape in perspective: dice.
//
//   <node name="dice"><Solid tilt="35"><faces><face picture="one" size="60 60" out="30"/>
//                                             <face picture="six" size="60 60" out="30" angles="180 0 0"/> …
//     <node name="die_0" at="-40 0 30"/>
//
// Each shown child of its node is a body, at that child's place and turn above the table (projection.h). Faces that
// look away are left out, far bodies come first, and each face is shaded by its angle to one light. Within a body the
// faces are drawn in their order, which is right for any shape without hollows.
#pragma once

#include "engine/drawing/projection.h"
#include "engine/drawing/widget.h"

class Solid : public Widget {
public:
  // A picture that lies `out` above the body's middle and looks upwards, then is turned about that middle.
  struct Face {
    std::string picture;
    Vec2 size;
    float out = 0;
    Vec3 angles;
    static void describe(RecordTable<Face>& table);
  };
  static void describe(ClassTable<Solid>& table);

  std::vector<Face> faces;
  Projection camera() const { return {tilt_, distance_}; }
  // The turn of a body that brings the face with this picture to the top, upright; none if there is no such face.
  std::optional<Rotation> turnShowing(std::string_view picture) const;

  void build(Mesh& mesh) override;
  void lateStep() override;

private:
  void addFace(Mesh& mesh, const Node& body, const Face& face);
  std::vector<std::uint32_t> poses() const;

  float tilt_ = 30, distance_ = 900;
  Vec3 light_{-0.3f, -0.35f, 1};  // the way to it
  float ambient_ = 0.5f;          // how bright a face is that it doesn't reach
  std::vector<std::uint32_t> builtPoses_;
  std::vector<PicturePtr> shown_;
};
