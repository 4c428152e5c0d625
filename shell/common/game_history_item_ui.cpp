/*
 * Fills one row of the history list from plain values: amounts are converted for the room and
 * written in the caller's format, and the row appears once all is set. It needs a running session
 * and the common panels, which supply the ratio and the room's name.
 */
#include "shell/common/game_history_item_ui.h"

#include "engine/drawing/sprite.h"
#include "engine/text/format.h"
#include "engine/text/label.h"
#include "session/facade/qor.h"
#include "shell/common/common_manager.h"
#include "shell/common/written.h"
#include "shell/root/global.h"

void gameHistoryItemUI::describe(ClassTable<gameHistoryItemUI>& table) {
  table.field("room_lab", &gameHistoryItemUI::room_lab_)
      .field("game_lab", &gameHistoryItemUI::game_lab_)
      .field("mac_lab", &gameHistoryItemUI::mac_lab_)
      .field("bet_lab", &gameHistoryItemUI::bet_lab_)
      .field("win_lab", &gameHistoryItemUI::win_lab_)
      .field("time_lab", &gameHistoryItemUI::time_lab_)
      .field("background_spr", &gameHistoryItemUI::background_spr_)
      .field("background_str", &gameHistoryItemUI::background_str_);
}

void gameHistoryItemUI::Init(int idx, const std::string& gameName, int room, int macNO, double bet, double win,
                             int timestamp, const std::string& timeFormat, const std::string& valueFormat) {
  const QOR& session = *global().QOR;
  game_lab_->setText(gameName);
  mac_lab_->setText(formatNumber(macNO + 1, "N0"));
  // Bet and win must go through the same conversion with the same room, or the two amounts in a
  // row could not be compared.
  bet_lab_->setText(formatNumber(session.rooms.returnNowRatio(bet, room, 2), valueFormat));
  win_lab_->setText(formatNumber(session.rooms.returnNowRatio(win, room, 2), valueFormat));
  room_lab_->setText(common().returnRoomName(room));
  time_lab_->setText(timeText(timestamp, timeFormat));
  // The check also guards the remainder below against division by zero. With three pictures, row 5
  // takes picture 5 % 3 = 2, the last one.
  if (!background_str_.empty()) {
    background_spr_->setPicture(background_str_[static_cast<std::size_t>(idx) % background_str_.size()]);
  }
  if (!gameName.empty()) node().show();
}
