// The game server: keeps a TLS connection with each client that shows a certificate of the authority, answers its
// requests and pushes to it. It has a port for each road: "game" is the lobby's. One thread serves them all.
//
// A player's second login on a road logs the connection out that was there before. The lobby's is told so by "LEAVE".
#pragma once

#include <memory>
#include <string>

#include "practice/backend.h"
#include "practice/certificates.h"

namespace practice {

class GameServer {
public:
  struct Options {
    int port = 0;             // the lobby's; 0 takes a free one
    double heartbeat = 10;    // seconds; 0: none
    bool dictionary = false;  // routes travel as numbers
    bool gzip = false;        // bodies are compressed
    bool split = false;       // what is sent arrives in several pieces
  };

  // Which of the present connections are meant. What is empty rules none out.
  struct Audience {
    std::string road, gameID, gid;
    bool loggedIn = false;
  };

  // Serves nobody before `start`.
  GameServer(Backend& backend, const Identity& server, const Identity& authority, const Options& options);
  ~GameServer();

  // Takes a port for the road, a free one for 0, and gives it.
  int open(const std::string& road, int port = 0);
  void start();

  void push(const Audience& audience, const std::string& route, const std::string& body);
  void kick(const Audience& audience, const std::string& reason);  // says so, then closes
  void cut(const Audience& audience);                              // closes without a word
  void silence(const Audience& audience);                          // keeps them open, but sends nothing more

private:
  class Connection;
  struct Hall;
  std::unique_ptr<Hall> hall_;
};

}  // namespace practice
