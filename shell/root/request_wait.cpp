#include "shell/root/request_wait.h"

#include "session/facade/qor.h"
#include "session/socket/network.h"
#include "shell/root/global.h"
#include "shell/windows/window_manager.h"

void RequestWait::startREQ(bool /*important*/) {
  ++loadingCount_;
  if (!std::exchange(isTiming_, true)) time_ = 0;
}

void RequestWait::endReq() {
  loadingCount_ = std::max(loadingCount_ - 1, 0);
  isTiming_ = false;
  if (loadingCount_ == 0) isWaiting_ = false;
  if (close_ && !isNeeded()) std::exchange(close_, {})();  // at once: whoever hears the answer may have a message
}

void RequestWait::reqDoneEvent(bool doneAll) {
  if (doneAll) loadingCount_ = 0;
  endReq();
}

std::function<void()> RequestWait::keepOpen() {
  ++holders_;
  return [this] { --holders_; };
}

void RequestWait::step(double seconds) {
  if (isTiming_ && (time_ += seconds) >= patience) {
    isTiming_ = false;
    if (NetWorkManager::isConnect()) isWaiting_ = true;  // else nothing will come
  }
  if (close_ && !isNeeded()) std::exchange(close_, {})();
  if (!close_ && (isWaiting_ || holders_ > 0) && !global().errorWindowIsOpen) {
    close_ = WindowManager::Loading(global().system_lan_json["waitNetWork_msg"]);
  }
}

// A box that is open when the session gets lost stays until the session is back.
bool RequestWait::isNeeded() const {
  return isWaiting_ || holders_ > 0 || (global().QOR && global().QOR->road.isOnItsWay());
}
