// What all servers of the practice service have in common: players, replies, and what it was told to do wrong.
//
// A request is answered by the function for its route (see routes.h), or else by its sample reply alone. The web server
// and the game server only carry requests and answers. Every member may be called from any thread.
#pragma once

#include <deque>
#include <map>
#include <mutex>
#include <optional>
#include <string>

#include "practice/downloads.h"
#include "practice/players.h"
#include "practice/replies.h"
#include "session/json/json.h"

namespace practice {

// All that the functions behind the routes may read and change.
struct World {
  Players players;
  Replies replies;
  Downloads downloads;
  int gamePort = 0;
  std::string socialID;  // of who has signed in to the social network last
};

struct Call {
  std::string road;      // "web" or "game", the folder of its replies
  std::string route;
  JSON body;
  std::string gid;       // whose connection it came through; a login sets it
  std::string sample;    // the sample reply that was ordered for it, if any
  int status = 200;      // of the web server's answer
};

// One thing to do wrong with the requests for a route or a file.
struct Fault {
  std::string kind;     // as in an order: see service.h
  std::string route;
  int times = 1;        // how often; 0: until it is forgotten
  double seconds = 0;
  std::string sample;
  std::string body;
};

struct Answer {
  std::string text;
  double delay = 0;   // seconds
  std::string fault;  // what is left to the server: "silence" never sends it, "cut" closes the connection instead
  int status = 200;
};

class Backend {
public:
  Backend(const std::filesystem::path& data, const std::filesystem::path& replies, const std::filesystem::path& bundles)
      : world_{Players(data), Replies(replies), Downloads(bundles)} {}

  // Where the servers can be reached, for the replies that name them. Comes before the first request.
  void setPlaces(const std::string& web, int gamePort);

  // Answers a request in full: the fault ordered for it has been worked in.
  Answer answer(Call& call);
  // A file that a client downloads.
  std::optional<std::string> file(const std::string& path, const std::string& sample);
  // Takes a player's new picture; false when it can't be one.
  bool takePicture(const std::string& gid, const std::string& png);
  // The body of a push; "null" if there is no such reply.
  std::string push(const std::string& name, const std::string& sample) const;
  // The routes that the game server knows, pushes included.
  std::vector<std::string> gameRoutes() const;

  void add(Fault fault);
  void forgetFaults();
  // The fault that strikes this request, if any. It counts as done.
  std::optional<Fault> strike(const std::string& route);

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

  mutable std::mutex mutex_;
  World world_;
  std::vector<Fault> faults_;
  std::deque<Seen> seen_;
  std::map<std::string, Answered> answered_;  // by gid
};

// An envelope without data. Code 0 is success.
JSON envelope(int code);

}  // namespace practice
