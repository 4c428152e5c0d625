/*
 * Ties the component types of the table games to the names under which they are registered. The
 * shared kit comes first, then the cards with the two games that use CardScene, then the games
 * that register their own parts through a function of their folder.
 */
#include "table_games/table_games.h"

#include "table_games/baccarat/baccarat.h"
#include "table_games/cards/card_scene.h"
#include "table_games/cards/cards.h"
#include "table_games/dice/dice.h"
#include "table_games/dragon_tiger/dragon_tiger.h"
#include "table_games/kit/button_bar.h"
#include "table_games/kit/chip_bar.h"
#include "table_games/kit/chips.h"
#include "table_games/kit/countdown.h"
#include "table_games/kit/state_labels.h"
#include "table_games/kit/table_door.h"
#include "table_games/kit/table_lobby.h"
#include "table_games/kit/table_pager.h"
#include "table_games/kit/table_windows.h"
#include "table_games/klaklouk/klaklouk.h"
#include "table_games/sicbo/sicbo.h"
#include "table_games/party_animal/party_animal.h"

// A component added to the kit needs its own line here, while a new part of the dice, sic bo, Kla
// Klouk or party animal belongs in that folder's function.
void registerTableGames() {
  registerComponent<TableChip>("TableChip");
  registerComponent<ChipStack>("ChipStack");
  registerComponent<TableLobby>("TableLobby");
  registerComponent<TableDoor>("TableDoor");
  registerComponent<StateLabels>("StateLabels");
  registerComponent<Countdown>("Countdown");
  registerComponent<ChipBar>("ChipBar");
  registerComponent<ButtonBar>("ButtonBar");
  registerComponent<TableWindows>("TableWindows");
  registerComponent<TablePager>("TablePager");

  registerCards();
  registerComponent<Baccarat>("Baccarat");
  // One type may stand under several names: CardScene serves both card games, each by its own
  // scene manager name.
  registerComponent<CardScene>("BaccaratSceneManager");
  registerComponent<DragonTiger>("DragonTiger");
  registerComponent<CardScene>("DragonTigerSceneManager");
  registerDice();
  registerSicbo();
  registerKlaKlouk();
  registerPartyAnimal();
}
