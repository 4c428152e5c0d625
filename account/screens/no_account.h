// Says that there is no such account, and offers to register it. The customer service can find the player by the device
// identifier that is shown, and lies in the clipboard.
#pragma once

#include "engine/layouts/component_class.h"

class Label;
class LoginUI;

class noAccountUI : public Component {
public:
  static void describe(ClassTable<noAccountUI>& table);

  void OpenView(const std::string& account, const std::string& deviceID);
  void clickRetister();
  void clickClose() { view_->hide(); }

private:
  Ref<Node> view_;
  Ref<LoginUI> loginUI_;
  Ref<Label> deviceID_lab_;
  std::string account_;
};
