// The page of a payment provider, for the player's browser: price and gold, Pay and Decline.
//
// It has a port of its own and speaks plain http, since no browser trusts the practice service's authority.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <thread>

#include "session/json/json.h"

namespace httplib {
class Server;
}

namespace practice {

class PayPage {
public:
  enum class Wish { Look, Pay, Decline };
  // Gives the record of that order as it stands afterwards; no document if there is none. Other threads call it.
  using Visit = std::function<JSON(const std::string& key, Wish wish)>;

  explicit PayPage(Visit visit);
  ~PayPage();

  std::string addressOf(const std::string& key) const;
  // Of one of the few small pages beside it: "events", "lottery", "register", "login".
  std::string addressOfNotice(const std::string& name) const;

private:
  std::unique_ptr<httplib::Server> server_;
  int port_;
  std::thread thread_;
};

}  // namespace practice
