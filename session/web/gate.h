// Finds a gate that answers, before anything else talks to the servers.
//
// The addresses are tried in turn, four times at most. What the gate tells is in the session's WebServer afterwards.
#pragma once

#include "engine/base/ref.h"
#include "session/completion.h"

#include <string>
#include <vector>

class QOR;

class Gate : public Tracked {
public:
  explicit Gate(std::vector<std::string> gate_url);

  // `callback` gets the gate's own answer, or the last failure. It is not called any more when the Gate goes.
  void Install(QOR& qor, const std::string& platform, const std::string& version, Completion callback);

private:
  void SetGate();

  std::vector<std::string> gate_url_;
  std::size_t gate_idx_ = 0;
  int try_count_ = 0;
  QOR* qor_ = nullptr;
  std::string platform_, version_;
  Completion callback_;
};
