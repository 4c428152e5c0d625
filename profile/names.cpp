#include "profile/names.h"

#include "account/login_memory.h"
#include "models/player/user.h"
#include "models/slots/slot.h"

std::string gameNameOrID(const std::string& gameID) {
  const GameInfo* game = slot().getGameData(gameID);
  return game && !game->name.empty() ? game->name : gameID;
}

std::string accountName() {
  const std::string& account = user().account;
  if (account.empty()) return user().fbid;
  return account == LoginMemory::guestCode() ? "---" : account;
}
