#include "lobby/top_ui.h"

#include "engine/text/format.h"
#include "engine/text/label.h"
#include "shell/media/avatar_view.h"
#include "shell/root/global.h"

void TopUI::describe(ClassTable<TopUI>& table) {
  table.field("avatar", &TopUI::avatar_)
      .field("name_lab", &TopUI::name_lab_)
      .field("gold_lab", &TopUI::gold_lab_)
      .field("chip_lab", &TopUI::chip_lab_)
      .field("gem_lab", &TopUI::gem_lab_)
      .operation("Install", &TopUI::Install);
}

void TopUI::Install() {
  UserService& user = *global().QOR->user;
  // The first flag tells whether the player has a picture.
  if (!user.userdata.hasFlag(0)) user.avatar = global().tool.getDefaultAvatar();
  avatar_->setPlayer(user.gid);
  name_lab_->setText(user.userdata.nickname);
  setGold(user.player_gold);
  setChip(user.player_chip);
  setGem(user.player_gem);
}

void TopUI::setGold(double value) { gold_lab_->setText(formatNumber(value, "N0")); }
void TopUI::setChip(double value) { chip_lab_->setText(formatNumber(value, "N0")); }
void TopUI::setGem(double value) { gem_lab_->setText(formatNumber(value, "N0")); }
