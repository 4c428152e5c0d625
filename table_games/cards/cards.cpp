/*
 * Ties each component class of the card tables to the name by which it is registered. The name is
 * a string of its own, separate from the class: a layout that writes RoadView, as in the example
 * in road_view.h, depends on the string, so renaming one means changing the other. Two games share
 * this one set, and differences between them come from bound fields and the scene's game data.
 */
#include "table_games/cards/cards.h"

#include "table_games/cards/auto_bet.h"
#include "table_games/cards/auto_bet_window.h"
#include "table_games/cards/bead_plate.h"
#include "table_games/cards/card_area.h"
#include "table_games/cards/card_bet_bar.h"
#include "table_games/cards/card_boards.h"
#include "table_games/cards/card_chips.h"
#include "table_games/cards/card_controls.h"
#include "table_games/cards/card_counter.h"
#include "table_games/cards/card_hand.h"
#include "table_games/cards/card_lobby_item.h"
#include "table_games/cards/card_record_panel.h"
#include "table_games/cards/card_reveal.h"
#include "table_games/cards/card_round.h"
#include "table_games/cards/card_show.h"
#include "table_games/cards/card_squeeze.h"
#include "table_games/cards/card_table.h"
#include "table_games/cards/card_windows.h"
#include "table_games/cards/road_view.h"
#include "table_games/cards/road_window.h"
#include "table_games/cards/show_step.h"
#include "table_games/cards/table_flight.h"

void registerCards() {
  registerComponent<AutoBet>("AutoBet");
  registerComponent<AutoBetWindow>("AutoBetWindow");
  registerComponent<BeadPlate>("BeadPlate");
  registerComponent<CardArea>("CardArea");
  registerComponent<CardBetBar>("CardBetBar");
  registerComponent<CardChips>("CardChips");
  registerComponent<CardControls>("CardControls");
  registerComponent<CardCounter>("CardCounter");
  registerComponent<CardHand>("CardHand");
  registerComponent<CardInfoWindow>("CardInfoWindow");
  registerComponent<CardLastRound>("CardLastRound");
  registerComponent<CardLimits>("CardLimits");
  // This window needs no class of its own: the plain base opens and closes it, and a CardLimits
  // inside writes the rows.
  registerComponent<WindowBase>("CardLimitsWindow");
  registerComponent<CardLobbyItem>("CardLobbyItem");
  registerComponent<CardPayBoard>("CardPayBoard");
  registerComponent<CardRecordPanel>("CardRecordPanel");
  registerComponent<CardReveal>("CardReveal");
  registerComponent<CardRound>("CardRound");
  registerComponent<CardShow>("CardShow");
  registerComponent<CardSqueeze>("CardSqueeze");
  registerComponent<CardTable>("CardTable");
  // One class serves the big road and the derived ones; its marks field picks the pictures.
  registerComponent<RoadView>("RoadView");
  registerComponent<RoadWindow>("RoadWindow");
  // Registered in its own right as well as being a base class, since CardSqueeze holds a plain
  // ShowStep for its pause.
  registerComponent<ShowStep>("ShowStep");
  registerComponent<TableFlight>("TableFlight");
  registerComponent<WinBoard>("WinBoard");
}
