// The ribbon under the top bar. Messages run across it one after the other; without one it is not seen.
#pragma once

#include <deque>

#include "engine/layouts/component_class.h"

class Label;

class MarqueeUI : public Component {
public:
  static void describe(ClassTable<MarqueeUI>& table);

  void Install();
  // It holds ten, the running one among them. A further one replaces the oldest that waits.
  void EmergencyMsg(std::string text, int type);

  void step() override;

private:
  void startNext();

  Ref<Node> ribbon_;
  Ref<Node> lane_;  // the part of it that the text crosses
  Ref<Label> emergency_lab_;
  std::deque<std::string> ring_;  // the first one runs
};
