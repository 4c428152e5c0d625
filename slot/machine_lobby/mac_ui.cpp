/*
 * Turns the lobby's list of machines into cabinets. MacManager finds the entries of its page and
 * hands each cabinet a number and its data; InitMac then sets every part of the look anew from the
 * state, so one cell can serve for different machines. A press goes back through `click_event`,
 * which InitPage sets, with the machine's number.
 */
#include "slot/machine_lobby/mac_ui.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "models/slots/slot.h"
#include "shell/media/avatar_view.h"
#include "shell/numbers/ui_label_counter.h"

// ---- a cabinet

void MacUI::describe(ClassTable<MacUI>& table) {
  table.field("mac_spr", &MacUI::mac_spr_)
      .field("screen", &MacUI::screen_)
      .field("macNo_lab", &MacUI::macNo_lab_)
      .field("free_obj", &MacUI::free_obj_)
      .field("avatar_obj", &MacUI::avatar_obj_)
      .field("keep_obj", &MacUI::keep_obj_)
      .field("closed_obj", &MacUI::closed_obj_)
      .field("bigWinShine_obj", &MacUI::bigWinShine_obj_)
      .field("avatar", &MacUI::avatar_)
      .field("keepTime_lab", &MacUI::keepTime_lab_)
      .operation("OnClickMac", &MacUI::OnClickMac);
}

void MacUI::InitMac(const std::string& gameID, int mac_no, const MacLobby::MacData& mac) {
  mac_no_ = mac_no;
  myMacType_ = mac.macState;
  const bool isFree = myMacType_ == MacLobby::Free, isPlayed = myMacType_ == MacLobby::Played;
  const bool isMine = myMacType_ == MacLobby::MyKeep, isKept = isMine || myMacType_ == MacLobby::Kept;

  node().setName("mac_" + std::to_string(mac_no + 1));
  macNo_lab_->setText(std::to_string(mac_no + 1));
  macNo_lab_->node().setAlpha(isFree || isMine ? 1 : 0.7f);
  mac_spr_->setPicture(isFree ? cabinetOf(gameID) : isMine ? "cabinet_mine" : "cabinet_dark");
  free_obj_->setShown(isFree);
  screen_->setPicture(screenOf(gameID));
  avatar_obj_->setShown(isPlayed);
  keep_obj_->setShown(isKept);
  // Any state that is not free, played or kept looks closed, an unknown one too.
  closed_obj_->setShown(!isFree && !isPlayed && !isKept);
  if (isPlayed) avatar_->setPlayer(mac.hasPicture() ? mac.gid : "");
  keepTime_lab_->node().setShown(isMine);
  if (isMine) keepTime_lab_->Init(slot().checkKeepData().expire, [] {});
}

void MacUI::showBigWin() {
  if (myMacType_ != MacLobby::Played || !mac_spr_->isVisible()) return;
  bigWinShine_obj_->show();
  // Without this a second win would be cut short by the first one's timer: wins at 0 and 2 seconds
  // shine until 5, not 3.
  shineEnd_.cancel();
  shineEnd_ = after(3, [this] { bigWinShine_obj_->hide(); });
}

void MacUI::hidden() { bigWinShine_obj_->hide(); }

// ---- a page

void MacManager::describe(ClassTable<MacManager>& table) { table.field("mac_ui", &MacManager::mac_ui_); }

void MacManager::InitPage(int page, const std::function<void(int)>& click) {
  page_idx_ = page;
  for (const auto& mac : mac_ui_) mac->click_event = click;
}

void MacManager::updateMacState(const MacLobby& lobby) {
  // Pages count from 0: if a page held 6 machines, page 2 would begin at entry 12.
  auto place = static_cast<std::size_t>(page_idx_ * MacLobby::MacsOnePage);
  for (const auto& cell : mac_ui_) {
    // Past the end of the list the cell asks for machine -1, and it is shown only if the lobby has
    // one to give.
    const int number = place < lobby.showMacState.size() ? lobby.showMacState[place++] : -1;
    const MacLobby::MacData* mac = lobby.machine(number);
    cell->node().setShown(mac);
    if (mac) cell->InitMac(lobby.gameID(), number, *mac);
  }
}
