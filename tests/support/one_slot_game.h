// A catalogue with one open slot game, for tests of the rooms that don't know the models.
#pragma once

#include "session/facade/services.h"

struct OneSlotGame : SlotService {
  OneSlotGame(const std::string& id, const std::string& name) : game{id, name, id, 0} {}
  const GameInfo* getGameData(const std::string& gameID) const override {
    return gameID == game.gameID ? &game : nullptr;
  }

  GameInfo game;
};
