/*
 * Asks the server to send a forgotten password and tells the player which number it went to, with
 * part of it hidden. The account comes from the login panel through openForget and can be edited
 * before clickSendPWD. Where the server can't help by phone, offerService points to customer
 * service instead, and closes the window.
 */
#include "account/screens/forgot_pwd_ui.h"

#include "account/auth.h"
#include "account/screens/refusals.h"
#include "engine/base/owned.h"
#include "engine/widgets/input.h"
#include "session/facade/qor.h"

namespace {

constexpr int noPhone = 211;
constexpr const char* placeholderTel = "886_0912345678";

constexpr Refusal<ForgotPwdUI> passwordRefusals[] = {{202, "forgetPwdNoFound_msg", nullptr}, {0, nullptr, nullptr}};

}  // namespace

void ForgotPwdUI::describe(ClassTable<ForgotPwdUI>& table) {
  table.base<WindowBase>()
      .field("account_input", &ForgotPwdUI::account_input_)
      .field("login_account_input", &ForgotPwdUI::login_account_input_)
      .operation("clickSendPWD", &ForgotPwdUI::clickSendPWD)
      .operation("clickService", &ForgotPwdUI::clickService);
}

// In "886_0912345678" the cut is at 3 and the number has 10 digits, so the 3 from position 4 on
// are starred. "1_123456" gives "(1) ***456", and "1_12345", one digit too short, "(1) *****".
std::string ForgotPwdUI::masked(const std::string& tel) {
  constexpr std::size_t hidden = 3, seenAtEnd = 3;
  const std::size_t cut = tel.find('_');
  if (cut == tel.npos) return tel;
  // The number ends at a second "_" if there is one. Without it the length comes out huge, and
  // substr stops at the end of the text.
  std::string number = tel.substr(cut + 1, tel.find('_', cut + 1) - cut - 1);
  // Without this test the subtraction below would wrap round for fewer than 6 digits.
  if (number.size() < hidden + seenAtEnd) number.assign(number.size(), '*');
  else number.replace(number.size() - hidden - seenAtEnd, hidden, hidden, '*');
  return formatText("({0}) {1}", tel.substr(0, cut), number);
}

void ForgotPwdUI::openForget() {
  account_input_->setText(login_account_input_->text());
  Open();
}

void ForgotPwdUI::clickSendPWD() {
  if (isLoading()) return;
  if (account_input_->text().empty()) alert("forgetPwdEmpty_msg");
  else forgetPWD(account_input_->text());
}

void ForgotPwdUI::forgetPWD(const std::string& account) {
  const auto answer = [this](int error, const JSON& reply) {
    // These two come before the table because they end in a question with a way on, not in a plain
    // message.
    if (error == tooOften) return offerService("forgetPwdTooMuch_msg");
    if (error == noPhone) return offerService("forgetPwdNoBind_msg");
    if (error != 0) return refuse(*this, error, passwordRefusals);
    const std::string tel = reply["tel"].exist() ? reply["tel"].str() : placeholderTel;
    WindowManager::Alert(texts().format("forgetSuccess_format", masked(tel)));
  };
  global().QOR->service<Auth>()->forgetPWD(account, loading(owned(*this, answer)));
}

void ForgotPwdUI::offerService(const char* reason) {
  // The second button, cancel, gives true. The window closes after either answer.
  const auto answer = [this](bool cancels) {
    if (!cancels) clickService();
    Close();
  };
  WindowManager::Confirm(*this, texts().message(reason), texts().button("forgetService_btn"), Window::Usual,
                         global().system_lan_json["btn_cancel"], Window::Usual, answer);
}

void ForgotPwdUI::clickService() { alert("forgetPwdPC_msg"); }
