/*
 * Opens the safe once its conditions are met, shows the choice or one of two panes, and passes the
 * amount that a pane hands over to the bank model. The answer comes back to this window as an
 * error code. A move that succeeded ends in celebrate, which redraws the balance at once; the top
 * bar and the profile follow when the success prompt calls back.
 */
#include "lobby/bank/safe_window.h"

#include "engine/base/owned.h"
#include "engine/motion/tweens.h"
#include "engine/sound/sound_source.h"
#include "engine/text/label.h"
#include "lobby/bank/safe_pane.h"
#include "lobby/top_bar/top_ui.h"
#include "models/bank/bank.h"
#include "models/player/user.h"
#include "profile/user/user_ui.h"
#include "session/facade/qor.h"
#include "shell/common/common_manager.h"
#include "shell/common/written.h"
#include "shell/root/global.h"
#include "shell/windows/window_manager.h"

namespace {

// A deposit tells only the first of these apart, a withdrawal only the other three. Any other code
// but 0 goes to error_callback.
enum Refusal { NotInTheWallet = 201, BadSecret = 204, WrongSecret = 205, NotInTheSafe = 208 };

void redrawProfile() {
  if (userWindow().isShowing()) userWindow().SetData();
}

}  // namespace

void LobbySafeUI::describe(ClassTable<LobbySafeUI>& table) {
  table.base<WindowBase>()
      .field("safe_obj", &LobbySafeUI::safe_obj_)
      .field("receive_obj", &LobbySafeUI::receive_obj_)
      .field("choice_obj", &LobbySafeUI::choice_obj_)
      .field("balance_lab", &LobbySafeUI::balance_lab_)
      .field("wheel", &LobbySafeUI::wheel_)
      .operation("ClickSafe", &LobbySafeUI::ClickSafe)
      .operation("ClickReceive", &LobbySafeUI::ClickReceive)
      .operation("CloseSafeOrReceive", &LobbySafeUI::CloseSafeOrReceive);
}

// The hooks have to be set before a pane can be pressed, since SafePane::clickMove calls move
// without a test of its own.
void LobbySafeUI::created() {
  safe_obj_->move = [this](std::int64_t amount) { saveGold(amount); };
  receive_obj_->move = [this](std::int64_t amount) { receiveGold(amount); };
}

// ---- opening and closing

void LobbySafeUI::OpenSafeUI() {
  if (isShowing()) return;
  if (user().vip() < user().vipCanSaveGold) return offerVip();
  if (bank().hasBalance()) return showDoor();
  // The answer need not have brought a balance, so hasBalance is asked again before the door is
  // shown. While a request is running, a further call does nothing.
  if (!isLoading()) bank().askBalance(*this, loading([this] { bank().hasBalance() ? showDoor() : alert("noBalance_msg"); }));
}

void LobbySafeUI::offerVip() {
  const TextTable table = texts();
  const std::string level = common().returnVipName(user().vipCanSaveGold, false);
  WindowManager::Confirm(*this, table.format("err201_format", level), table.button("err201Cancel_btn"), Window::Usual,
                         table.button("err201OK_btn"), Window::Main, [](bool buys) {
                           if (buys) common().OpenStore();
                         });
}

void LobbySafeUI::showDoor() {
  showBalance();
  showPane(nullptr);
  // The base is named outright: this class's own Open leads to OpenSafeUI and would come back
  // here. CloseSafeUI names it for the same reason.
  WindowBase::Open();
}

void LobbySafeUI::CloseSafeUI() {
  if (isShowing()) redrawProfile();
  WindowBase::Close();
}

void LobbySafeUI::showBalance() { balance_lab_->setText(goldText(static_cast<double>(bank().goldInCase))); }

// ---- the panes

void LobbySafeUI::showPane(SafePane* pane) {
  // Both panes are hidden first, so the one from last time cannot stay beside the new one.
  safe_obj_->node().hide();
  receive_obj_->node().hide();
  choice_obj_->setShown(!pane);
  if (pane) pane->Open();
}

void LobbySafeUI::ClickSafe() {
  if (user().userdata.have_safePW()) return showPane(safe_obj_.get());
  WindowManager::Confirm(*this, texts().message("noSecondPWD_msg"), global().system_lan_json["btn_cancel"],
                         Window::Usual, texts().button("noSecondPwdOK_btn"), Window::Main, [](bool sets) {
                           if (sets) common().Open("secondPwdUI");
                         });
}

void LobbySafeUI::ClickReceive() { showPane(receive_obj_.get()); }

void LobbySafeUI::CloseSafeOrReceive() {
  redrawProfile();
  showPane(nullptr);
}

// ---- the moves

void LobbySafeUI::saveGold(std::int64_t amount) {
  if (isLoading()) return;
  bank().deposit(*this, amount, loading([this](int error, const JSON&) {
    if (error == 0) celebrate("safe_msg00");
    else if (error == NotInTheWallet) alert("safeError201_msg", [this] { Close(); });
    else global().QOR->error_callback();
  }));
}

void LobbySafeUI::receiveGold(std::int64_t amount) {
  if (isLoading()) return;
  // Runs with the result of the security check; a code other than 0 ends the withdrawal without a
  // request. tell is carried along so that received can report the bank's verdict on the secret.
  const auto withdraw = [this, amount](int code, const std::string& secret, const TellSecurity& tell) {
    if (code != 0) return;
    bank().withdrawals(*this, amount, secret, loading([this, tell](int error, const JSON&) { received(error, tell); }));
  };
  common().OpenSecurity(owned(*this, withdraw));
}

void LobbySafeUI::received(int error, const TellSecurity& tellSecurity) {
  // A secret that was turned down goes back to the security check: 205 is told as 205. Code 208
  // means that only the amount was at fault, so the check is told 0 before the alert appears.
  if (error == BadSecret || error == WrongSecret) return tellSecurity(error);
  if (error != 0 && error != NotInTheSafe) return global().QOR->error_callback();
  tellSecurity(0);
  if (error == 0) return celebrate("receive_msg00");
  alert("receive_msg01", [this] {
    topUI().setGold(user().show_gold());
    CloseSafeOrReceive();
  });
}

void LobbySafeUI::celebrate(const char* message) {
  showBalance();
  wheel_->restart();
  wheel_->play();
  wheel_->node().get<SoundSource>()->play();
  promptSuccess(message, [this] {
    topUI().setGold(user().show_gold());
    redrawProfile();
    // CloseSafeUI would redraw the profile a second time, so the base is closed directly.
    WindowBase::Close();
  });
}
