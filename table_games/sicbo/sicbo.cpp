/*
 * Registers sic bo's components, from the session and scene to the windows, each under a fixed
 * name.
 */
#include "table_games/sicbo/sicbo.h"

#include "table_games/sicbo/announcer.h"
#include "table_games/sicbo/sicbo_board.h"
#include "table_games/sicbo/sicbo_scene.h"
#include "table_games/sicbo/sicbo_table.h"
#include "table_games/sicbo/sicbo_windows.h"

// The string is what counts for the lookup, and it often differs from the class, as
// "sicboTablePayManager" does for `SicboChips`. Renaming a class therefore must leave its string
// alone, and two classes must not share one.
void registerSicbo() {
  registerComponent<Sicbo>("Sicbo");
  registerComponent<SicboScene>("sicboSceneManager");
  registerComponent<SicboLobbyItem>("sicboLobbyTableItemUI");
  registerComponent<SicboTable>("sicboTableManager");
  registerComponent<SicboChips>("sicboTablePayManager");
  registerComponent<HistoryStrip>("sicboTableHistoryButtonUI");
  registerComponent<Announcer>("Announcer");
  registerComponent<SicboBoard>("SicboBoard");
  registerComponent<BoardZoom>("BoardZoom");
  registerComponent<SicboPreview>("sicboUiLobbyTableInfoUI");
  registerComponent<SicboRank>("sicboUiRankUI");
  registerComponent<SicboHistory>("sicboUiTableHistoryUI");
  registerComponent<SicboRules>("sicboUiTableInfoUI");
  registerComponent<RuleColumn>("sicboUiTableInfoBetRuleItemUI");
  registerComponent<SicboLastRound>("sicboUiReconnectWindowUI");
}
