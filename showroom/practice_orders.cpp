/*
 * Sends an order as JSON to the address in CLIENT_PRACTICE and blocks until the reply has come,
 * which a promise carries from the callback to the waiting caller.
 */
#include "showroom/practice_orders.h"

#include "engine/time/lockstep.h"
#include "session/json/json.h"
#include "session/web/transfers.h"

#include <cstdlib>
#include <future>

static std::string practiceAddress() {
  const char* address = std::getenv("CLIENT_PRACTICE");
  // getenv gives null for an unset variable, and a std::string must not be made from null. Unset
  // and empty thus both mean that there is no practice service.
  return address ? address : "";
}

bool hasPractice() { return !practiceAddress().empty(); }

bool orderPractice(const ServerSettings& servers, const std::string& order) {
  if (!hasPractice()) return false;
  Transfers transfers(servers.tls.authorities);
  std::promise<std::string> answer;
  transfers.start({.url = practiceAddress(),
                   .json = order,
                   .longest = 10,
                   .finished = [&](Transfers::Outcome, std::string text) { answer.set_value(std::move(text)); }});
  Lead::settle();
  const JSON reply = JSON::Parse(answer.get_future().get());
  return reply && reply["error"].i() == 0;
}
