// The good times: periods in which one slot game gives extra rewards in one room. Each login brings their list.
//
// It tells which period is due for the marquee, which for the lobby's board, and which runs at a machine. All times are
// the server's.
#pragma once

#include <vector>

#include "models/login_part.h"
#include "session/facade/services.h"

class GParty : public GPartyService, LoginPart {
public:
  struct gPartyData {
    std::string gameID;
    int roomNO = 0;
    int marqueeStyle = 0;
    std::string marqueeKey;  // of its text in the marquee's table
    int start = 0, end = 0;
    int pieceLevel = -1;             // its stars, if it has any
    bool haveBeenMarqueeAd = false;  // or it is too late for that
    int lastAdTime = 0;              // on the board

    int type() const { return pieceLevel < 0 ? 0 : 1; }
  };
  static constexpr int gPartyBoardAdCD = 3;  // seconds before the board gets the same period again

  explicit GParty(QOR& session) : LoginPart(session) {}

  std::vector<gPartyData> gPartyList;
  // Adds the periods of open games that it doesn't know yet, and forgets those that are over.
  void initGpartyData(const JSON& goodTimeList, const JSON& bonusTimes) override;

  // The next period to be announced, which counts as announced from then on; null if none is due. The marquee gets a
  // period once, in its first 45 seconds; the board again and again. Neither gets one in its last 10 seconds.
  const gPartyData* takeForMarquee();
  const gPartyData* takeForBoard();

  // Null if none runs there now.
  const gPartyData* runningIn(const std::string& gameID, int room) const;

private:
  bool isWorthTelling(const gPartyData& period) const;
};

// That of the present session.
GParty& gparty();
