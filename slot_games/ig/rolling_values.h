// Writes one value on every coin that passes while the reels of IG roll. It has the size of the plate; the labels are
// copies of the template "value".
#pragma once

#include "engine/layouts/component_class.h"

class Label;
class ReelSet;

class IG_RollingValues : public Component {
public:
  static void describe(ClassTable<IG_RollingValues>& table);

  void open(std::string text);
  void close() { node().hide(); }

  void anchorStep() override;  // the reels have moved by then

private:
  Node& label(std::size_t place);

  Ref<ReelSet> reels_;
  Ref<Node> value_;
  std::string text_;
  std::vector<Ref<Node>> labels_;
};
