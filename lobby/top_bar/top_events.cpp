// The part of the top bar that follows the server: announcements, mail, and money that it has moved.
#include "lobby/top_bar/top_menu.h"
#include "lobby/top_bar/top_ui.h"
#include "models/bank/send.h"
#include "models/social/mail.h"
#include "models/social/marquee.h"
#include "models/store/store.h"
#include "session/facade/qor.h"
#include "shell/common/common_manager.h"
#include "shell/common/payment_window.h"
#include "shell/root/global.h"
#include "shell/root/navigation.h"
#include "shell/windows/window_manager.h"
#include "social/marquee_ui.h"

namespace {

// The common window that tells the player of each kind of event.
constexpr std::pair<std::string_view, const char*> tellers[] = {
    {"BUY", "store"},
    {"Send2Player", "cash"},
    {"CASHOUT_FAIL", "cash"},
};

// A win that is being shown must not be given away by the counters.
bool isPlaying() {
  const NOWSTATE state = global().navigation.state;
  return state == NOWSTATE::MAC_PLAY || state == NOWSTATE::PLUGINGAME_PLAY;
}

}  // namespace

void TopUI::listenToMessages() {
  const auto onReceiveMarquee = [this](int delay, const Marquee::MARQUEE_DATA& data) {
    if (data.type > 1) return;
    const auto playMarquee = [this, data] { marqueeUI_->EmergencyMsg(data.content, data.type); };
    if (delay < 1) playMarquee();
    else after(delay, playMarquee);
  };
  for (Listening& earlier : listening_) earlier.leave();
  Send& transfers = goldTransfer();
  listening_ = {marquee().onReceivePushMarquee.add(*this, onReceiveMarquee),
                transfers.onSendMsgCountChange.add(*this, [this](int count) { menu_->onSendMsgNew(count); }),
                transfers.onReceiveMsgCountChange.add(*this, [this](int count) { menu_->onReceiveMsgNew(count); }),
                mail().onCountValueChange.add(*this, [this](int count) { menu_->onMailNew(count); }),
                store().onOfficialPayPushEvent.add(*this, std::bind_front(&TopUI::updateTopValue, this)),
                global().QOR->loggedInAgain.add(*this, [this] { followLogin(); })};
  marqueeUI_->Install();
  marquee().announceGoodTimes();
  menu_->onSendMsgNew(transfers.pendingCount());
  menu_->onReceiveMsgNew(transfers.requestCount());
  menu_->onMailNew(mail().newMail());
}

// Gold may have come while the line was down. At a machine the login knows what a running spin will win.
void TopUI::followLogin() {
  if (global().navigation.isInLobby()) refreshMoney();
}

void TopUI::updateTopValue(const std::string& code, const JSON& data) {
  topEvent = code;
  sendTopEventView(data);
}

void TopUI::sendTopEventView(const JSON& data) {
  if (isPlaying()) return;
  refreshMoney();
  const std::string code = std::exchange(topEvent, "");
  for (const auto& [kind, name] : tellers) {
    if (kind != code) continue;
    if (auto* teller = common().window<PaymentWindow>(name)) teller->onPayment(code, data);
    return;
  }
  if (const std::string notice = marquee().text("updateAsset"); !notice.empty()) WindowManager::Alert(notice);
}

void TopUI::sendTopEventMarquee() {
  if (topEvent.empty() || isPlaying()) return;
  refreshMoney();
  topEvent.clear();
}
