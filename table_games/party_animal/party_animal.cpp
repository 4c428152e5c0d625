/*
 * Makes Party Animal's components known by name: the session and scene first, then the lobby, the
 * table and its windows. It holds no game logic; the behaviour is in the included headers'
 * classes, and this is the one place that lists them together.
 */
#include "table_games/party_animal/party_animal.h"

#include "table_games/party_animal/scene/pa_lobby.h"
#include "table_games/party_animal/scene/pa_scene.h"
#include "table_games/party_animal/table/pa_betting.h"
#include "table_games/party_animal/table/pa_jewel.h"
#include "table_games/party_animal/table/pa_lights.h"
#include "table_games/party_animal/table/pa_show.h"
#include "table_games/party_animal/table/pa_table.h"
#include "table_games/party_animal/table/pa_tickets.h"
#include "table_games/party_animal/table/pa_wheel.h"
#include "table_games/party_animal/ui/pa_history_window.h"
#include "table_games/party_animal/ui/pa_pay_table.h"
#include "table_games/party_animal/ui/pa_results.h"
#include "table_games/party_animal/ui/pa_seats.h"
#include "table_games/party_animal/ui/pa_stake_row.h"
#include "table_games/party_animal/ui/pa_win_board.h"
#include "table_games/party_animal/ui/pa_windows.h"

// In each pair the text equals the class name, but the compiler can't compare them: a typo in the
// text still builds and registers the component under the wrong name. After renaming a class,
// check both sides of its line.
void registerPartyAnimal() {
  registerComponent<PartyAnimal>("PartyAnimal");
  registerComponent<partyAnimalSceneManager>("partyAnimalSceneManager");
  registerComponent<paLobbyRoomUI>("paLobbyRoomUI");
  registerComponent<paLobbyTableUI>("paLobbyTableUI");
  registerComponent<paMacManager>("paMacManager");
  registerComponent<paLobbyTableItemUI>("paLobbyTableItemUI");
  registerComponent<partyAnimalTableManager>("partyAnimalTableManager");
  registerComponent<paBetting>("paBetting");
  registerComponent<paTableModelManager>("paTableModelManager");
  registerComponent<paWheel>("paWheel");
  registerComponent<paTicketColorController>("paTicketColorController");
  registerComponent<paLights>("paLights");
  // The spelling is part of the registered name, so it has to stay exactly as those who look it up
  // write it.
  registerComponent<paFourWindPrefrom>("paFourWindPrefrom");
  registerComponent<paTablePayTableUI>("paTablePayTableUI");
  registerComponent<paTableWinBoardUI>("paTableWinBoardUI");
  registerComponent<paStakeRow>("paStakeRow");
  registerComponent<paPlayerUi>("paPlayerUi");
  registerComponent<paPlayerItemUI>("paPlayerItemUI");
  registerComponent<paHistoryItemUI>("paHistoryItemUI");
  registerComponent<paBettingUIHistory>("paBettingUIHistory");
  registerComponent<paUiTableHistoryUI>("paUiTableHistoryUI");
  registerComponent<paUiTableHistoryRoundItemUI>("paUiTableHistoryRoundItemUI");
  registerComponent<paUiLobbyTableInfoUI>("paUiLobbyTableInfoUI");
  registerComponent<paUiReconnectWindowUI>("paUiReconnectWindowUI");
  registerComponent<paUiTableInfoUI>("paUiTableInfoUI");
}
