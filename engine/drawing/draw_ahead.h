// Has the sheets of some atlases drawn on other threads, before anything shows them: those that first come into view in
// the middle of play, and those of shared bundles. A scene's own need none, its loader asks for them.
#pragma once

#include "engine/drawing/pictures.h"
#include "engine/layouts/component_class.h"

class DrawAhead : public Component {
public:
  static void describe(ClassTable<DrawAhead>& table);
  void created() override;

private:
  std::vector<AtlasPtr> atlases_;
  std::shared_ptr<void> drawing_;
};
