// The gold bar, a game that is played for gems: its events, from the game information of the first login, and its spin.
// No screen shows it.
#pragma once

#include <vector>

#include "models/login_part.h"
#include "session/facade/services.h"

struct GoldMaryEventData {
  enum Type { untyped = -1, other, piece };
  struct Row {
    int roomNo = 0;
    Type type = untyped;
    int min = 0, max = 0;

    int prizeItem() const { return min == max ? min : 0; }  // the prize, where it is fixed
  };

  int bet = 0;
  std::vector<Row> paytable;
};

class GoldMary : public Service, LoginPart {
public:
  explicit GoldMary(QOR& session) : LoginPart(session) {}

  std::vector<GoldMaryEventData> eventList;
  void InitData();

  void MacSpin(const Tracked& owner, int betlevel, Completion next);

private:
  void onFirstLogin(std::function<void()> done) override;
};

// That of the present session.
GoldMary& goldMary();
