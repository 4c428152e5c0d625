// A good time at this machine: its start and its end are announced, and a label counts it down.
#pragma once

#include "slot/bar/bar_part.h"

class Label;

class BarGoodTime : public BarPart {
public:
  static void describe(ClassTable<BarGoodTime>& table);

  void setTimeLeft(int type, int seconds);
  void setLabel(const std::string& text);  // it stays empty in a replay

  void focusChanged(bool hasFocus) override;

private:
  Ref<Node> gParty_obj_;  // shown while the label has a text
  Ref<Label> GParty_lab_;
  int gPartyExpire_ = 0;  // in the server's time
};
