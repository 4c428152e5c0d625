// Shows the time left until a moment on the server's clock: "01:02:03". When that has come, its node hides itself.
//
// Hidden it does not count; the next `Init` starts it anew.
#pragma once

#include "engine/layouts/component_class.h"

class Label;

class UILabelCounter : public Component {
public:
  static void describe(ClassTable<UILabelCounter>& table);

  // `expire` is a time as `QOR::timestamp` gives it. `doneCallback` is called once, at once if that is over already.
  void Init(int expire, std::function<void()> doneCallback);

  void created() override;
  void fixedStep() override { countDown(); }

private:
  void countDown();

  Ref<Label> lab_;  // unless a layout names another, the one on its own node
  int expireTime_ = 0;
  std::function<void()> doneEvent_;
};
