// What the player has to do before leaving, while a round waits for it; else empty. Each new position clears it.
//
//   unfinished() = "Draw first to finish this hand";
#pragma once

#include <string>

std::string& unfinished();
