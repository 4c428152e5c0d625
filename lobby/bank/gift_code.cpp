/*
 * Takes a typed code to the store model and turns the reply into gifts, a message or the general
 * error handling. OpenWindow sends guests to account binding and otherwise starts with an empty
 * input; ClickSendCode sends, answered sorts the result, and showGifts swaps the ticket for the
 * success window.
 */
#include "lobby/bank/gift_code.h"

#include "account/screens/bind_account_ui.h"
#include "engine/widgets/input.h"
#include "lobby/top_bar/top_ui.h"
#include "models/player/user.h"
#include "models/store/store.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"
#include "shell/widgets/reward_slots.h"
#include "shell/windows/window_manager.h"

namespace {

// The number becomes part of a text key, as in err207_msg, so a new refusal needs a text of that
// name and a test in `answered` besides its entry here.
enum CodeRefusal { Unknown = 201, Expired = 207, UsedAlready = 211 };

}  // namespace

void LobbyCodePrizeUI::describe(ClassTable<LobbyCodePrizeUI>& table) {
  table.base<WindowBase>()
      .field("input", &LobbyCodePrizeUI::input_)
      .field("ticket", &LobbyCodePrizeUI::ticket_)
      .field("success_window", &LobbyCodePrizeUI::success_window_)
      .field("grid", &LobbyCodePrizeUI::grid_)
      .operation("ClickSendCode", &LobbyCodePrizeUI::ClickSendCode);
}

void LobbyCodePrizeUI::OpenWindow() {
  if (user().login_type == User::LOGINTYPE::playNow) return offerBinding();
  input_->setText("");
  // showGifts leaves these two the other way round, so each opening sets them back.
  ticket_->show();
  success_window_->hide();
  Open();
}

void LobbyCodePrizeUI::offerBinding() {
  WindowManager::Confirm(*this, texts().message("accountBind_msg"), global().system_lan_json["btn_cancel"],
                         Window::Usual, texts().button("bindAccount_btn"), Window::Main, [this](bool binds) {
                           if (binds) bindAccountWindow().Open(*this, false, {});
                         });
}

void LobbyCodePrizeUI::ClickSendCode() {
  // Stops a second send while one is under way, and a send while the window manager still counts a
  // window of its own.
  if (isLoading() || WindowManager::count() > 0) return;
  if (input_->text().empty()) return alert("codeEmpty_msg");
  store().codeRedemption(*this, input_->text(), loading([this](int error, const JSON& reply) {
    answered(error, reply);
  }));
}

void LobbyCodePrizeUI::answered(int error, const JSON& reply) {
  if (error == 0) showGifts(reply["content"].json());
  else if (error == Unknown || error == Expired || error == UsedAlready) alert(formatText("err{0}_msg", error));
  else global().QOR->error_callback();
}

void LobbyCodePrizeUI::showGifts(const JSON& content) {
  topUI().refreshMoney();
  topUI().UpdateVip();

  RewardSlots::Amounts amounts = RewardSlots::amountsOf(content);
  // Special gifts are lumped together under items: two of one kind and three of another add 5.
  for (const auto& [name, special] : content["special"]) amounts[RewardSlots::items] += special["count"].l();
  ticket_->hide();
  success_window_->show();
  grid_->show(amounts);
  if (!isShowing()) Open();  // it was closed while the server answered
}
