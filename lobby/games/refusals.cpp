/*
 * Turns the state of a game's card or a server's code into a text, and shows it as a prompt or an
 * alert. Both kinds of number go through one switch.
 */
#include "lobby/games/refusals.h"

#include "shell/common/common_manager.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/windows/window_manager.h"

void gameCloseMsg(int err, const JSON& data) {
  // These share the switch with GameState, which takes 0 to 4, so a new code must not fall into
  // that range.
  constexpr int unknownGame = -1, levelTooLow = 400, vipTooLow = 401, goldTooLow = 402;
  const TextTable texts = global().tool.texts("lobby", "LobbyGameInfoUI");
  const auto prompt = [](const std::string& text) { WindowManager::Prompt(text, false); };
  const auto alert = [](const std::string& text) { WindowManager::Alert(text); };
  // Without data the code is not looked at, so the cases that read a room, level, grade or sum
  // have something to read from.
  switch (data ? err : gameComing) {
    case unknownGame:
    case gameComing: return prompt(texts.message("commingSoon_msg"));
    case gameClosed: return alert(texts.message("close_msg"));
    case gameRoomLocked: return prompt(texts.format("roomLock_format", common().returnRoomName(data["room"].i())));
    case gameLevelLocked: return prompt(texts.format("levelLock_format", data["level"].i()));
    case levelTooLow: return alert(texts.format("levelLock_format", data["level"].i()));
    case vipTooLow: return alert(texts.format("vipLock_format", common().returnVipName(data["vip"].i(), false)));
    case goldTooLow:
      return alert(texts.format("assetLock_format", formatNumber(data["unlockGold"].d(), common().getValueFormat(0))));
    default: return alert(texts.message("error_msg"));
  }
}
