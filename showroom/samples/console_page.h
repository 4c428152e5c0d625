// The page "console" of the samples: writes lines for the consoles to show.
#pragma once

#include "engine/layouts/component_class.h"

class ConsolePage : public Component {
public:
  static void describe(ClassTable<ConsolePage>& table);

  // ---- for the buttons
  void message();
  void warning();
  void error();
  void longText();
  void thousand();
  void fromThread();  // from another than the main one
};
