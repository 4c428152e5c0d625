// A prompt that leaves the screen free: if it is one line, it slides out from under the top bar, or over an open window from
// the screen's edge, instead of covering the middle with a box.
#pragma once

#include "engine/layouts/component_class.h"

class Label;

class Notice : public Component {
public:
  static void describe(ClassTable<Notice>& table);

  void show(const std::string& text, bool leavesScreenFree);

private:
  Ref<Node> box_, edge_, plate_;
  Ref<Label> notice_lab_;
};
