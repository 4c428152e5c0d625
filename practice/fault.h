// One thing to do wrong with the requests for a route or a file: as ordered (service.h), or as the weather has it.
#pragma once

#include <string>

namespace practice {

struct Fault {
  std::string kind;     // as in an order
  std::string route;
  std::string gameID;   // empty: whatever the game
  int times = 1;        // how often; 0: until it is forgotten
  double seconds = 0;
  std::string sample;
  std::string body;     // in place of the domain's answer; the domain isn't asked

  bool concerns(const std::string& game) const { return gameID.empty() || gameID == game; }
};

}  // namespace practice
