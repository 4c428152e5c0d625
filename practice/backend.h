// What lies between the servers and the domains: the things it was told to do wrong, and the memory of requests.
//
// The web server and the game server only carry requests and answers. Every member may be called from any thread.
#pragma once

#include <deque>
#include <map>
#include <mutex>
#include <optional>
#include <string>

#include "practice/core/world.h"

namespace practice {

// One thing to do wrong with the requests for a route or a file.
struct Fault {
  std::string kind;     // as in an order: see service.h
  std::string route;
  std::string gameID;   // empty: whatever the game
  int times = 1;        // how often; 0: until it is forgotten
  double seconds = 0;
  std::string sample;
  std::string body;

  bool concerns(const std::string& game) const { return gameID.empty() || gameID == game; }
};

struct Answer {
  std::string text;
  double delay = 0;   // seconds
  std::string fault;  // what is left to the server: "silence" never sends it, "cut" closes the connection instead
  int status = 200;
};

class Backend {
public:
  explicit Backend(World& world) : world_(world) {}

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
