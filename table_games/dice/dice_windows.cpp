/*
 * Fills the rows and windows around the table from data that is handed in. `ThrowRow` is the
 * shared piece: the history shows a list of them and the last round shows one, and both give it an
 * empty optional when there is no throw to draw. How a history record is read and how the counts
 * look is left to the derived window.
 */
#include "table_games/dice/dice_windows.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "table_games/dice/dice_texts.h"
#include "table_games/kit/table_texts.h"

// ---- a throw

void ThrowRow::describe(ClassTable<ThrowRow>& table) {
  table.field("haveData_obj", &ThrowRow::haveData_obj_)
      .field("noData_obj", &ThrowRow::noData_obj_)
      .field("dice_spr", &ThrowRow::dice_spr_)
      .field("idx_lab", &ThrowRow::idx_lab_)
      .field("count_lab", &ThrowRow::count_lab_)
      .field("type_lab", &ThrowRow::type_lab_)
      .field("font_color", &ThrowRow::font_color_);
}

void ThrowRow::show(const std::optional<DiceThrow>& dice, int number) {
  // The number is written even for an empty row. Labels and the "no data" node are checked because
  // a layout may lack them.
  if (idx_lab_) idx_lab_->setText(std::to_string(number));
  haveData_obj_->setShown(dice.has_value());
  if (noData_obj_) noData_obj_->setShown(!dice);
  if (!dice) return;

  // A throw without a type is sorted, so 5, 2, 4 is drawn as 2, 4, 5. `ofSymbols` sets no golden
  // flags, so there are none to reorder with the faces.
  const auto faces = dice->type ? dice->faces : dice->ascending();
  for (std::size_t i = 0; i < std::min(faces.size(), dice_spr_.size()); ++i) {
    dice_spr_[i]->setPicture((dice->golden[i] ? "golden_" : "face_") + std::to_string(faces[i]));
  }
  if (count_lab_) count_lab_->setText(std::to_string(dice->total));
  if (!type_lab_) return;
  type_lab_->setText(dice->type ? gameTexts(node()).message("type_" + std::to_string(*dice->type)) : "");
  // A type beyond the end of the colour list keeps the colour that the label already has.
  if (dice->type && *dice->type < std::ssize(font_color_)) type_lab_->setColour(font_color_[*dice->type]);
}

// ---- a table in the list

void DiceLobbyItem::describe(ClassTable<DiceLobbyItem>& table) {
  table.base<TableLobbyItem>()
      .field("name_lab", &DiceLobbyItem::name_lab)
      .field("bet_lab", &DiceLobbyItem::bet_lab_)
      .field("player_lab", &DiceLobbyItem::player_lab_)
      .field("type_spr", &DiceLobbyItem::type_spr_)
      .field("typeSpr_name", &DiceLobbyItem::typeSpr_name_);
}

void DiceLobbyItem::show(const TableInfo& table) {
  name_lab->setText(diceTexts().format("table_format", table.id));
  bet_lab_->setText(gameTexts(node()).format("bet_format", table.minBet, table.maxBet));
  player_lab_->setText(std::to_string(table.curPlayer));
  if (typeSpr_name_.empty()) return;
  // The remainder makes the pictures repeat: with two names, type 5 takes index 1. The cast to
  // unsigned keeps a negative type from giving a negative index.
  type_spr_->setPicture(typeSpr_name_[static_cast<unsigned>(table.type) % typeSpr_name_.size()]);
}

// ---- the history

void HistoryWindow::describe(ClassTable<HistoryWindow>& table) {
  table.base<WindowBase>()
      .field("maxCount", &HistoryWindow::maxCount)
      .field("item_obj", &HistoryWindow::item_obj_)
      .field("countColour", &HistoryWindow::countColour_)
      .field("largestColour", &HistoryWindow::largestColour_);
}

void HistoryWindow::open(const JSON& data) {
  Open();
  Init(data);
}

void HistoryWindow::Init(const JSON& data) {
  // The list asks for `maxCount` rows however many rounds the data holds. Where `readThrow` gives
  // nothing, the row shows its "no data" side. Index 0 is numbered 1.
  rows_.fill(*item_obj_, static_cast<std::size_t>(maxCount),
             [&](ThrowRow& row, int i) { row.show(readThrow(data["histories"][i].json()), i + 1); });
  showCounts(data);
}

void HistoryWindow::writeCount(Label& label, int count, bool isLargest) const {
  label.setText(texts().format("count_format", count));
  label.setFont(isLargest ? Typeface::Bold : Typeface::Plain);
  label.setColour(isLargest ? largestColour_ : countColour_);
}

// ---- the last round

void DiceLastRound::describe(ClassTable<DiceLastRound>& table) {
  table.base<WindowBase>()
      .field("dice", &DiceLastRound::dice_)
      .field("bet_lab", &DiceLastRound::bet_lab_)
      .field("win_lab", &DiceLastRound::win_lab_);
}

void DiceLastRound::show(const std::optional<DiceThrow>& dice, double totalBet, double totalWin) {
  dice_->show(dice);
  bet_lab_->setText(tableMoney(totalBet));
  win_lab_->setText(tableMoney(totalWin));
}
