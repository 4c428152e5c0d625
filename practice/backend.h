// What lies between the servers and the domains: the things it was told to do wrong, the weather, and the memory of
// requests.
//
// The web server and the game server only carry requests and answers. Every member may be called from any thread.
#pragma once

#include <deque>
#include <map>
#include <mutex>
#include <optional>
#include <string>

#include "practice/core/world.h"
#include "practice/fault.h"
#include "practice/rough_road.h"

namespace practice {

struct Answer {
  std::string text;
  double delay = 0;   // seconds
  // What is left to the server: "silence" never sends it, "cut" closes the connection instead, and takes none for as
  // long as `delay` says.
  std::string fault;
  int status = 200;
};

class Backend {
public:
  explicit Backend(World& world) : weather(world), world_(world) {}

  RoughRoad weather;

  Timers& timers() const { return world_.timers; }

  // Answers a request in full: the fault ordered for it has been worked in.
  Answer answer(Call& call);
  // A file that a client downloads.
  std::optional<std::string> file(const std::string& path, const std::string& sample);
  // Takes a player's new picture; false when it can't be one.
  bool takePicture(const std::string& gid, const std::string& png);
  // The routes that the game server of that road knows, pushes included.
  std::set<std::string> gameRoutes(const std::string& road) const;

  void add(Fault fault);
  void forgetFaults();
  // The fault that strikes this request, if any. It counts as done.
  std::optional<Fault> strike(const std::string& route, const std::string& gameID = "");
  // The same for a push, which can only be late or silent.
  std::optional<Fault> strikePush(const std::string& name, const std::string& gameID);
  // The same for a handshake. It doesn't tell the game, so any fault with a "gameID" is for those beside the lobby.
  std::optional<Fault> strikeHandshake(bool ofLobby);

  // A request that was received. The newest ten thousand are remembered.
  struct Seen {
    std::string route;
    std::string body;
    bool again = false;  // sent a second time, with "RETRY"
  };
  void see(const Seen& request);
  std::vector<Seen> seen(const std::string& route) const;

private:
  // What a player's requests were answered, so that one which is sent again acts only once.
  struct Answered {
    int newest = 0;
    std::map<int, std::string> texts;  // by request id
  };

  std::string act(Call& call);
  std::optional<Fault> strikeFirst(const std::function<bool(const Fault&)>& applies);

  World& world_;
  mutable std::mutex mutex_;
  std::vector<Fault> faults_;
  std::deque<Seen> seen_;
  std::map<std::string, Answered> answered_;  // by road and gid; under the world's lock
};

}  // namespace practice
