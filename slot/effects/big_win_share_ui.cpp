/*
 * Shows a button beside a win and saves a picture of the screen when it is clicked. Open unlocks
 * it, clickShot locks it and hides the widget until the picture is done, and the answer brings the
 * widget back with a message.
 */
#include "slot/effects/big_win_share_ui.h"

#include "engine/base/owned.h"
#include "models/activities/activity.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/services/gallery_lib.h"
#include "shell/windows/window_manager.h"

void bigWinShareUI::describe(ClassTable<bigWinShareUI>& table) {
  table.field("view", &bigWinShareUI::view_)
      .field("widget", &bigWinShareUI::widget_)
      .field("shot_btn", &bigWinShareUI::shot_btn_)
      .field("tip", &bigWinShareUI::tip_)
      .field("view_pos", &bigWinShareUI::view_pos_)
      .field("view_rotate", &bigWinShareUI::view_rotate_)
      .field("shot_pos", &bigWinShareUI::shot_pos_)
      .operation("clickShot", &bigWinShareUI::clickShot);
}

void bigWinShareUI::Open(bool pos, int, std::int64_t, int direct) {
  isLocked_ = false;
  // Any direct other than 0 takes the second entry; a list that is too short makes at() throw.
  view_->setPosition(view_pos_.at(direct != 0));
  view_->setAngles(view_rotate_.at(direct != 0));
  shot_btn_->setPosition(shot_pos_.at(pos));
  activity().checkBigWinShareState(*this, [this](bool isRewarded) { tip_->setShown(isRewarded); });
  widget_->show();
  view_->show();
}

void bigWinShareUI::Close() {
  isLocked_ = true;
  view_->hide();
}

void bigWinShareUI::clickShot() {
  if (std::exchange(isLocked_, true)) return;
  widget_->hide();
  const auto tell = [this](bool saved) {
    // If the card was closed while the picture was being saved, it stays locked until the next
    // Open.
    isLocked_ = !view_->isShown();
    widget_->show();
    const TextTable texts = global().tool.texts("common", "bigWinShareUI");
    WindowManager::Prompt(texts.message(saved ? "androidSuccess_msg" : "fail_msg"), true);
  };
  GalleryLib::SaveScreenShot(global().QOR->timestamp(), owned(*this, tell));
}
