#pragma once

#include "models/slots/slot.h"

// What the profile calls a slot game: one that the catalogue lacks shows its id.
inline std::string gameNameOrID(const std::string& gameID) {
  const GameInfo* game = slot().getGameData(gameID);
  return game && !game->name.empty() ? game->name : gameID;
}
