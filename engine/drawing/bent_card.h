// A playing card that is bent open: its near edge lifts and curls back, until it lies on its other side.
//
//   <node name="card" size="308 422"><BentCard face="ace" back="card_back" bend="0.4"/></node>
//
// At `bend` 0 it lies face down and at 1 face up, both times within the bounds of its node. In between it is rolled
// about a line that travels across it, shaded by its slope, with a sheen on the face and a shadow on the table.
#pragma once

#include "engine/drawing/widget.h"

class BentCard : public Widget {
public:
  static void describe(ClassTable<BentCard>& table);

  const std::string& face() const { return face_; }
  void setFace(std::string picture);
  float bend() const { return bend_; }
  void setBend(float bend);

  void build(Mesh& mesh) override;

private:
  std::string face_, back_;
  float bend_ = 0;
  PicturePtr shownFace_, shownBack_;
};
