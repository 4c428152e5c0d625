// A word on auto-spin, once a day for each player on this device. It stands for a while and fades away.
#pragma once

#include "engine/layouts/component_class.h"

class FFF_RemindTipFadeOut : public Component {
public:
  static void describe(ClassTable<FFF_RemindTipFadeOut>& table);

  void InitRemindTip();  // at each machine; a day that begins there counts from the next
  void StartAdd();

private:
  Routine standAndFade();

  double startFadeOut_ = 4;  // seconds
  bool once_ = false;        // it was shown today
};
