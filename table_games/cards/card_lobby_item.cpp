/*
 * Fills one entry of the lobby's list from its table: the texts first, then the bead plate, then
 * the counts of wins, which are taken from the plate.
 */
#include "table_games/cards/card_lobby_item.h"

#include "engine/text/label.h"
#include "table_games/cards/bead_plate.h"
#include "table_games/cards/card_table_info.h"
#include "table_games/cards/card_texts.h"

void CardLobbyItem::describe(ClassTable<CardLobbyItem>& table) {
  table.base<TableLobbyItem>()
      .field("beads", &CardLobbyItem::beads_)
      .field("type_lab", &CardLobbyItem::type_lab_)
      .field("bet_lab", &CardLobbyItem::bet_lab_)
      .field("curPlayer_lab", &CardLobbyItem::curPlayer_lab_)
      .field("bankerCount_lab", &CardLobbyItem::bankerCount_lab_)
      .field("playerCount_lab", &CardLobbyItem::playerCount_lab_)
      .field("tieCount_lab", &CardLobbyItem::tieCount_lab_);
}

void CardLobbyItem::show(const TableInfo& table) {
  const TextTable texts = cardTexts();
  const std::string type = "type" + std::to_string(table.type);
  // A kind without a text leaves the label empty instead of showing a key: type 3 looks for
  // "type3".
  type_lab_->setText(texts.hasMessage(type) ? texts.message(type) : "");
  bet_lab_->setText(texts.format("betRange_format", table.minBet, table.maxBet));
  curPlayer_lab_->setText(std::to_string(table.curPlayer));

  // The cast throws for any other kind of table, so this item belongs only in lists of
  // CardTableInfo.
  beads_->show(dynamic_cast<const CardTableInfo&>(table).history, true);
  // It reads the plate, not the history, so the plate must be filled before the first count.
  const auto count = [this](int winner) { return std::to_string(countWins(beads_->beads(), winner)); };
  bankerCount_lab_->setText(count(CardAreas::Banker));
  playerCount_lab_->setText(count(CardAreas::Player));
  tieCount_lab_->setText(count(CardAreas::Tie));
}
