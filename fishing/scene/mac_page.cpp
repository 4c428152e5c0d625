/*
 * Fills one page of the table list with seats and passes clicks on a stool back to the list.
 * InitPage hands the given seats to the stools in order, and InitMac gives a stool its number and
 * look; the number is what OnClickMac later reports.
 */
#include "fishing/scene/mac_page.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "fishing/scene/fishing_scene_manager.h"
#include "fishing/scene/mac_lobby_ui.h"

void FishingMacUI::describe(ClassTable<FishingMacUI>& table) {
  table.field("noAvatar_obj", &FishingMacUI::noAvatar_obj_)
      .field("keep_spr", &FishingMacUI::keep_spr_)
      .operation("OnClickMac", &FishingMacUI::OnClickMac);
}

void FishingMacUI::InitMac(int macNO, int state) {
  using Lobby = FishingMacLobby;
  mac_no_ = macNO;
  node().setName("seat_" + std::to_string(macNO));
  noAvatar_obj_->setShown(state == Lobby::Taken);
  keep_spr_->node().setShown(state == Lobby::Reserved || state == Lobby::ReservedByMe || state == Lobby::Unknown);
  keep_spr_->setPicture(state == Lobby::ReservedByMe ? "C_Mstay_01" : "C_MStay");
}

void FishingMacUI::OnClickMac() { fsm().macLobbyUI->SetMacInfo(mac_no_); }

void FishingMacManager::describe(ClassTable<FishingMacManager>& table) {
  table.field("tables", &FishingMacManager::tables_);
}

void FishingMacManager::InitPage(int page, std::span<const int> seats, const FishingMacLobby& lobby) {
  // With 8 pools, page 1 starts from 8 and its first pool reads 9.
  int tableNum = page * static_cast<int>(tables_.size());
  for (const auto& pool : tables_) {
    pool->setShown(!seats.empty());
    pool->find("number")->get<Label>()->setText(std::to_string(++tableNum));
    for (Node* stool : pool->find("stools")->children()) {
      // The loop goes on after the last seat, because a pooled page may still show stools from
      // earlier use. Six seats on pools of four fill the first pool, show two stools in the second
      // and hide the rest.
      stool->setShown(!seats.empty());
      if (seats.empty()) continue;
      stool->get<FishingMacUI>()->InitMac(seats.front(), lobby.stateOf(seats.front()));
      seats = seats.subspan(1);
    }
  }
}
