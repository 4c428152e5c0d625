// For a player who has not come back to his machine, though his money lies there.
#pragma once

#include <functional>

#include "models/slots/slot.h"

// Sits down at it and gets up again, since a server knows no shorter way, and reads the wallet anew. What a server
// refuses or leaves without an answer stays where it is; the session goes on, and `next` is called in any case.
void bringHomeFromMachine(const std::string& gameID, int room, int machine, Slot::Done next);
