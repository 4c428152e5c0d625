/*
 * Watches the panels and the player's own shots at each step, and sets the back and exit buttons
 * to match. exitAwaits judges whether he may go: while it names a reason, step blocks the exit
 * button and shows that reason as a hint. Opening a window or the shop first slides the panels in,
 * and the way out leads through the reservation window or a plain question.
 */
#include "fishing/menus/ui_manager.h"

#include <algorithm>

#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "fishing/fish/aquarium.h"
#include "fishing/guns/fishing_gun.h"
#include "fishing/guns/fishing_player.h"
#include "fishing/guns/gun_controller.h"
#include "fishing/menus/sliding_window.h"
#include "fishing/scene/fishing_scene_manager.h"
#include "fishing/session/fishing_session.h"
#include "shell/common/common_manager.h"
#include "shell/windows/window_base.h"

void FishingUIManager::describe(ClassTable<FishingUIManager>& table) {
  using UI = FishingUIManager;
  table.field("panels", &UI::panels_)
      .field("windows", &UI::windows_)
      .field("KeepMacWindow", &UI::KeepMacWindow_)
      .field("backBtn", &UI::backBtn_)
      .field("exitBtn", &UI::exitBtn_)
      .field("exitHint", &UI::exitHint_)
      .operation("BackBtnClick", &UI::BackBtnClick)
      .operation("OpenCommonWindow", &UI::OpenCommonWindow)
      .operation("OnAutoClick", &UI::OnAutoClick)
      .operation("OnShopClick", &UI::OnShopClick)
      .operation("OnExitClick", &UI::OnExitClick);
}

// The key of what holds the player at the table, or null. In an empty sea his bullets bounce for ever, and hold nobody.
const char* FishingUIManager::exitAwaits() const {
  const FishingPlayer& seat = fsm().mySeat();
  if (seat.totalBulletCount <= 0 || !fsm().aquarium->hasLiving()) return nullptr;
  // Auto is named before a lock, and a lock counts only with a target. One that still waits for
  // its fish is reported as plain shots.
  if (fsm().game.isAuto) return "autoHoldsSeat";
  return seat.controller->isLock() && !seat.fishingGun->lockTarget.empty() ? "lockHoldsSeat" : "shotsHoldSeat";
}

void FishingUIManager::step() {
  backBtn_->setShown(std::ranges::any_of(panels_, [](const auto& panel) { return panel->isOpen(); }));
  const char* awaited = exitAwaits();
  // Touches the button only when its state is out of step: enabled with a reason to wait, or
  // disabled without one.
  if (exitBtn_->isEnabled() == (awaited != nullptr)) exitBtn_->setUsable(!awaited);
  exitHint_->node().setShown(awaited);
  if (awaited) exitHint_->setText(fsm().texts().message(awaited));
}

void FishingUIManager::BackBtnClick() {
  for (const auto& panel : panels_) panel->Close();
}

void FishingUIManager::closeAll() {
  BackBtnClick();
  for (const auto& window : windows_) window->Close();
}

void FishingUIManager::OpenCommonWindow(Node* window) {
  BackBtnClick();
  // Without a node, or with one that carries no window, the tap just slides the panels in.
  if (auto* opened = window ? window->get<WindowBase>() : nullptr) opened->Open();
}

void FishingUIManager::OnAutoClick() { fsm().SetAuto(!fsm().game.isAuto); }

void FishingUIManager::OnShopClick() {
  BackBtnClick();
  common().OpenStore();
}

void FishingUIManager::OnExitClick() {
  const FishingGlobal& game = fsm().game;
  // Acts only while a panel is out. The line below closes them and their state flips at once, so a
  // second tap during the slide ends here.
  if (std::ranges::none_of(panels_, [](const auto& panel) { return panel->isOpen(); })) return;
  BackBtnClick();
  // With place A kept while he sits at B, he gets the plain question, as does anyone whose vip is
  // 0. With nothing kept, or B itself, a VIP may keep his seat.
  const bool keepsNoOther = !game.keepMac || game.keepMac == game.nowMac;
  if (keepsNoOther && fsm().mySeat().myPlayer.vip != 0) return KeepMacWindow_->Open();
  fsm().confirm(fsm().texts().message("sys_msg_CheckExitGame"), [this] { fsm().fishingMgr->ExitTable(); });
}
