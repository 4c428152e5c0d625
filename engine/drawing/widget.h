// A component that can be seen. It fills the bounds of its node (size and pivot) with a mesh.
//
// Widgets are drawn panel by panel; within a panel by their node's depth, then by place in the tree. Alpha multiplies
// down the tree. Below 1/255 nothing is drawn, but the widget still steps, is laid out and can be touched.
#pragma once

#include "engine/drawing/mesh.h"
#include "engine/layouts/component_class.h"

class Panel;

class Widget : public Component {
public:
  static void describe(ClassTable<Widget>& table);

  Colour colour() const { return colour_; }
  void setColour(Colour colour);
  // Whether any of it can be seen: active, not faded out and not clipped away by its panels.
  bool isVisible() const;
  // The panel that it is drawn with: the nearest one at or above its node. Null outside all panels.
  Panel* panel() const;

  // Fills the mesh anew. Called before the next drawing after `changed`, or after its node changed its size or pivot.
  virtual void build(Mesh& mesh) = 0;

  // For the renderer: the mesh as it stands.
  const Mesh& mesh();

protected:
  void changed() { stale_ = true; }

private:
  Colour colour_;
  Mesh mesh_;
  Vec2 builtSize_, builtPivot_;
  bool stale_ = true;
};
