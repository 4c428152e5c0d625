// What follows a login on the web: the login to the game server, then the scene in which the server holds the player.
//
// That is the lobby, a slot machine or another game. A place that can't be entered leads to the lobby, with a message
// and with what can be had of his money there.
#pragma once

#include "session/facade/services.h"

#include <functional>

class AgencyManager;

// What a successful web login has brought.
struct WebLogin {
  UserService::LOGINTYPE type;
  std::string account, fbid;
  JSON reply;
};

// Called when the game server has let the player in.
void goWherePlayerIs(const WebLogin& login);
