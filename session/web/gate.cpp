/*
 * Each failed answer starts the next attempt: SetGate puts an address into the WebServer and asks
 * there, and the reply either ends the search through the callback or moves the index on and calls
 * SetGate again.
 */
#include "session/web/gate.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/engine.h"
#include "session/facade/qor.h"
#include "session/web/web_server.h"

namespace {

bool isOnThisMachine(const std::string& url) {
  return std::ranges::any_of(std::initializer_list<const char*>{"://localhost", "://127.", "://[::1]"},
                             [&](const char* start) { return url.find(start) != url.npos; });
}

}  // namespace

Gate::Gate(std::vector<std::string> gate_url) : gate_url_(std::move(gate_url)) {
  engine().device().setLoopbackCounts(std::ranges::any_of(gate_url_, isOnThisMachine));
}

void Gate::Install(QOR& qor, const std::string& platform, const std::string& version, Completion callback) {
  qor_ = &qor;
  platform_ = platform;
  version_ = version;
  callback_ = std::move(callback);
  gate_idx_ = 0;
  try_count_ = 0;
  if (gate_url_.empty()) {
    logError("no gate to go to: none is set by \"gates\" (CLIENT_GATES)");
    callback_(-1, nullptr);
    return;
  }
  SetGate();
}

void Gate::SetGate() {
  WebServer& server = *qor_->webserver;
  server.gate_host = gate_url_[gate_idx_];
  server.GateEntry(*this, platform_, version_, static_cast<int>(gate_idx_), [this](int error, const JSON& data) {
    // Only failures count. With two addresses the order is 0, 1, 0, 1; the fourth failure makes
    // the count 4 and is handed on. Of five addresses the last is not asked.
    if (error >= 0 || ++try_count_ > 3) return callback_(error, data);
    gate_idx_ = (gate_idx_ + 1) % gate_url_.size();
    SetGate();
  });
}
