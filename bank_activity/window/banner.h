// A picture that comes by download, under a title: first a waiting sign, then the picture.
//
// The picture keeps its own size unless it is too large for the node. Without one, the title stands on a plain plate.
#pragma once

#include "engine/drawing/picture.h"
#include "engine/layouts/component_class.h"

class Label;
class PictureView;

class Banner : public Component {
public:
  static void describe(ClassTable<Banner>& table);

  void wait(const std::string& title);
  void show(const std::string& title, const PicturePtr& picture);

private:
  Ref<Node> wait_spr_, plate_;
  Ref<PictureView> picture_;
  Ref<Label> title_lab_;
};
