/*
 * Registers Klaklouk's session, scene, table, chips and windows under the names by which they can
 * be looked up.
 */
#include "table_games/klaklouk/klaklouk.h"

#include "table_games/klaklouk/klaklouk_chips.h"
#include "table_games/klaklouk/klaklouk_scene.h"
#include "table_games/klaklouk/klaklouk_session.h"
#include "table_games/klaklouk/klaklouk_table.h"
#include "table_games/klaklouk/klaklouk_windows.h"

void registerKlaKlouk() {
  registerComponent<KlaKlouk>("KlaKlouk");
  registerComponent<KlaKloukScene>("klaKloukSceneManager");
  // The registered name need not match the class: the shared dice item serves here unchanged, as
  // WindowBase does for the info window below.
  registerComponent<DiceLobbyItem>("klaKloukLobbyTableItemUI");
  registerComponent<KlaKloukTable>("klaKloukTableManager");
  registerComponent<KlaKloukChips>("klaKloukTablePayManager");
  registerComponent<PlateHistory>("klaKloukTablePlateHistoryManager");
  registerComponent<KlaKloukHistory>("klaKloukUiTableHistoryUI");
  registerComponent<KlaKloukLastRound>("klaKloukUiReconnectWindowUI");
  registerComponent<WindowBase>("klaKloukUiTableInfoUI");
}
