#include "table_games/table_games.h"

#include "table_games/kit/chips.h"
#include "table_games/kit/table_lobby.h"

void registerTableGames() {
  registerComponent<TableChip>("TableChip");
  registerComponent<ChipStack>("ChipStack");
  registerComponent<TableLobby>("TableLobby");
}
