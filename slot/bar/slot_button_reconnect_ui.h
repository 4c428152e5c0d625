// Tells a player who comes back to a machine what the last spin there was.
#pragma once

#include "engine/layouts/component_class.h"

class Label;

class SlotButtonReconnectUI : public Component {
public:
  static void describe(ClassTable<SlotButtonReconnectUI>& table);

  // The amounts as the server counts them. A win below 0 means that there was no spin: nothing opens.
  void OpenReconnect(double totalBet, double totalWin, const std::string& format);
  void Close();
  bool isOpen() const;

  void hidden() override { Close(); }  // the player has left the machine

private:
  Ref<Node> window_;
  Ref<Label> bet_lab_, win_lab_;
};
