// Calls of the web API: a JSON document goes to an https address, the answer comes back as one.
//
// An answer is an envelope, {"error":CODE,"data":…}, and reaches the caller as a completion: the code with the data.
// Without a usable envelope the caller gets -1 (no network, not sent, no document, no code) or -2 (nothing came within
// 10 s, or the server gave up with {"code":500}). Calls may overlap. Each is answered once, on the main thread.
#pragma once

#include "engine/time/calls.h"
#include "session/completion.h"
#include "session/socket/main_queue.h"
#include "session/web/transfers.h"

#include <map>

class Http : public Tracked {
public:
  static constexpr int timeout = 10;  // seconds

  // `authorities` is a PEM file of those whose servers are accepted; empty: the system's.
  explicit Http(const std::string& authorities);

  void Request(const std::string& url, const JSON& json, Completion next);

private:
  struct Waiting {
    Completion next;
    Call end;  // of the call's patience
  };
  void answer(int call, int error, const JSON& data);
  void read(int call, const JSON& reply);

  int calls_ = 0;
  std::map<int, Waiting> waiting_;
  SocketHandler handler_;
  Transfers transfers_;  // its thread uses the handler, so it ends first
};
