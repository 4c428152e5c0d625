// Where a server says that the player is: {"locate": 2, "id": "1000_2_17"}.
#pragma once

#include "session/json/json.h"

struct Location {
  int locate = 0;                  // 0: the lobby; 1: a game or one of its rooms; 2: a machine or a table
  std::vector<std::string> parts;  // of the id. The lobby's server begins with the game, a game's own may with the room

  static Location read(const JSON& record);

  // Empty where there is none.
  std::string part(std::size_t place) const { return place < parts.size() ? parts[place] : ""; }
};
