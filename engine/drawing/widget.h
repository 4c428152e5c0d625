// A component that can be seen. It fills the bounds of its node (size and pivot) with a mesh.
//
// Alpha multiplies down the tree. Below 1/255 nothing is drawn, but the widget still steps, is laid out and can be
// touched.
#pragma once

#include "engine/drawing/mesh.h"
#include "engine/drawing/region.h"
#include "engine/layouts/component_class.h"

class Widget : public Region {
public:
  static void describe(ClassTable<Widget>& table);

  Colour colour() const { return colour_; }
  void setColour(Colour colour);

  // Draws it just above or just below another widget, wherever that stands; null gives its own place back.
  void setInFrontOf(Ref<Widget> widget);
  Ref<Widget> inFrontOf() const { return inFrontOf_; }
  void setBehind(Ref<Widget> widget);
  Ref<Widget> behind() const { return behind_; }

  // Whether any of it can be seen: active, not faded out and not clipped away by its panels.
  bool isVisible() const;

  // Fills the mesh anew. Called before the next drawing after `changed`, after its node changed its size or pivot, and
  // after the window changed its scale.
  virtual void build(Mesh& mesh) = 0;

  // For the renderer: the mesh as it stands. It is built anew when `look`, a number for all that concerns every widget,
  // is another than the last time.
  const Mesh& mesh(std::uint32_t look);

protected:
  void changed() { stale_ = true; }

private:
  Colour colour_;
  Ref<Widget> inFrontOf_, behind_;
  Mesh mesh_;
  Vec2 builtSize_, builtPivot_;
  std::uint32_t builtLook_ = 0;
  bool stale_ = true;
};
