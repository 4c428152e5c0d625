// Tells the practice service to misbehave, or asks what it has seen; see practice/README.md for its orders.
#pragma once

#include "session/server_settings.h"

// Whether the client's servers are a practice service, as CLIENT_PRACTICE says, the address that takes its orders.
bool hasPractice();

// False when it refused the order or did not answer, or when there is none. Waits for the answer: only for scripts and
// for trying things out.
bool orderPractice(const ServerSettings& servers, const std::string& order);
