#include "slot_games/slot_games.h"

void registerSlotGames() {}
