// The daily login reward: gold for each day of a streak, of which today's can be taken once.
//
// The table is asked for at the first login, which does not wait for it. Until it has come there is nothing to take.
#pragma once

#include <cstdint>
#include <vector>

#include "models/login_part.h"
#include "session/facade/services.h"

struct LOGINREWARD {
  int day = 0;  // from 1
  std::int64_t gold = 0;
  bool haveGet = false;
};

class ActivityLoginReward : public Tracked {
public:
  explicit ActivityLoginReward(QOR& session) : qor_(session) {}

  std::vector<LOGINREWARD> rewards;

  void getInfo();  // a failure changes nothing
  bool canOpenReward() const { return todayHaveReward_; }
  // Takes today's into the wallet. A second call while that goes on is dropped, and never answered.
  void getReward(const Tracked& owner, Completion next);

private:
  void markTaken();

  QOR& qor_;
  bool todayHaveReward_ = false, loadingLock_ = false;
};

class ActivityNew : public Service, LoginPart {
public:
  explicit ActivityNew(QOR& session) : LoginPart(session), loginReward(session) {}

  ActivityLoginReward loginReward;

private:
  void onFirstLogin(std::function<void()> done) override;
};

// That of the present session.
ActivityLoginReward& loginReward();
