/*
 * Shows a configured picture with a link, if the cool-down since the last time has passed. greet()
 * stores the time, then waits for the picture; the download and a timer both lead to show(), and
 * the first to arrive opens the window. isWaiting_ is what makes the second one do nothing.
 */
#include "account/greeting/lost_sign_ui.h"

#include "engine/base/owned.h"
#include "engine/device/settings.h"
#include "engine/drawing/picture_view.h"
#include "engine/engine.h"
#include "models/player/user.h"
#include "session/facade/qor.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"

namespace {

constexpr const char* lastOpenKey_format = "lastOpenLostSign{0}";
constexpr double secondsForThePicture = 10;

const JSON::Value& notice() { return global().config.appIntroduce_json["lostSign"]; }
// Both the link and the picture's path must be configured, otherwise the notice is skipped.
bool canOpen() { return !notice()["url"].str().empty() && !notice()["picPath"].str().empty(); }

std::string lastOpenKey() { return formatText(lastOpenKey_format, user().gid); }
bool checkCdIsPass() {
  // With a cool-down of 3600 and a last opening at 1000, the notice may greet again from 4600 on.
  return global().QOR->timestamp() - engine().settings().whole(lastOpenKey()) >= notice()["cd"].i();
}

}  // namespace

void lostSignUI::describe(ClassTable<lostSignUI>& table) {
  table.base<WindowBase>()
      .field("texture_ui", &lostSignUI::texture_ui_)
      .field("frame", &lostSignUI::frame_)
      .field("noPicture_obj", &lostSignUI::noPicture_obj_)
      .operation("ClickGo", &lostSignUI::ClickGo);
}

void lostSignUI::greet(Step step, Next next) {
  if (step != Step::Open || !canOpen() || !checkCdIsPass()) return next();
  keep(std::move(next));
  // Stored before the picture is there, so the cool-down also starts when the picture fails to
  // load.
  engine().settings().set(lastOpenKey(), global().QOR->timestamp());
  awaitPicture(notice()["picPath"].str());
}

void lostSignUI::awaitPicture(const std::string& path) {
  isWaiting_ = true;
  // A timer left from an earlier wait would otherwise cut this one short.
  patience_.cancel();
  patience_ = after(secondsForThePicture, [this] { show(nullptr); });
  global().config.returnTexture2D(path, owned(*this, [this](const PicturePtr& picture) { show(picture); }));
}

void lostSignUI::show(const PicturePtr& picture) {
  if (!std::exchange(isWaiting_, false)) return;
  texture_ui_->setPicture(picture);
  noPicture_obj_->setShown(!picture);
  if (picture) {
    // The smaller ratio fits the whole picture in without distortion: 1200 by 600 in a frame of
    // 600 by 400 is scaled by 0.5 to 600 by 300.
    const Vec2 room = frame_->size(), size = picture->size;
    texture_ui_->node().setSize(size * std::min(room.x / size.x, room.y / size.y));
  }
  Open();
}

void lostSignUI::Close() {
  // A picture or timer that comes after closing must not open the window again.
  isWaiting_ = false;
  GreetingWindow::Close();
}

void lostSignUI::ClickGo() { global().openWebAddress(notice()["url"].str()); }
