/*
 * Fills the top bar from the session's user when it is installed, and writes later amounts through
 * the same setters. Gold and chips roll to a new amount while gems are written at once. All three
 * ask `common()` for the number format at each call, so none of them keeps one.
 */
#include "lobby/top_ui.h"

#include "engine/text/format.h"
#include "engine/text/label.h"
#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "shell/common/common_manager.h"
#include "shell/media/avatar_view.h"
#include "shell/numbers/tween_run_num.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"

namespace {

std::string format() { return common().getValueFormat(0); }

// Starts from the value the counter holds: with 200 there and 500 given, it runs from 200 to 500
// in 1.2 seconds. Nothing is called at the end.
void roll(TweenRunNum& amount, double value) { amount.StartValue(amount.value(), value, 1.2f, format(), nullptr); }

}  // namespace

void TopUI::describe(ClassTable<TopUI>& table) {
  table.field("avatar", &TopUI::avatar_)
      .field("name_lab", &TopUI::name_lab_)
      .field("gold_tween", &TopUI::gold_tween_)
      .field("chip_tween", &TopUI::chip_tween_)
      .field("gem_lab", &TopUI::gem_lab_);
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

void TopUI::setGold(double value) { roll(*gold_tween_, value); }
void TopUI::setChip(double value) { roll(*chip_tween_, value); }
void TopUI::setGem(double value) { gem_lab_->setText(formatNumber(value, format())); }
