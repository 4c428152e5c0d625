// The way in: registering, the web login of guests, accounts and the social network, and the lobby's game server.
//
// Refusals: 201 the account name is taken, 202 there is no such account, 204 the name is empty, 210 wrong password.
#pragma once

#include "practice/core/domain.h"

namespace practice {

class Login : public Domain {
public:
  explicit Login(World& world);

private:
  JSON login(Call& call);
  JSON loginGuest(Call& call, const JSON::Value& info);
  JSON loginFacebook(Call& call, const JSON::Value& info);
  JSON loginAccount(Call& call, const JSON::Value& info);
  JSON welcome(Call& call, Player& player, const std::string& kind);
  std::string replyHash(const std::string& route, Player& player);
  JSON registerAccount(Call& call);
  JSON authenticate(Call& call);
};

}  // namespace practice
