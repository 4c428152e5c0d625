// The common window "actMemoryUI": a card with what a new player needs to come back, password included.
//
// It greets until the player has put it away by hand. A picture of it goes to the gallery only when he asks for one.
#pragma once

#include "account/greeting/greeting_window.h"

class Label;

class accountMemoryUI : public GreetingWindow {
public:
  static void describe(ClassTable<accountMemoryUI>& table);

  void greet(Step, Next next) override { OpenAccountView(std::move(next)); }
  void OpenAccountView(Next next);
  void back() override;  // by hand
  void DoShot();

private:
  void fill();
  void showRow(const Node& row);

  Ref<Node> account_obj_, fb_obj_, fast_obj_;
  Ref<Label> title_lab_, note_lab_, account_lab_, pw_lab_, fb_lab_, superAcc_lab_;
};
