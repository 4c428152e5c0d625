/*
 * Fills one row of the history from values that the caller has already chosen; only the bet and
 * the time are formatted here.
 */
#include "social/g_party_history_item_ui.h"

#include "engine/drawing/sprite.h"
#include "engine/text/format.h"
#include "engine/text/label.h"
#include "shell/common/written.h"

void gPartyHistoryItemUI::describe(ClassTable<gPartyHistoryItemUI>& table) {
  table.field("game_lab", &gPartyHistoryItemUI::game_lab_)
      .field("bet_lab", &gPartyHistoryItemUI::bet_lab_)
      .field("win_lab", &gPartyHistoryItemUI::win_lab_)
      .field("time_lab", &gPartyHistoryItemUI::time_lab_)
      .field("background_spr", &gPartyHistoryItemUI::background_spr_)
      .field("background_str", &gPartyHistoryItemUI::background_str_);
}

void gPartyHistoryItemUI::Init(int idx, const std::string& gameName, double bet, const std::string& win, int timestamp,
                               const std::string& timeFormat) {
  game_lab_->setText(gameName);
  bet_lab_->setText(formatNumber(bet, "N0"));
  win_lab_->setText(win);
  time_lab_->setText(timeText(timestamp, timeFormat));
  if (!background_str_.empty()) {
    // The remainder makes the pictures repeat: with two of them, row 5 takes picture 1. The test
    // above keeps the divisor from being zero.
    background_spr_->setPicture(background_str_[static_cast<std::size_t>(idx) % background_str_.size()]);
  }
  // Without a name the node keeps the state it had; nothing here hides it.
  if (!gameName.empty()) node().show();
}
