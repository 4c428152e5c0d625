/*
 * Switches one node between a waiting sign, a plain plate and a picture; wait() goes through
 * show() without a picture and then puts the sign back.
 */
#include "bank_activity/window/banner.h"

#include "engine/drawing/picture_view.h"
#include "engine/text/label.h"

void Banner::describe(ClassTable<Banner>& table) {
  table.field("wait_spr", &Banner::wait_spr_)
      .field("plate", &Banner::plate_)
      .field("picture", &Banner::picture_)
      .field("title_lab", &Banner::title_lab_);
}

void Banner::wait(const std::string& title) {
  show(title, nullptr);
  wait_spr_->show();
}

void Banner::show(const std::string& title, const PicturePtr& picture) {
  title_lab_->setText(title);
  wait_spr_->hide();
  plate_->setShown(!picture);
  picture_->node().setShown(picture != nullptr);
  picture_->setPicture(picture);
  if (!picture) return;
  const Vec2 room = node().size(), own = picture->size;
  // The smallest ratio wins: a 400x200 picture in a 200x200 room gives min(1, 0.5, 1) = 0.5, so
  // 200x100.
  picture_->node().setSize(own * std::min({1.0f, room.x / own.x, room.y / own.y}));
}
