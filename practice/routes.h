// What the service does for the routes whose answer needs more than a sample: it reads or changes a player, or tells
// the time. Most start from the sample reply and replace those of its values that live: ids, names, money, addresses.
// So a sample decides which values a reply holds.
#pragma once

#include <string>

#include "practice/backend.h"

namespace practice {

// Answers the call with a whole envelope.
using Route = JSON (*)(Call& call, World& world);

// The function for a route named as its reply is, such as "web/member/login"; null where the sample is all.
Route routeFor(const std::string& name);

// Whether it is the one route that the game server opens to those who haven't logged in.
bool logsIn(const std::string& name);

}  // namespace practice
