// The game server: keeps a TLS connection with each client that shows a certificate of the authority, answers its
// requests and pushes to it. One thread serves them all.
//
// A player's second login pushes "LEAVE" to the connection that was there before, which then counts as logged out.
#pragma once

#include <memory>
#include <string>

#include "practice/backend.h"
#include "practice/certificates.h"

namespace practice {

class GameServer {
public:
  struct Options {
    int port = 0;             // 0 takes a free one
    double heartbeat = 10;    // seconds; 0: none
    bool dictionary = false;  // routes travel as numbers
    bool gzip = false;        // bodies are compressed
    bool split = false;       // what is sent arrives in several pieces
  };

  // Takes its port, but serves nobody yet.
  GameServer(Backend& backend, const Identity& server, const Identity& authority, const Options& options);
  ~GameServer();

  void start();
  int port() const;

  // These concern all present connections.
  void push(const std::string& route, const std::string& body);
  void kick(const std::string& reason);  // says so, then closes
  void cut();                            // closes without a word
  void silence();                        // keeps them open, but sends nothing more

private:
  class Connection;
  struct Hall;
  std::unique_ptr<Hall> hall_;
};

}  // namespace practice
