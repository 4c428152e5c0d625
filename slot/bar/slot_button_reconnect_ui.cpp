/*
 * Shows the bet and win of a round in a window, both converted by the ratio of the player's room
 * and then formatted alike.
 */
#include "slot/bar/slot_button_reconnect_ui.h"

#include "engine/text/format.h"
#include "engine/text/label.h"
#include "models/player/user.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"

void SlotButtonReconnectUI::describe(ClassTable<SlotButtonReconnectUI>& table) {
  table.field("window", &SlotButtonReconnectUI::window_)
      .field("bet_lab", &SlotButtonReconnectUI::bet_lab_)
      .field("win_lab", &SlotButtonReconnectUI::win_lab_)
      .operation("Close", &SlotButtonReconnectUI::Close);
}

void SlotButtonReconnectUI::OpenReconnect(double totalBet, double totalWin, const std::string& format) {
  // A negative win opens nothing and leaves the window as it was; a win of 0 is shown.
  if (totalWin < 0) return;
  const RoomRules& rooms = global().QOR->rooms;
  bet_lab_->setText(formatNumber(rooms.returnNowRatio(totalBet, user().room, 2), format));
  win_lab_->setText(formatNumber(rooms.returnNowRatio(totalWin, user().room, 2), format));
  window_->show();
}

void SlotButtonReconnectUI::Close() {
  if (window_) window_->hide();
}

// `takesKeys` of the bar asks this, so its keys rest while the window is up.
bool SlotButtonReconnectUI::isOpen() const { return window_ && window_->isShown(); }
