// What all players are told: the wins of others, and the good times. The words for both stand in "gameMessage.json".
//
// By itself, somebody wins about once a minute, and room 1 of game 1000 has a good time of five minutes in every half
// hour. Under a script both come only on order:
//
//   {"do": "announce"}                                      somebody wins in an open game
//   {"do": "announce", "record": {"content": "Hello"}}      any record; it gets an "id" and an "expire"
//   {"do": "goodTime", "in": 20, "seconds": 60}             for the logins from now on; it may also name "gameID",
//                                                           "roomNO" and "marqueeStarNO"
#pragma once

#include <vector>

#include "practice/core/domain.h"

namespace practice {

class Messages : public Domain {
public:
  explicit Messages(World& world);

private:
  JSON winOfAnother();
  void announce(const JSON& record);
  void letOthersWin();
  JSON goodTimes() const;
  JSON orderGoodTime(const JSON& order);

  const double startedAt_ = now();
  std::vector<JSON> news_, orderedGoodTimes_;
  int announced_ = 0;
};

}  // namespace practice
