// Shows the time left until a moment on the server's clock: "01:02:03". When the moment has come, its node hides itself.
//
// Hidden it does not count; the next `Init` starts it anew.
#pragma once

#include "engine/layouts/component_class.h"

class Label;

class UILabelCounter : public Component {
public:
  static void describe(ClassTable<UILabelCounter>& table);

  // `expire` counts in seconds, as `QOR::timestamp` does. `doneCallback` is called once; at once if it has come already.
  void Init(int expire, std::function<void()> doneCallback);

  void fixedStep() override { countDown(); }

private:
  void countDown();

  Ref<Label> lab_;
  int expireTime_ = 0;
  std::function<void()> doneEvent_;
};
