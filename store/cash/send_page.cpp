/*
 * Sends gold to another player at a fee that depends on the levels of both. Receiver and rate
 * therefore change together: InitPlayer asks the gateway for the rate, and InitPlayerByFee stores
 * the pair and renews the quote. ClickOK copies quote, receiver and rate into an Order, and the
 * receipt, the password and the answer work on that copy, not on the page. A success writes
 * receiver and rate to the settings, from which Install restores them.
 */
#include "store/cash/send_page.h"

#include "engine/base/owned.h"
#include "engine/device/settings.h"
#include "engine/engine.h"
#include "engine/text/label.h"
#include "models/player/user.h"
#include "models/social/chat.h"
#include "models/store/send_to_player.h"
#include "models/store/store.h"
#include "shell/common/common_manager.h"
#include "shell/common/written.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/root/screens.h"
#include "shell/windows/window_manager.h"
#include "store/buy/store_texts.h"
#include "store/cash/amount_window.h"
#include "store/cash/cash_ui.h"
#include "store/cash/receipt_check.h"
#include "store/cash/receiver_entry.h"

namespace {

constexpr int notPossible = 210;

// The answers that go back to the password's window instead of to the page.
bool isWrongSecret(int code) { return code == 204 || code == 205; }

// The player's own gid is part of both keys, so accounts on one device do not share a receiver.
// For gid 123 the key is "KX_lastSendTargetID123".
std::string lastTargetID_key() { return formatText("KX_lastSendTargetID{0}", user().gid); }
std::string lastTargetFee_key() { return formatText("KX_lastSendTargetFee{0}", user().gid); }

// The page opens only with it, and it never closes again.
Store2Send2Player& gateway() { return *store().sendPlayer(); }

}  // namespace

void cashSend2PayerUI::describe(ClassTable<cashSend2PayerUI>& table) {
  table.base<cashGateWayUI>()
      .field("havePlayer_obj", &cashSend2PayerUI::havePlayer_obj_)
      .field("noPlayer_obj", &cashSend2PayerUI::noPlayer_obj_)
      .field("targetPlayer_lab", &cashSend2PayerUI::targetPlayer_lab_)
      .operation("ClickGold", &cashSend2PayerUI::ClickGold)
      .operation("ClickPlayer", &cashSend2PayerUI::ClickPlayer)
      .operation("ClickOK", &cashSend2PayerUI::ClickOK);
}

void cashSend2PayerUI::Install() {
  const Settings& settings = engine().settings();
  InitPlayerByFee(settings.text(lastTargetID_key()), Decimal(JSON::Value(settings.number(lastTargetFee_key()))));
  // Must follow InitPlayerByFee, which clears the flag. Without a stored receiver there is no rate
  // to check.
  isFeeRemembered_ = !targetID_.empty();
}

bool cashSend2PayerUI::isOffered() const { return store().sendPlayer() != nullptr; }

void cashSend2PayerUI::ReceiveBuySuccessEvent(const JSON& data) {
  WindowManager::Alert(texts().format("receive_format", data["senderGID"].str(), goldText(data["gold"].d())));
}

// ---- filling

void cashSend2PayerUI::InitData() {
  // Only the amount starts afresh; the receiver stays from one sending to the next.
  InitGold(std::max<std::int64_t>(gateway().returnMinPayout(), 0));
  showMoney();
  // Asked at each filling until a current rate has been found, because only InitPlayerByFee clears
  // the flag.
  if (isFeeRemembered_) checkRememberedFee();
}

// The levels and the server's table may have changed since, and it is today's fee that the server takes.
void cashSend2PayerUI::checkRememberedFee() {
  chat().getPlayerData(*this, targetID_, "", true, [this](const Chat::Card& card) {
    // The player may have chosen someone else while the card was on its way; a late answer must
    // not put the old receiver back.
    if (!card || card->gid != targetID_) return;
    const auto fee = gateway().returnFee(user().userdata.sales(), card->flag(USERDATA::salesTier) - '0');
    // Without a fee the remembered rate stays, and the next filling asks again.
    if (fee) InitPlayerByFee(card->gid, *fee);
  });
}

void cashSend2PayerUI::InitPlayer(const std::string& gid, int level) {
  const std::optional<Decimal> fee = gateway().returnFee(user().userdata.sales(), level);
  // No fee for this pair of levels means no change: the earlier receiver and rate stay on the
  // page.
  fee ? InitPlayerByFee(gid, *fee) : alert("sendFail_msg");
}

void cashSend2PayerUI::InitPlayerByFee(const std::string& gid, const Decimal& fee) {
  targetID_ = gid;
  fee_percent_ = fee;
  isFeeRemembered_ = false;
  targetPlayer_lab_->setText(gid);
  havePlayer_obj_->setShown(!gid.empty());
  noPlayer_obj_->setShown(gid.empty());
  // The chosen amount survives a change of receiver, but its fee has to follow the new rate.
  InitGold(quote().gold);
}

// ---- buttons

void cashSend2PayerUI::ClickGold() {
  const JSON::Value& divided = global().config.storeList_json["Send"]["divided"];
  const AmountWindow::Adding rules{.minPayout = gateway().returnMinPayout(),
                                   .maxPayout = gateway().returnMaxPayout(),
                                   .quickAmounts = gateway().returnAddList(),
                                   .dividedAbove = divided[0].l(),
                                   .divisor = divided[1].l()};
  hub().goldUI->OpenGoldAdd(quote().gold, rules, [this](std::int64_t gold) { InitGold(gold); });
}

void cashSend2PayerUI::ClickPlayer() {
  hub().playerUI->OpenWith(targetID_, [this](const std::string& gid, int level) { InitPlayer(gid, level); });
}

void cashSend2PayerUI::ClickOK() {
  if (!checkCanBuy()) return;
  // The gold is checked first, so a page lacking both gold and receiver speaks of the gold.
  if (goldRemain() < 0) return alert("remainNotEnough_msg");
  if (targetID_.empty()) return alert("setTargetIDEmpty_msg");
  const ReceiptCheck::Receipt receipt{.quote = quote(),
                                      .caption = texts().message("arrives"),
                                      .outcome = amountText(quote().gold),
                                      .whom = texts().message("receiver"),
                                      .where = targetID_,
                                      .logo = "default_avatar"};
  // Fixed here, before the password is asked for, so the order sent is the one on the receipt.
  hub().checkUI->OpenWith(receipt, [this, order = Order{quote(), targetID_, fee_percent_}] { askForPassword(order); });
}

// ---- sending

// The password's window takes no press until it has its answer, and stays open after a wrong password.
void cashSend2PayerUI::askForPassword(const Order& order) {
  const auto entered = [this, order](int state, const std::string& pwd, const std::function<void(int)>& closeSecurity) {
    // Any state but 0 sends nothing and leaves the page as it was.
    if (state != 0) return;
    gateway().Send(*this, order.quote, order.targetID, pwd, [this, order, closeSecurity](int code, const JSON&) {
      // A wrong password hands its code to the window, which stays open for another attempt, and
      // the page says nothing. Any other answer passes 0, and only then does the page report the
      // result.
      closeSecurity(isWrongSecret(code) ? code : 0);
      if (!isWrongSecret(code)) cashOutCallback(order, code);
    });
  };
  common().OpenSecurity(owned(*this, entered));
}

void cashSend2PayerUI::cashOutCallback(const Order& order, int code) {
  if (code == 0) tellSuccess(order);
  else if (code == Store::offline) tellOffline();
  else if (Store::isNoAnswer(code)) tellNoAnswer();
  else if (code == notPossible) alert("error210_msg");
  else if (code == Store2Send2Player::outOfBounds) tellBounds(order.quote.gold);
  else if (code == Store2Send2Player::notEnoughGold) alert("remainNotEnough_msg");
  else alert("sendFail_msg");
}

void cashSend2PayerUI::tellSuccess(const Order& order) {
  SetLastBuyTime();
  // Taken from the order and not from the page, so the stored receiver and rate are those of the
  // sending that succeeded.
  engine().settings().set(lastTargetID_key(), order.targetID);
  engine().settings().set(lastTargetFee_key(), order.fee_percent.toDouble());
  WindowManager::Prompt(texts().message("success_msg"));
  InitData();
  topBar()->refreshMoney();
}

// One code covers both bounds, so the amount decides which is named. With bounds of 100 and 5000,
// 50 gold is told 100 and 9000 is told 5000.
void cashSend2PayerUI::tellBounds(std::int64_t gold) {
  // A minimum of 0 is named as 1, so an amount of 0 is told the minimum and not the maximum.
  const std::int64_t smallest = std::max<std::int64_t>(gateway().returnMinPayout(), 1);
  if (gold < smallest) alertAmount("setGoldMinPayout_format", smallest);
  else alertAmount("setGoldMaxPayout_format", gateway().returnMaxPayout());
}
