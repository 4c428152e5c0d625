// The cat that laughs before the darkened reels when a free game replaces more than three of them. This node is its
// mask; figure and particles lie in it and fade with it.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/show/cover.h"

class CK_CKHAHA : public Component {
public:
  static void describe(ClassTable<CK_CKHAHA>& table) {
    table.field("ckSwitch", &CK_CKHAHA::ckSwitch_).field("ckParticalSwitch", &CK_CKHAHA::ckParticalSwitch_);
  }

  void IntoMask() {
    ForInit();
    fadeCover(node(), true);
  }
  void CKOpen() { ckSwitch_->show(); }
  void CKParticalOpen() { ckParticalSwitch_->show(); }
  void ExitMask() { fadeCover(node(), false); }
  void ForInit() {
    for (Node* part : {&node(), ckSwitch_.get(), ckParticalSwitch_.get()}) part->hide();
  }

private:
  Ref<Node> ckSwitch_, ckParticalSwitch_;
};
