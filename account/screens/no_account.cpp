/*
 * Shows the panel for an account that wasn't found, and hands that account on to the registration
 * by way of LoginMemory.
 */
#include "account/screens/no_account.h"

#include "account/login_memory.h"
#include "account/screens/login_ui.h"
#include "engine/device/device.h"
#include "engine/engine.h"
#include "engine/text/label.h"

void noAccountUI::describe(ClassTable<noAccountUI>& table) {
  table.field("view", &noAccountUI::view_)
      .field("loginUI", &noAccountUI::loginUI_)
      .field("deviceID_lab", &noAccountUI::deviceID_lab_)
      .operation("clickRetister", &noAccountUI::clickRetister)
      .operation("clickClose", &noAccountUI::clickClose);
}

void noAccountUI::OpenView(const std::string& account, const std::string& deviceID) {
  account_ = account;
  deviceID_lab_->setText(deviceID);
  engine().device().setClipboard(deviceID);
  view_->show();
}

void noAccountUI::clickRetister() {
  // Stored before the registration opens, so that LoginMemory already holds the account that was
  // refused.
  LoginMemory::setAccount(account_);
  loginUI_->OpenRegisterUI();
  clickClose();
}
