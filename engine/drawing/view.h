// Shows what lies on chosen layers.
//
// Layers that no view asks for are always shown. Those that one does ask for are seen only while such a view is active:
// switched off or hidden, it takes them all out of the picture at once. What it shows is turned about the middle of the
// screen as the view's node is turned.
#pragma once

#include "engine/layouts/component_class.h"

class View : public Component {
public:
  static void describe(ClassTable<View>& table);

  void created() override;

  std::vector<int> layers() const { return layers_; }  // each from 0 to 31
  void setLayers(std::vector<int> layers);
  bool shows(int layer) const { return std::find(layers_.begin(), layers_.end(), layer) != layers_.end(); }

  // From the place of a node to where the view shows it.
  Placement turned() const { return Placement::of({}, node().worldRotation(), {1, 1, 1}); }

private:
  std::vector<int> layers_;
};
