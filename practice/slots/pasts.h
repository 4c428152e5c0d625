// What a machine tells of its past: how many spins its last mega wins and features took, and the replays of the wins.
// Each begins with a past that is made up; the spins of players carry it on.
#pragma once

#include <map>

#include "practice/slots/machines.h"

namespace practice {

class Pasts : public Domain {
public:
  explicit Pasts(World& world);

  // `record` is the replay of a round.
  void count(const MachineSeat& seat, const JSON& record, double win, const std::string& replayID);
  // The replay of a made-up win, drawn by the machine's game, with its amount as "win". No document for any other id.
  JSON replay(const MachineSeat& seat, const std::string& replayID);

private:
  struct Column {
    std::vector<int> spins;  // since the last win, then those that the three before it took
    void count(bool hasWon);
    JSON told() const;
  };
  struct Past {
    Column megaWins, features;
    std::vector<std::string> replayIDs{"past-1", "past-2", "past-3"};
    std::map<std::string, JSON> drawn;
    int count = 0;
  };
  Past& of(const MachineSeat& seat);
  JSON tell(Call& call);
  JSON drawWin(const MachineSeat& seat);

  std::map<std::string, Past> pasts_;  // by the seat's id
};

}  // namespace practice
