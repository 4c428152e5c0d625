/*
 * Shows the update notice in font sizes that suit the language, and holds back the rest of the
 * start until the player closes it. InitResult has to come before the update button is used, since
 * that button passes the stored answer on. Pressing it leaves the notice open.
 */
#include "account/startup/update_checker.h"

#include "account/startup/auth_ui.h"
#include "engine/text/label.h"
#include "shell/root/global.h"

void updateCheckerUI::describe(ClassTable<updateCheckerUI>& table) {
  table.field("view", &updateCheckerUI::view_)
      .field("auth", &updateCheckerUI::auth_)
      .field("labels", &updateCheckerUI::labels_)
      .field("msgFontSize", &updateCheckerUI::msgFontSize_)
      .field("tipFontSize", &updateCheckerUI::tipFontSize_)
      .field("btnFontSize", &updateCheckerUI::btnFontSize_)
      .operation("ClickClose", &updateCheckerUI::ClickClose)
      .operation("ClickUpdate", &updateCheckerUI::ClickUpdate);
}

void updateCheckerUI::Open(std::function<void()> next) {
  const std::string& language = global().Language;
  SetFontSize(language == "en-us" ? 1 : language == "vi-vn" ? 2 : 0);
  CloseEvent_ = std::move(next);
  view_->show();
}

void updateCheckerUI::SetFontSize(std::size_t idx) {
  const std::vector<int>* const sizes[] = {&msgFontSize_, &tipFontSize_, &btnFontSize_, &btnFontSize_};
  // Label i takes its size from table i, and both buttons share the last one. For "vi-vn" idx is
  // 2, the third number of each table.
  for (std::size_t i = 0; i < labels_.size(); ++i) labels_[i]->setSize(static_cast<float>((*sizes[i])[idx]));
}

void updateCheckerUI::ClickClose() {
  view_->hide();
  // The function is taken out before it runs, so a second close does not continue the start twice.
  if (const auto event = std::exchange(CloseEvent_, nullptr)) event();
}

void updateCheckerUI::ClickUpdate() {
  auth_->checkAppURL(data_, [](const std::string& url) { global().openWebAddress(url); });
}
