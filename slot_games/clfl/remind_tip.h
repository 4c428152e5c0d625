// The tip that a higher bet opens more gables. It comes at once and fades away.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/motion/tweens.h"

class CLFL_RemindTipFadeOut : public Component {
public:
  static void describe(ClassTable<CLFL_RemindTipFadeOut>& table) {
    table.field("fadeOut", &CLFL_RemindTipFadeOut::fadeOut_)
        .operation("OnFadeOutOver", &CLFL_RemindTipFadeOut::OnFadeOutOver);
  }

  void StartAdd() {
    fadeOut_->stop();
    fadeOut_->restart();
    node().show();
  }
  void FadeOut() {
    if (node().isShown()) fadeOut_->play();
  }
  void OnFadeOutOver() { node().hide(); }

private:
  Ref<TweenAlpha> fadeOut_;
};
