#include "table_games/cards/cards.h"

#include "table_games/cards/bead_plate.h"
#include "table_games/cards/card_area.h"
#include "table_games/cards/card_bet_bar.h"
#include "table_games/cards/card_controls.h"
#include "table_games/cards/card_counter.h"
#include "table_games/cards/card_hand.h"
#include "table_games/cards/card_lobby_item.h"
#include "table_games/cards/card_record_panel.h"
#include "table_games/cards/card_round.h"
#include "table_games/cards/card_show.h"
#include "table_games/cards/card_table.h"
#include "table_games/cards/card_windows.h"

void registerCards() {
  registerComponent<BeadPlate>("BeadPlate");
  registerComponent<CardArea>("CardArea");
  registerComponent<CardBetBar>("CardBetBar");
  registerComponent<CardControls>("CardControls");
  registerComponent<CardCounter>("CardCounter");
  registerComponent<CardHand>("CardHand");
  registerComponent<CardInfoWindow>("CardInfoWindow");
  registerComponent<CardLastRound>("CardLastRound");
  registerComponent<CardLimits>("CardLimits");
  registerComponent<WindowBase>("CardLimitsWindow");
  registerComponent<CardLobbyItem>("CardLobbyItem");
  registerComponent<CardRecordPanel>("CardRecordPanel");
  registerComponent<CardRound>("CardRound");
  registerComponent<CardShow>("CardShow");
  registerComponent<CardTable>("CardTable");
}
