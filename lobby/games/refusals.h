// What the player reads when a game won't open.
#pragma once

#include "session/json/json.h"

// The state of a game's card. The catalogue may give further codes.
enum GameState { gameOpen, gameComing, gameClosed, gameRoomLocked, gameLevelLocked };

// Tells the player of a state or of a server's code. `data` has what the text names: "room", "level", "vip" or
// "unlockGold"; without it, the game is coming soon. Don't wait for it: a prompt is dropped while another one shows.
void gameCloseMsg(int err, const JSON& data = nullptr);
