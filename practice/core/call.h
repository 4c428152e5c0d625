// One request, as the function behind its route sees it, and the envelopes that answer it.
#pragma once

#include <string>

#include "session/json/json.h"

namespace practice {

struct Player;

struct Call {
  std::string road;  // "web", "game" or that of a further game server; also the folder of its samples
  std::string route;
  JSON body;
  // On a game server: who has logged in on the connection, and null only at the entrance. On the web: whom the body's
  // "gid" names, which may be nobody.
  Player* player = nullptr;
  // The game that the connection serves, if its entrance has set one. Orders with that "gameID" reach it.
  std::string gameID;
  std::string sample;  // the sample reply that was ordered for it, if any
  int status = 200;    // of the web server's answer
};

// An envelope with a code, of which 0 is success.
inline JSON envelope(int code, const JSON& data = {}) { return {{"error", code}, {"data", data}}; }
inline JSON success(const JSON& data = {}) { return envelope(0, data); }

}  // namespace practice
