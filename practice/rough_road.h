// What rough weather (engine/script/weather.h) does between the domains and the wire. No domain knows of it.
//
// It never does what no server may: money stays right, a connection sends in order, a request is answered once.
// What may be spared or said twice stands beside the samples of each domain, in one file "rough/DOMAIN.json" with a line
// for each route or push:
//
//   "web/transaction/deposit": {"spares": ["player.*"]}
//   "push/JP": {"twice": true}
//   "push/BETINFO": {"twice": true, "until": ["ROUNDINFO", "exitTable"]}
//   "tables/sicBo.tableHandler.syncRoundInfo": {"repeats": ["lastInfo"], "optional": ["curPlayer"]}
//
// A spared member is missing or null now and then, but only while it says nothing new: an amount or a level that is as
// before, an empty list, an empty text, 0. An optional one may be missing whatever it says. A "*" stands for each member,
// also of a list.
//
// The second copy of a push follows at once or within 2 s. A later one is dropped when it is no longer true: a newer one
// has been sent, the player has logged in anew, or something has happened that stands in "until". That is another push,
// the last word of a request's route, or "money" for any change of what the player owns. The member named by "clock"
// holds the server's time, which goes on.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <mutex>
#include <string>

#include "engine/script/weather.h"
#include "practice/core/world.h"
#include "practice/fault.h"

namespace practice {

class RoughRoad {
public:
  explicit RoughRoad(World& world) : world_(world) {}

  void set(const Weather& weather);
  bool isFair() const;

  // What happens to this request. Called before it is answered.
  Fault trouble(const Call& call);

  // The rest is called under the world's lock.

  // A request is about to be answered.
  void hear(const Call& call);

  struct Push {
    std::string road, gid, name, body;  // an empty road or gid means all
  };
  using Send = std::function<void(const Push&)>;
  // Sends it, and perhaps again.
  void push(const Push& push, const Send& send);

  // What a message can tell of a player, by the names that it has there.
  using Standing = std::map<std::string, double, std::less<>>;
  static Standing standingOf(const Player* player);
  // What is left of an answer or a push, and what it repeats. `before`: how the player stood when he asked.
  JSON told(const Call& call, const Standing& before, const JSON& reply);
  std::string told(const std::string& push, const std::string& gid, const std::string& body);

private:
  struct Line {
    double calmUntil = 0;      // nobody takes the way back from a login that is cut
    double answeredUntil = 0;  // answers leave in the order of their requests
  };
  struct Memory {
    JSON::Value value;
    double time = 0;
  };

  struct Copy {
    Push push;
    Standing standing;
  };

  void sendAgain(std::uint64_t copy, const Send& send);
  // Forgets the copies that are no longer true after this push or request.
  void outdate(const std::string& road, const std::string& gid, const std::string& event, bool isLogin = false);
  void thinOut(const std::string& name, const JSON& message, const Standing& before, const Standing& now);
  void repeat(const std::string& what, const std::string& member, const JSON& data);
  const JSON& habitsOf(const std::string& name);

  World& world_;
  // Under the world's lock:
  std::map<std::string, Standing> standings_;  // of the players at the last message, by gid
  std::map<std::string, Memory> memories_;     // what may be repeated, by player and route
  std::map<std::uint64_t, Copy> copies_;       // that are still to be sent
  std::uint64_t copiesMade_ = 0;
  JSON habits_{nullptr};                       // all that the samples say

  mutable std::mutex mutex_;
  Weather weather_;
  std::map<std::string, Line> lines_;  // by road
};

}  // namespace practice
