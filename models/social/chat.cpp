/*
 * Looks up a player by gid or nickname and cuts the record down to a card. The own record is at
 * hand in `user()`; others come through `GetProfileRecord`.
 */
#include "models/social/chat.h"

#include "models/player/user.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"

namespace {

Chat::PlayerListData cardOf(const USERDATA& player) {
  // The flag is turned round: a player who has `replayNickname` set may not be shown beside a
  // replay.
  return {player.gid, player.nickname, player.flags, !player.hasFlag(USERDATA::replayNickname)};
}

}  // namespace

Chat& chat() { return dynamic_cast<Chat&>(*global().QOR->chat); }

void Chat::getPlayerData(const Tracked& owner, const std::string& gid, const std::string& nickname, bool needNickname,
                         std::function<void(const Card&)> next) {
  if (gid.empty() && nickname.empty()) return next(std::nullopt);
  if (gid == user().gid) return next(cardOf(user().userdata));
  const auto take = [next = std::move(next)](const std::optional<USERDATA>& player) {
    next(player ? Card(cardOf(*player)) : std::nullopt);
  };
  user().GetProfileRecord(owner, gid, nickname, take, needNickname);
}
