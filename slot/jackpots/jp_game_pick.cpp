/*
 * Turns each call of the pick game into texts, a picture and one clip of the cell, whose events go
 * back to the game through the hooks. isPick_ is set by the two kinds of pick and cleared by Init
 * alone.
 */
#include "slot/jackpots/jp_game_pick.h"

#include "engine/drawing/sprite.h"
#include "engine/motion/timeline.h"
#include "engine/text/format.h"
#include "engine/text/label.h"

void JpGamePick::describe(ClassTable<JpGamePick>& table) {
  table.field("animator", &JpGamePick::animator_)
      .field("lb_value", &JpGamePick::lb_value_)
      .field("lb_fly", &JpGamePick::lb_fly_)
      .field("sp_end", &JpGamePick::sp_end_)
      .operation("OnClick", &JpGamePick::OnClick)
      .operation("OnFlyEnd", &JpGamePick::OnFlyEnd)
      .operation("OnPickImgToDo", &JpGamePick::OnPickImgToDo)
      .operation("OnEndDone", &JpGamePick::OnEndDone);
}

void JpGamePick::Init() {
  isPick_ = false;
  // An interrupted flight may have left its label shown.
  OnFlyEnd();
  animator_->play("closed");
}

void JpGamePick::Ready() { animator_->play("ready"); }

void JpGamePick::DisablePick() {
  // An open cell keeps its clip, else its points or picture would give way to the closed look.
  if (!isPick_) animator_->play("closed");
}

void JpGamePick::write(int points) {
  const std::string text = formatText("+{0}%", points);
  lb_value_->setText(text);
  lb_fly_->setText(text);
}

void JpGamePick::OnPick(int points) {
  isPick_ = true;
  write(points);
  lb_fly_->node().show();
  animator_->play("points");
}

void JpGamePick::OnFlyEnd() { lb_fly_->node().hide(); }

void JpGamePick::OnPickImg(const std::string& picture) {
  isPick_ = true;
  sp_end_->setPicture(picture);
  animator_->play("final");
}

void JpGamePick::OnEnd(int points, const std::string& picture) {
  // isPick_ isn't touched: the cell is shown, not picked.
  write(points);
  sp_end_->setPicture(picture);
  animator_->play(picture.empty() ? "missedPoints" : "missedPicture");
}
