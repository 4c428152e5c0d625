// Tells the practice service to misbehave, or asks what it has seen; see practice/README.md for its orders.
#pragma once

#include "session/server_settings.h"

// False when it refused the order or did not answer. Waits for the answer: only for scripts and for trying things out.
bool orderPractice(const ServerSettings& servers, const std::string& order);
