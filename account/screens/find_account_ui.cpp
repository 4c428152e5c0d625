/*
 * Asks for a phone number and lists the logins that the server knows for it. ClickNext sends the
 * number, findCallback sorts failure from success, and OpenAccount swaps the number panel for rows
 * from a pool. The checks made on the device report through findCallback as well, with codes of
 * their own, so one table words all refusals. Each row hands its text back to CopyEvent, which
 * fills the clipboard and the login panel.
 */
#include "account/screens/find_account_ui.h"

#include "account/screens/phone_entry.h"
#include "account/screens/refusals.h"
#include "account/startup/auth_ui.h"
#include "engine/device/device.h"
#include "engine/engine.h"
#include "engine/text/label.h"
#include "engine/widgets/input.h"
#include "session/facade/qor.h"
#include "session/web/web_server.h"
#include "shell/widgets/choose_object_ui.h"

namespace {

// ClickNext passes stateEmpty and phoneEmpty itself, and OpenAccount passes noAccount when a
// successful answer holds nothing to list.
enum Code { noAccount = 200, stateEmpty = 250, phoneEmpty = 251 };

constexpr Refusal<findAccountUI> findRefusals[] = {
    {noAccount, "noAccount_msg", nullptr},
    {stateEmpty, "stateEmpty_msg", nullptr},
    {phoneEmpty, "phoneEmpty_msg", nullptr},
    {0, nullptr, nullptr},
};

}  // namespace

void findAccountItemUI::describe(ClassTable<findAccountItemUI>& table) {
  table.field("copy_obj", &findAccountItemUI::copy_obj_)
      .field("account_lab", &findAccountItemUI::account_lab_)
      .operation("ClickCopy", &findAccountItemUI::ClickCopy);
}

// Rows are used again for other results, so text, hook and the visibility of the copy button are
// all set each time.
void findAccountItemUI::Init(const std::string& text, bool isFB, std::function<void(const std::string&)> copy) {
  account_ = text;
  copy_event_ = std::move(copy);
  account_lab_->setText(text);
  copy_obj_->setShown(!isFB);
}

void findAccountUI::describe(ClassTable<findAccountUI>& table) {
  table.base<WindowBase>()
      .field("authUI", &findAccountUI::authUI_)
      .field("chooser", &findAccountUI::chooser_)
      .field("login_account_input", &findAccountUI::login_account_input_)
      .field("phone_obj", &findAccountUI::phone_obj_)
      .field("account_obj", &findAccountUI::account_obj_)
      .field("item_obj", &findAccountUI::item_obj_)
      .field("entry", &findAccountUI::entry_)
      .field("phoneMsg_lab", &findAccountUI::phoneMsg_lab_)
      .operation("openChoose", &findAccountUI::openChoose)
      .operation("ClickNext", &findAccountUI::ClickNext)
      .operation("ClickPWD", &findAccountUI::ClickPWD);
}

bool findAccountUI::checkCanFind() { return PhoneEntry::hasCountries(); }

void findAccountUI::Open() {
  // Nothing is said to the player in this case.
  if (!checkCanFind()) return;
  // Each opening starts at an empty number, even if the window was closed on a list.
  entry_->clear();
  account_obj_->hide();
  phone_obj_->show();
  WindowBase::Open();
}

void findAccountUI::openChoose() { entry_->chooseCountry(*chooser_); }

void findAccountUI::ClickNext() {
  if (isLoading()) return;
  const std::string code = entry_->code(), number = entry_->number();
  // A code other than 0 goes to the refusals, where the data isn't read; nullptr is enough.
  if (code.empty()) return findCallback(stateEmpty, nullptr);
  if (number.empty()) return findCallback(phoneEmpty, nullptr);
  phoneMsg_lab_->setText(texts().format("phone_format", code, number));
  const auto answer = loading(std::bind_front(&findAccountUI::findCallback, this));
  global().QOR->webserver->findAccount(*this, code, number, answer);
}

void findAccountUI::findCallback(int err, const JSON& data) {
  err == 0 ? OpenAccount(data) : refuse(*this, err, findRefusals);
}

void findAccountUI::OpenAccount(const JSON& data) {
  struct Found {
    std::string text;
    bool isFB;
  };
  // Collected before anything is shown, because the pool needs the number of rows and an empty
  // result must leave the number panel in place.
  std::vector<Found> found;
  for (const auto& [position, entry] : data["list"]) {
    const std::string account = entry["account"].text(), fbid = entry["facebookID"].text();
    // An account wins over a Facebook id in the same entry, and an entry with neither is left out.
    // The three entries {account "abc1"}, {facebookID "77"} and {} give two rows, the second
    // without a copy button.
    if (!account.empty()) found.push_back({account, false});
    else if (!fbid.empty()) found.push_back({texts().format("facebook_format", fbid), true});
  }
  if (found.empty()) return findCallback(noAccount, nullptr);
  phone_obj_->hide();
  account_obj_->show();
  // `found` is local and captured by reference, so this function may run during fill but not
  // later. What a row keeps is its own text and a hook bound to `this`.
  rows_.fill(*item_obj_, found.size(), [&](findAccountItemUI& row, int i) {
    const Found& one = found[static_cast<std::size_t>(i)];
    row.Init(one.text, one.isFB, std::bind_front(&findAccountUI::CopyEvent, this));
  });
}

void findAccountUI::CopyEvent(const std::string& account) {
  engine().device().setClipboard(account);
  login_account_input_->setText(account);
  promptSuccess("copySuccess_msg");
}

void findAccountUI::ClickPWD() {
  // This window goes first, so that it doesn't stay open over the page for the password.
  Close();
  authUI_->OpenWebviewForgetPassword();
}
