// The common window "bindAgency": asks a player without an agency for its code, until he gives or declines it.
//
// Players from the channels that the operator lists as "terminal" are never asked. Up to three times on a device, the
// attribution service is asked whether it knows the agency.
#pragma once

#include "account/greeting/greeting_window.h"

class Input;

class bindAgencyUI : public GreetingWindow {
public:
  static void describe(ClassTable<bindAgencyUI>& table);

  void greet(Step step, Next next) override;
  void CheckAgency(Next next);
  void reCheckADID(Next next);

  void Open() override;
  void back() override;  // asks first
  void ClickBind();
  void ClickPaste();

private:
  void askOrGoOn();
  void askAttribution(Next next);
  void bindCallback(int err, const std::string& code);
  void doClose();

  Ref<Input> agency_input_;
};
