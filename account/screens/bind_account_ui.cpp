/*
 * Gives the player of the present session an account with a password, or a Facebook login. The
 * form and the Facebook button both send their request through `setting()` and end in
 * bindErrorCallBack. That looks a refusal up in accountRefusals; a success is stored in
 * LoginMemory, shown in the settings window and announced by a prompt. What the opener asked to
 * have run waits in bindOkCallback_ until that prompt is done, and Close drops it.
 */
#include "account/screens/bind_account_ui.h"

#include "account/login_memory.h"
#include "account/screens/refusals.h"
#include "engine/base/owned.h"
#include "engine/widgets/input.h"
#include "models/player/setting.h"
#include "models/player/user.h"
#include "shell/common/common_manager.h"
#include "shell/root/client_config.h"
#include "shell/services/agency_manager.h"

namespace {

constexpr int boundAccountStep = 4;

// 202 has no message here because offerRegister asks with a text of its own. 201 ends in Close, so
// the opener's callback is dropped with it.
constexpr Refusal<bindAccountNewUI> accountRefusals[] = {
    {201, "bindTooMuch_msg", &bindAccountNewUI::CloseWindow},
    {202, nullptr, &bindAccountNewUI::offerRegister},
    {203, "bindFail_msg", nullptr},
    {204, "formatError_msg", nullptr},
    {205, "pwdError_msg", nullptr},
    {206, "accountExistError_msg", nullptr},
    {0, nullptr, nullptr},
};

// A second way to log in leaves the first as the one that is repeated.
void remember(const JSON& reply) {
  // What is stored depends on the login type that the user has when the reply comes, not on the
  // button that was clicked.
  LoginMemory::setBound(user().login_type);
  // Anything but 0 leaves the stored account, password and Facebook id as they were.
  if (reply["isSecondBind"].i() != 0) return;
  const JSON::Value& sign = reply["bindData"]["info"]["sign"];
  if (user().login_type == User::LOGINTYPE::FB) return LoginMemory::setFbid(sign["facebookID"].str());
  LoginMemory::setAccount(sign["account"].str());
  LoginMemory::setPassword(sign["password"].str());
}

}  // namespace

bindAccountNewUI& bindAccountWindow() { return *common().window<bindAccountNewUI>("bindAccount"); }

void bindAccountNewUI::describe(ClassTable<bindAccountNewUI>& table) {
  table.base<WindowBase>()
      .field("regAccount_input", &bindAccountNewUI::regAccount_input_)
      .field("regPWD_input", &bindAccountNewUI::regPWD_input_)
      .field("regRePWD_input", &bindAccountNewUI::regRePWD_input_)
      .field("box", &bindAccountNewUI::box_)
      .field("facebook_btn", &bindAccountNewUI::facebook_btn_)
      .operation("clickGoRegister", &bindAccountNewUI::clickGoRegister)
      .operation("clickClearRegister", &bindAccountNewUI::clickClearRegister)
      .operation("clickFBLogin", &bindAccountNewUI::clickFBLogin);
}

void bindAccountNewUI::Open() { Open(*this, top() != nullptr, {}); }

void bindAccountNewUI::Open(const Tracked& owner, bool isSecondWindow, std::function<void()> callback) {
  const auto next = owned(owner, std::move(callback));
  // Someone with an account has nothing to bind here: the callback runs and no window appears.
  if (user().login_type == User::LOGINTYPE::QOR) return next();
  // Set here and not in clickOpenRegister, which offerRegister uses too: a form that is opened
  // again after a refusal still has its callback.
  bindOkCallback_ = next;
  clickOpenRegister();
  setMask(isSecondWindow);
}

// Empties the inputs and fits the box to what it holds: 648 high with the Facebook button, 588
// without. A guest on an operator without Facebook gets 588.
void bindAccountNewUI::clickOpenRegister() {
  clickClearRegister();
  const bool offersFacebook = user().login_type == User::LOGINTYPE::playNow && allowsFacebook();
  facebook_btn_->setShown(offersFacebook);
  box_->setSize({box_->size().x, offersFacebook ? 648.0f : 588.0f});
  // The base class has to be named. A plain Open() would come back here through the overrides
  // without end, and would replace the waiting callback by an empty one.
  WindowBase::Open();
}

bool bindAccountNewUI::allowsFacebook() {
  const JSON::Value& buttons = global().config.appIntroduce_json["auth"]["loginBtns"];
  const auto isIt = [](const JSON::Pair& button) { return button.value.str() == "facebook"; };
  // An empty list means no restriction, so Facebook is allowed. A list with entries allows it if
  // one of them is "facebook".
  return buttons.empty() || std::ranges::any_of(buttons, isIt);
}

void bindAccountNewUI::Close() {
  bindOkCallback_ = nullptr;
  WindowBase::Close();
}

void bindAccountNewUI::clickClearRegister() {
  for (const Ref<Input>& input : {regAccount_input_, regPWD_input_, regRePWD_input_}) input->setText("");
}

void bindAccountNewUI::clickGoRegister() {
  if (isLoading()) return;
  const std::string account = regAccount_input_->text();
  const std::string password = regPWD_input_->text(), repeat = regRePWD_input_->text();
  // The inputs are checked before a request is made; what was typed stays in them after either
  // message.
  if (account.empty() || password.empty() || repeat.empty()) return alert("formatError_msg");
  if (password != repeat) return alert("registerPwsNoSame_msg");
  const AgencyManager& agency = global().agencyManager;
  setting().bindAccount(*this, global().Language, account, password, "", agency.getNowAgency(),
                        agency.getNowChannelCode(),
                        loading(std::bind_front(&bindAccountNewUI::bindErrorCallBack, this)));
}

void bindAccountNewUI::clickFBLogin() {
  if (isLoading()) return;
  // Wrapped before the Facebook check and handed on to bindFB, so that the check and the binding
  // share one answer.
  const auto answer = loading(std::bind_front(&bindAccountNewUI::bindErrorCallBack, this));
  global().checkFbState(owned(*this, [this, answer] {
    const AgencyManager& agency = global().agencyManager;
    setting().bindFB(*this, global().Language, agency.getNowAgency(), agency.getNowChannelCode(), answer);
  }));
}

void bindAccountNewUI::bindErrorCallBack(int err, const JSON& data) {
  if (err != 0) return refuse(*this, err, accountRefusals);
  remember(data);
  // The settings window may not exist; if it does, it has to show what is bound now.
  if (SharedWindow* settings = common().window("setting")) settings->Install();
  successMsg();
}

void bindAccountNewUI::successMsg() {
  promptSuccess("bindSuccess_msg", [this] {
    user().setRookie(boundAccountStep);
    // Taken out before Close, which would empty it. It runs after Close, so a callback that opens
    // this window again isn't undone.
    const auto next = std::exchange(bindOkCallback_, nullptr);
    Close();
    // Empty when clickFBLogin was called without opening the window.
    if (next) next();
  });
}

void bindAccountNewUI::offerRegister() {
  // Confirm gives true for its second button, which is the one that declines here. Declining
  // changes nothing in the form; going on empties it.
  const auto answer = [this](bool declines) {
    if (!declines) clickOpenRegister();
  };
  WindowManager::Confirm(*this, texts().message("bindErrorNoAccount_msg"), texts().button("bindErrorNoAccountleft_btn"),
                         Window::Usual, texts().button("bindErrorNoAccountright_btn"), Window::Usual, answer);
}
