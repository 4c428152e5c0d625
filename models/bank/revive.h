// Relief for a player who has lost everything: a few small grants a day, with a pause between two.
//
// The state is read at the first login. If that fails, the client knows no limits and leaves it to the server.
// Whether the player is poor enough stands in `VIPDATA::checkReviveUpBound`.
#pragma once

#include "models/login_part.h"
#include "session/facade/services.h"

class Revive : public Service, LoginPart {
public:
  explicit Revive(QOR& session) : LoginPart(session) {}

  int nextGetTime = 0;  // in server time
  int maxCount = 0;     // 0: this player gets none; negative: no limit
  int nowCount = 0;     // taken
  bool isDue() const;
  bool hasGrantsLeft() const { return maxCount < 0 || nowCount < maxCount; }

  void getReviveState(const Tracked& owner, std::function<void()> next);

  // Without an answer the session ends, and `next` doesn't come.
  static constexpr int notNow = 201;
  using TakeGrant = std::function<void(int error, std::int64_t gold, std::int64_t chip)>;
  void getRevive(const Tracked& owner, TakeGrant next);

private:
  void onFirstLogin(std::function<void()> done) override;
  void takeState(const JSON& reply);
};

// That of the present session.
Revive& revive();
