// Asks the player's master for gold. What the master then sends arrives like any other transfer.
#pragma once

#include "models/login_part.h"
#include "session/facade/services.h"

class SellGold : public Service, LoginPart {
public:
  explicit SellGold(QOR& session) : LoginPart(session) {}

  // An amount below 1 or beyond 32 bits is answered with `badAmount` at once, and nothing is sent.
  static constexpr int badAmount = 401;
  void buyGold(const Tracked& owner, std::int64_t amount, Completion next);
};

// That of the present session.
SellGold& sellGold();
