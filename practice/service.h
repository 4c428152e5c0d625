// The practice service: stands in for every server that the client talks to, on this machine's loopback address.
//
// One object is a whole service with a web server, a game server, certificates and players of its own. It serves from
// the end of its constructor to its destructor, in threads of its own; several can run side by side. What it answers
// stands in its domains (core/domain.h), which have orders of their own; what goes wrong is ordered here:
//
//   {"do": "cut"}                       closes the lobby's game connections without a word
//   {"do": "silence"}                   keeps them open, but never sends anything on them again
//   {"do": "kick", "reason": TEXT}      takes leave of them as a game server does
//   {"do": "push", "route": "JP"}       pushes the sample of that name, or "sample", or the given "body"
//   {"do": "refuse"}                    refuses the next game connection in the handshake
//
//   {"do": "cut", "route": ROUTE}                    does what is asked, but closes the connection instead of answering;
//                                                    the game server takes none for "seconds"
//   {"do": "late", "route": ROUTE, "seconds": 3}     answers late
//   {"do": "silence", "route": ROUTE}                never answers
//   {"do": "broken", "route": ROUTE}                 breaks the answer off in the middle of its text
//   {"do": "refuse", "route": ROUTE, "code": 202}    answers with that code, without doing anything
//   {"do": "reply", "route": ROUTE, "sample": NAME}  answers from another sample, or with the given "body"
//
//   {"do": "refuse", "route": "avatars/upload"}      refuses a player's new picture
//   {"do": "cut", "route": "avatars/upload"}         stops reading in the middle of it
//   {"do": "late", "route": "20001.png", "seconds": 3}
//   {"do": "reply", "route": "20001.png", "body": "<html>"}   sends that in place of the picture
//
//   {"do": "short", "route": PATH}                   sends half of a file as if it were all
//   {"do": "missing", "route": PATH}                 there is no such file
//   {"do": "stop", "route": PATH}                    falls silent in the middle of a file
//   {"do": "slow", "route": PATH, "seconds": 10}     takes that long to send it
//
//   {"do": "rough", "weather": "7"}     from now on the weather is rough: see engine/script/weather.h
//   {"do": "forget"}                    from now on nothing goes wrong any more
//   {"do": "seen", "route": ROUTE}      gives the number of requests "count", and how many of them were sent "again"
//
// A PATH may be just its last parts: "common/screens". The route "handshake" is the game server's greeting. An order
// holds for one request, for "times" requests, or with "times": 0 until "forget". "seen" fails if it names a "count" or
// an "again" that isn't so; in rough weather it never does. With a "gameID", an order reaches that game's connections
// instead of the lobby's. "late" and "silence" also take the name of a push as their route.
#pragma once

#include <filesystem>
#include <optional>
#include <string>

#include "practice/backend.h"
#include "practice/certificates.h"
#include "practice/game_server.h"
#include "practice/web_server.h"

namespace practice {

struct Options {
  std::filesystem::path data;        // where certificates and players are kept; made if missing
  std::filesystem::path replies;     // the folder below which the sample replies lie
  std::filesystem::path bundles;     // what the packer wrote; empty: no bundles
  int webPort = 0;                   // 0 takes a free one
  bool keepsLines = false;           // web connections serve several requests; the service ends once clients have left
  GameServer::Options game;
  std::optional<Identity> identity;  // shown by both servers in place of the service's own
  std::string weather;               // how rough it is: see engine/script/weather.h
  bool scripted = false;             // a script or a test is driving: see Domain::scripted
  bool ledClock = false;             // time stands still until a client leads it, or `pass` is called
  std::function<void(World&)> domains;  // adds a test's own
};

class Service {
public:
  // Throws std::runtime_error, naming what is missing or in use.
  explicit Service(const Options& options);
  ~Service() { timers_.stop(); }

  // The base address of the web server, which is gate, web API and download server at once: "https://127.0.0.1:8443/".
  std::string web() const;
  std::string social() const { return web() + "social/"; }
  int gamePort() const { return world_.gamePort; }
  const Certificates& certificates() const { return certificates_; }
  // Where a client finds the clock that it is to lead; empty if the service follows real time.
  std::string clock() const;
  // The variables of the environment that lead a client here.
  std::vector<std::pair<std::string, std::string>> settings() const;

  // Carries out an order and answers with an envelope, as POST "/practice" does.
  JSON order(const JSON& order);
  // The requests for that route or file, the oldest first.
  std::vector<Backend::Seen> seen(const std::string& route) const { return backend_.seen(route); }
  // Calls it while no route or timer runs.
  void with(const std::function<void(World&)>& look);
  // Moves a led clock on, for tests without a client, and waits for what falls due.
  void pass(double seconds);

private:
  JSON obey(const JSON& order);
  JSON countSeen(const JSON& order) const;

  Certificates certificates_;
  Timers timers_;
  World world_;
  Backend backend_;
  GameServer game_;
  WebServer web_;
};

}  // namespace practice
