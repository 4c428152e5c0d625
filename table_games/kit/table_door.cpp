/*
 * Turns the result of the entry rule into one of three nodes, with the terms of a locked table as
 * text; a code other than the three known ones hides them all.
 */
#include "table_games/kit/table_door.h"

#include "engine/text/label.h"
#include "shell/common/common_manager.h"
#include "table_games/kit/table_session.h"

void TableDoor::describe(ClassTable<TableDoor>& table) {
  table.field("sit", &TableDoor::sit_)
      .field("full", &TableDoor::full_)
      .field("locked", &TableDoor::locked_)
      .field("terms_lab", &TableDoor::terms_lab_);
}

void TableDoor::show(int refusal, const TableInfo& table) {
  sit_->setShown(refusal == 0);
  full_->setShown(refusal == TableSession::TableFull);
  locked_->setShown(refusal == TableSession::BelowEntryLimits);
  if (!locked_->isShown()) return;
  std::string terms;
  // A limit of 0 is left out, and the line break comes only between two terms.
  if (table.limitEntryVIP > 0) terms = common().returnVipName(table.limitEntryVIP, true);
  if (table.limitGold > 0) terms += (terms.empty() ? "" : "\n") + formatNumber(table.limitGold, "N0");
  terms_lab_->setText(terms);
}
