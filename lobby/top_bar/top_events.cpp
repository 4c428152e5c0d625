// The part of the top bar that follows money which the server has moved.
#include "lobby/top_bar/top_ui.h"
#include "shell/common/common_manager.h"
#include "shell/common/payment_window.h"
#include "shell/root/global.h"
#include "shell/root/navigation.h"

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
  onUpdateAsset();
}

void TopUI::sendTopEventMarquee() {
  if (topEvent.empty() || isPlaying()) return;
  refreshMoney();
  topEvent.clear();
}
