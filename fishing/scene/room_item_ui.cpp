/*
 * Shows a room's bets and required VIP level, and lets a click through to clickRoom if the
 * player's level is high enough.
 */
#include "fishing/scene/room_item_ui.h"

#include <algorithm>

#include "engine/text/label.h"
#include "fishing/scene/fishing_scene_manager.h"
#include "models/player/user.h"

void FishingRoomItemUI::describe(ClassTable<FishingRoomItemUI>& table) {
  table.field("bet_lab", &FishingRoomItemUI::bet_lab_)
      .field("rule_lab", &FishingRoomItemUI::rule_lab_)
      .operation("OnClickItem", &FishingRoomItemUI::OnClickItem);
}

void FishingRoomItemUI::setRoomItem(int room, const JSON& rule) {
  node().setShown(rule.isObject());
  idx_ = room;
  vipLimit_ = rule["vip"].i();
  // Whole amounts are formatted with "N0", while one such as 0.5 takes the empty format.
  const auto bet = [](double amount) { return formatNumber(amount, amount == std::trunc(amount) ? "N0" : ""); };
  bet_lab_->setText(fsm().texts().format("chooseRoom_betFormat", bet(rule["minBet"].d()), bet(rule["maxBet"].d())));
  rule_lab_->setText(fsm().texts().format("chooseRoom_RoomMsg", vipName()));
}

std::string FishingRoomItemUI::vipName() const {
  // Texts are looked up for levels 0 to 5, so a limit of 7 is named like 5. OnClickItem still
  // compares with the unclamped 7.
  return fsm().texts().message("chooseRoom_RoomVIP" + std::to_string(std::clamp(vipLimit_, 0, 5)));
}

void FishingRoomItemUI::OnClickItem() {
  if (user().userdata.vip < vipLimit_) fsm().showMessage(fsm().texts().format("chooseRoom_Err304", vipName()));
  else fsm().clickRoom(idx_);
}
