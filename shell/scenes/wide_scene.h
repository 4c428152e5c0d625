// For what is painted wider than the design: while it is seen, the backdrop leaves both sides of the window free. What is
// `tall` as well has the space above and below too.
#pragma once

#include "engine/layouts/component_class.h"
#include "shell/root/global.h"

class WideScene : public Component {
public:
  static void describe(ClassTable<WideScene>& table) { table.field("tall", &WideScene::tall); }

  bool tall = false;

  void shown() override { cover(false); }
  void hidden() override { cover(true); }

private:
  void cover(bool covered) const {
    coverWith({"frame/left", "frame/right"}, covered);
    if (tall) coverWith({"frame/above", "frame/below"}, covered);
  }
  static void coverWith(std::initializer_list<const char*> names, bool covered) {
    for (const char* name : names) {
      if (Node* part = global().node().find(name)) part->setShown(covered);
    }
  }
};
