// The part of the root that asks and warns the player.
#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/engine.h"
#include "engine/nodes/stage.h"
#include "session/facade/qor.h"
#include "session/socket/network.h"
#include "shell/root/global.h"
#include "shell/root/navigation.h"
#include "shell/root/way_back.h"
#include "shell/windows/window_manager.h"

// ---- the end of a session

// An alert that ends the session. Whatever button closes it, the login scene comes next.
struct Global::SessionAlert {
  std::string text, tip;
  std::function<void()> closed;
  bool offersService = false;  // a second button calls the customer service
  std::string sign;
};

void Global::endSession(const SessionAlert& alert) {
  // One alert at a time: a further one is dropped, its `closed` included. The alert for a missing
  // network holds the same flag, so the end of a session reported meanwhile is dropped too.
  if (errorWindowIsOpen) return;
  errorWindowIsOpen = true;
  closeSession();
  // Copies `closed` instead of referring to `alert`, which is the caller's temporary and gone by
  // the time a button is pressed.
  const auto leave = [this, closed = alert.closed] {
    if (closed) closed();
    errorWindowIsOpen = false;
    uiGoToGate();
  };
  if (alert.offersService) {
    const auto answer = [this, leave](bool cancelled) {
      if (!cancelled) CallService();
      leave();
    };
    const TextTable& texts = system_lan_json;
    WindowManager::Confirm(*this, alert.text, texts["btn_service"], Window::Usual, texts["btn_cancel"], Window::Usual,
                           answer);
  } else {
    WindowManager::Alert(*this, {.content = alert.text, .tip = alert.tip, .next = leave, .sign = {alert.sign}});
  }
  // Closes an idle warning that is still open. The member is emptied first, so that the warning is
  // closed only once.
  if (const auto close = std::exchange(closeIdleWarning_, {})) close();
}

void Global::reqWarnEvent(const std::string& msg) {
  if (!msg.empty()) logWarning("the session has failed: ", msg);
  // When this gives true, the failure ends here without an alert, and the session is not closed.
  if (WayBack::fail()) return;
  endSession({.text = system_lan_json["error_msg"], .closed = [this] { loadingShotDown(); }});
}

void Global::actWarnEvent() { endSession({.text = system_lan_json["act15Min_msg"]}); }

void Global::doubleLogin() { endSession({.text = system_lan_json["doubleLogin_msg"], .sign = "sign_device"}); }

void Global::pushMsgWindow(const std::string& msg, const std::string& tip) {
  endSession({.text = msg, .tip = tip, .sign = "sign_service"});
}

void Global::assetErrorEvent() { endSession({.text = system_lan_json["assetError_msg"], .offersService = true}); }

void Global::checkPlayerIsLogin(std::function<void(bool)> next) {
  QOR->Act([this, next = std::move(next)](int error) {
    // The caller hears of the failure before the session is closed.
    next(error == 0);
    if (error != 0) actWarnEvent();
  });
}

// ---- without network

void Global::noNetWorkEvent() {
  // What has failed waits in the session's list, behind whichever alert is there.
  sessionWaits_ = true;
  // The empty action adds nothing to `waitForNetwork_`; `sessionWaits_` alone remembers that the
  // session has to be brought back.
  noNetWorkEvent_noReconnect({});
}

void Global::noNetWorkEvent_noReconnect(std::function<void()> next) {
  // Queued before the flag is looked at, so that the action is not lost when an alert is open
  // already.
  if (next) waitForNetwork_.push_back(std::move(next));
  if (errorWindowIsOpen) return;
  errorWindowIsOpen = true;
  // The login is given up only if actions are waiting; a call from `noNetWorkEvent` with an empty
  // list leaves it as it is.
  if (QOR && !waitForNetwork_.empty()) QOR->isLogin = false;
  const auto tryAgain = [this] {
    errorWindowIsOpen = false;
    // Still offline: the same alert opens again. The flag had to be cleared first, or the call
    // would return at once, and the empty action keeps the list from growing with each attempt.
    if (!NetWorkManager::isConnect()) return noNetWorkEvent_noReconnect({});
    // The list is taken out before it is walked, since an action that fails again may queue itself
    // anew. It then waits for the next alert and doesn't disturb this loop.
    for (const auto& waiting : std::exchange(waitForNetwork_, {})) waiting();
    if (std::exchange(sessionWaits_, false)) bringSessionBack();
  };
  const std::string text = system_lan_json["noNetWork_msg"];
  WindowManager::Alert(*this, {.content = text, .next = tryAgain, .sign = {"sign_offline"}});
}

void Global::bringSessionBack() {
  // At the login the start scene checks the state itself, and the session is not asked to
  // reconnect.
  if (navigation.state == NOWSTATE::AUTH) {
    auto* start = engine().stage().scene().getInDescendants<StartScene>();
    if (start) start->CheckLoginState();
    return;
  }
  QOR->reConnect2Target();
  const NOWSTATE state = navigation.state;
  // Only the two states of a plugin game need this second step; elsewhere the session's own
  // reconnection is enough.
  if (state == NOWSTATE::PLUGINGAME_IDLE || state == NOWSTATE::PLUGINGAME_PLAY) reconnectToTarget();
}

// ---- questions and notices

void Global::exitQOR(const Navigation::Leave& answer) {
  const TextTable& texts = system_lan_json;
  // The window gives true for its second button, which is "exit_no" here, so false means to quit.
  const auto choose = [answer](bool stay) {
    if (!stay) engine().quit();
    else if (answer) answer(nullptr, false);
  };
  WindowManager::Confirm(*this, texts["exit_msg"], texts["exit_yes"], Window::Leave, texts["exit_no"], Window::Usual,
                         choose, navigation.unfinished);
}

void Global::checkLoadCount(int count, std::function<void(int)> callback) {
  // Counts 0 to 2 go on with 0 and without a window; from 3 on the player sees the alert first,
  // and the answer is 1.
  if (count < 3) return callback(0);
  WindowManager::Alert(*this, system_lan_json["downloadBundleErr_msg"], [callback] { callback(1); });
}

void Global::reDownloadAct(std::function<void(bool)> callback) {
  WindowManager::Confirm(*this, system_lan_json["reDownloadAct_msg"], std::move(callback));
}

void Global::serverBusy(std::function<void()> next) {
  WindowManager::Prompt(*this, system_lan_json["serverBusy_msg"], true, std::move(next));
}

void Global::NoFunctionAction(std::function<void()> next) {
  WindowManager::Alert(*this, system_lan_json["noFunction_msg"], std::move(next));
}

void Global::CallService() {
  std::string number = system_lan_json["serviceTEL"];
  // Keeps digits and plus signs only, so that a number may be written for reading: "+1 (23) 4-5"
  // becomes "+12345".
  std::erase_if(number, [](char sign) { return sign != '+' && (sign < '0' || sign > '9'); });
  engine().device().openAddress("tel://" + number);
}

void Global::openWebAddress(const std::string& url) {
  // Only these two beginnings, in small letters, reach the device. An empty address is passed over
  // silently; for others the log gets the part before the first colon, or the whole text if it has
  // none.
  if (url.starts_with("https://") || url.starts_with("http://")) engine().device().openAddress(url);
  else if (!url.empty()) logWarning("refused to open an address of the kind \"", url.substr(0, url.find(':')), "\"");
}
