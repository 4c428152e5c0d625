/*
 * Picks each heading by one rule: the game's own text if it has one, else the common message. The
 * game must be in the catalogue, since its entry is dereferenced unchecked.
 */
#include "slot/machine_lobby/history_titles.h"

#include "models/slots/slot.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"

HistoryTitles historyTitles(const std::string& gameID) {
  const auto& game = *slot().getGameData(gameID);
  const TextTable texts = global().tool.texts("common", "MacInfoUI");
  const auto title = [&](const std::string& own, const char* usual) {
    return own.empty() ? texts.message(usual) : own;
  };
  // A catalogue with fewer than two column titles gives an empty text here, which title then
  // replaces.
  const auto column = [&](std::size_t place) {
    return place < game.historyTitle.size() ? game.historyTitle[place] : "";
  };
  return {title(column(0), "megaWin_title"), title(column(1), "freeGames_title"),
          title(game.listCountTitle, "count_title"), title(game.listHistoryTitle, "history_title")};
}
