// The social network: signing in, pictures, and what players share.
//
// Everybody gets in by name alone, and gets an id worked out from it, the same one each time. Only "refused" does not.
#pragma once

#include <optional>
#include <string>

#include "practice/backend.h"

namespace practice::social {

// ---- for the routes
JSON signIn(Call& call, World& world);
JSON list(Call& call, World& world);  // prints what was shared, or has happened in the client

// What a client reads at "social/PATH".
std::optional<std::string> file(const std::string& path, const World& world);

}  // namespace practice::social
