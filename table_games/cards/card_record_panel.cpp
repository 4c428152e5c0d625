/*
 * Shows the results of the shoe in two views, one at a time. showHistory fills the beads and the
 * counts together, whichever view is up, so a tap only has to swap what is shown.
 */
#include "table_games/cards/card_record_panel.h"

#include "engine/text/label.h"
#include "table_games/cards/bead_plate.h"
#include "table_games/cards/card_scene.h"
#include "table_games/cards/card_texts.h"

void CardRecordPanel::describe(ClassTable<CardRecordPanel>& table) {
  table.field("iconView", &CardRecordPanel::iconView_)
      .field("infoView", &CardRecordPanel::infoView_)
      .field("beads", &CardRecordPanel::beads_)
      .field("roundNum_lab", &CardRecordPanel::roundNum_lab_)
      .field("rows", &CardRecordPanel::rows_)
      .operation("clickChangeView", &CardRecordPanel::clickChangeView);
}

void CardRecordPanel::showHistory(int round, const CardHistory& history, bool isNew) {
  beads_->show(history, isNew);
  roundNum_lab_->setText(cardTexts().format("round_format", round));
  const int areas = CardScene::of(node()).session().reader.game.areas;
  for (int area = 0; const auto& row : rows_) {
    // A row beyond the game's areas is hidden and not filled, as its number names no area of this
    // game.
    row->setShown(area < areas);
    if (area < areas) showCount(*row, area, history);
    ++area;
  }
}

void CardRecordPanel::showCount(Node& row, int area, const CardHistory& history) {
  // Each row needs a child with a Label under every name used below.
  const auto write = [&](const char* name, const std::string& text) { row.find(name)->get<Label>()->setText(text); };
  const int count = countWins(history, area);
  write("name_lab", cardAreaName(node(), area));
  write("count_lab", std::to_string(count));
  // Leaves before the division, which would have no rounds to divide by.
  if (history.empty()) return write("chance_lab", cardTexts().message("zeroChance_msg"));
  // Nine wins in 20 rounds give 45. The shares can add up to more than 100, because a pair wins
  // beside the round's winner; rounds with an unknown winner still count in the size.
  write("chance_lab", cardTexts().format("chance2_format", 100.0 * count / static_cast<double>(history.size())));
}

void CardRecordPanel::showView(bool isIconView) {
  iconView_->setShown(isIconView);
  infoView_->setShown(!isIconView);
}
