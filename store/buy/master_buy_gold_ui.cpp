/*
 * Asks for the pending transfers on opening, and the answer decides between the form for a new
 * order and a message about a transfer from the master that is still under way. From the form,
 * clickBuy sends the amount, keeps it for the next proposal and closes. For a pending transfer the
 * window closes at once and the rest happens in boxes, where the player may accept it. The list
 * request and the order share one loading state, so neither is sent while the other waits.
 */
#include "store/buy/master_buy_gold_ui.h"

#include "engine/device/settings.h"
#include "engine/engine.h"
#include "engine/text/label.h"
#include "models/bank/sell_gold.h"
#include "models/player/user.h"
#include "models/store/store.h"
#include "session/socket/network.h"
#include "shell/common/common_manager.h"
#include "shell/common/written.h"
#include "shell/widgets/amount_field.h"
#include "shell/windows/window_manager.h"
#include "store/buy/buy_ui.h"
#include "store/buy/store_texts.h"

namespace {

// Passed to buyErrorMsg for an amount below 1; the same number as PageKind::Amount.
constexpr int noAmount = 399;

// The gid is part of the key, so players who share a device keep separate amounts: gid 57 gives
// "GID57LASTBUYVALUE".
std::string lastKey() { return formatText("GID{0}LASTBUYVALUE", user().gid); }

BuyUI& storeWindow() { return *common().window<BuyUI>("store"); }

}  // namespace

void MasterBuyGoldUI::describe(ClassTable<MasterBuyGoldUI>& table) {
  table.base<WindowBase>()
      .field("loading_obj", &MasterBuyGoldUI::loading_obj_)
      .field("form", &MasterBuyGoldUI::form_)
      .field("masterName_lab", &MasterBuyGoldUI::masterName_lab_)
      .field("buy_input", &MasterBuyGoldUI::buy_input_)
      .field("upbound", &MasterBuyGoldUI::upbound_)
      .field("defaultBuy_value", &MasterBuyGoldUI::defaultBuy_value_)
      .operation("clickBuy", &MasterBuyGoldUI::clickBuy);
}

void MasterBuyGoldUI::Open() {
  WindowBase::Open();
  form_->hide();
  loading_obj_->show();
  // If the window is opened again during a request, no second one is sent; the answer to the first
  // then finds the window showing and fills it.
  if (!isLoading()) goldTransfer().updateTransferList(*this, loading([this] { transfersArrived(); }));
}

void MasterBuyGoldUI::transfersArrived() {
  // The player may have closed the window while the list was on its way; then neither the form nor
  // a box may appear.
  if (!isShowing()) return;
  const auto& pending = goldTransfer().transferingList;
  const auto open = std::ranges::find(pending, user().userdata.masterGID, &Send::TRANSFERDATA::senderGID);
  if (open == pending.end()) return showForm();
  Close();
  tellOfPendingTransfer(*open);
}

void MasterBuyGoldUI::showForm() {
  loading_obj_->hide();
  form_->show();
  masterName_lab_->setText(user().userdata.masterName);
  buy_input_->setUpbound(upbound_);
  // An amount that is already in the field stays. Otherwise the saved one is proposed, and a saved
  // 0 gives way to defaultBuy_value_.
  if (buy_input_->value() > 0) return;
  const int last = engine().settings().whole(lastKey());
  buy_input_->setValue(last != 0 ? last : defaultBuy_value_);
}

// Only in the state "WAIT_RECEIVER" is it the player's turn; in other states a plain alert with
// the amount is enough.
void MasterBuyGoldUI::tellOfPendingTransfer(const Send::TRANSFERDATA& transfer) {
  const std::string amount = texts().format("pending_format", goldText(static_cast<double>(transfer.gold)));
  if (transfer.state != "WAIT_RECEIVER") {
    return void(WindowManager::Alert(texts().message("waitForMaster_msg"), amount));
  }
  // The transfer is copied, since the reference leads into transferingList, which may change
  // before the player answers. Accepting hangs on the answer false; true leaves the transfer
  // pending.
  const auto answer = [this, transfer](bool isRight) {
    if (!isRight) accept(transfer);
  };
  WindowManager::Confirm(*this, texts().message("buyWindow_isBuying_msg"), texts().button("buyMsg_btn"), Window::Main,
                         texts().button("btn_ok"), Window::Usual, answer, amount);
}

// The gold may be faster than the answer. Then its own message has told all.
void MasterBuyGoldUI::accept(const Send::TRANSFERDATA& transfer) {
  // Shared, because both callbacks run after this method has returned and must see the same flag.
  const auto hasCome = std::make_shared<bool>(false);
  // Listening starts before the request is sent, so a push that overtakes the answer is not
  // missed. Pushes with another code or from another sender do not count.
  Listening arrival = store().onOfficialPayPushEvent.add(
      *this, [hasCome, sender = transfer.senderGID](const std::string& code, const JSON& data) {
        if (code == "Send2Player" && data["senderGID"].str() == sender) *hasCome = true;
      });
  goldTransfer().transferAgree(*this, transfer.transferCode, [=, this](int error, const std::string&) mutable {
    arrival.leave();
    if (!*hasCome) alert(error == 0 ? "accepted_msg" : "notAccepted_msg");
  });
}

void MasterBuyGoldUI::clickBuy() {
  if (isLoading()) return;
  const auto amount = static_cast<int>(buy_input_->value());
  if (amount < 1) return storeWindow().buyErrorMsg(noAmount);
  if (!NetWorkManager::isConnect()) return storeWindow().buyErrorMsg(Store::offline);
  sellGold().buyGold(*this, amount, loading([this, amount](int error, const JSON&) {
    if (Store::isNoAnswer(error)) return void(WindowManager::Alert(storeTexts().message("noAnswer_msg")));
    if (error != 0) return storeWindow().buyErrorMsg(error);
    // Reached only on success. After an error or no answer the old amount stays saved and the
    // window stays open.
    engine().settings().set(lastKey(), amount);
    Close();
    promptSuccess("buy_success_msg");
  }));
}
