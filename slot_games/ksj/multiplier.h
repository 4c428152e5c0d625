// What the wins of free games are multiplied by. A new number grows, shrinks back with an after-image and shakes: that
// is the clip "grow" of this node's timeline, and "rest" is how it stands otherwise.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/motion/timeline.h"
#include "engine/text/label.h"

class KSJ_MultipleController : public Component {
public:
  static void describe(ClassTable<KSJ_MultipleController>& table) {
    table.field("labels", &KSJ_MultipleController::labels_);
  }

  int multiple() const { return multiple_; }
  void OpenMultiple() {
    node().show();
    SetMultiple(1, "rest");
  }
  void SetMultipleToBig(int multiple) { SetMultiple(multiple, "grow"); }
  void CloseMultiple() { node().hide(); }

private:
  void SetMultiple(int multiple, const std::string& clip) {
    multiple_ = multiple;
    for (const auto& label : labels_) label->setText("×" + std::to_string(multiple));
    node().get<Timeline>()->play(clip);
  }

  std::vector<Ref<Label>> labels_;  // its own and the after-image's
  int multiple_ = 1;
};
