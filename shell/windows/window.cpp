/*
 * Runs a window from showing to closing and reports one answer to its caller. Show sets texts,
 * mask and callback, fades in and then starts the time limit. Cancel, Ok and the end of that time
 * all answer through reply, which does not hide the window. Hide drops an open answer and leads,
 * at once or by way of an animation, to closeWindow and closed.
 */
#include "shell/windows/window.h"

#include "engine/drawing/panel.h"
#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/motion/timeline.h"
#include "engine/text/label.h"
#include "engine/time/clock.h"
#include "engine/widgets/button.h"
#include "shell/root/global.h"
#include "shell/ui/object_fade_in_fade_out.h"
#include "shell/windows/dimmer.h"

void Window::BtnType::describe(RecordTable<BtnType>& table) {
  table.member("outLine_color", &BtnType::outLine_color)
      .member("lab_color", &BtnType::lab_color)
      .member("btnSpr_name", &BtnType::btnSpr_name);
}

void Window::describe(ClassTable<Window>& table) {
  table.field("trans", &Window::trans_)
      .field("content_lab", &Window::content_lab_)
      .field("tip_lab", &Window::tip_lab_)
      .field("btns_lab", &Window::btns_lab_)
      .field("btns", &Window::btns_)
      .field("btnTypes", &Window::btnTypes_)
      .field("fadeTime", &Window::fadeTime_)
      .field("aniName", &Window::aniName_)
      .field("mask_spr", &Window::mask_spr_)
      .field("mask_color", &Window::mask_color_)
      .field("mask_pos", &Window::mask_pos_)
      .operation("Cancel", &Window::Cancel)
      .operation("Ok", &Window::Ok)
      .operation("Close", &Window::Close)
      .operation("closeWindow", &Window::closeWindow);
}

void Window::created() {
  fade_ = node().get<ObjectFadeInFadeOut>();
  animator_ = node().get<Timeline>();
  // Entry 0 is for a window with a background and entry 1 for one without; Show and SetButton rely
  // on both being there.
  if (mask_pos_.size() < 2) mask_pos_ = {{0, 0, 0}, {0, 2000, 0}};
  mask_color_.resize(2);
  for (BtnType& type : btnTypes_) type.lab_color.resize(2);
}

void Window::Show(int depth, const std::string& content, const std::string& tip, float showTime, Next next,
                  bool background, bool canSkip) {
  // Otherwise the time limit of the previous showing could answer the new callback.
  waiting_.stop();
  ++showing_;
  showTime_ = showTime;
  next_ = std::move(next);
  canSkip_ = canSkip;
  isClose_ = false;

  content_lab_->setText(withLineBreaks(content));
  if (tip_lab_) tip_lab_->setText(withLineBreaks(tip));
  Panel& panel = *node().get<Panel>();
  panel.setDepth(depth);
  panel.setSortingOrder(depth);
  const std::size_t look = background ? 0 : 1;
  mask_spr_->setColour(mask_color_[look]);
  mask_spr_->node().setPosition(mask_pos_[look]);

  node().show();
  // Showing the node can make the dimmer enter by itself, so taking it out again has to come
  // afterwards.
  if (auto* dimmer = mask_spr_->node().get<Dimmer>()) background ? dimmer->enter() : dimmer->leave();
  if (animator_) {
    animator_->setSpeed(1);
    content_lab_->node().setPosition({});
    animator_->play(aniName_[0]);
  }
  // The time counts from the end of the fade, not from the call.
  if (fade_) fade_->StartFadeIn(fadeTime_.x, [this] { startTime(); });
  else startTime();
}

void Window::SetButton(int idx, const std::string& name, Look look) {
  if (idx < 0 || idx >= static_cast<int>(btns_lab_.size())) return;
  Label& label = *btns_lab_[static_cast<std::size_t>(idx)];
  label.setText(name);
  // An unknown look changes only the title. btns_ must run parallel to btns_lab_.
  if (look >= btnTypes_.size()) return;
  const BtnType& type = btnTypes_[look];
  label.setOutlineColour(type.outLine_color);
  label.setTopColour(type.lab_color[0]);
  label.setBottomColour(type.lab_color[1]);
  btns_[static_cast<std::size_t>(idx)]->setPicture(Button::Normal, type.btnSpr_name);
}

void Window::setRotate(Rotation rotation) { trans_->setRotation(rotation); }

// ---- answers

void Window::Cancel() {
  // Only presses are held back by canSkip_; the time limit answers all the same.
  if (canSkip_) reply(0);
}

void Window::Ok() {
  if (canSkip_) reply(1);
}

void Window::reply(int click) {
  // Emptied before the call, so a second press gives no second answer, and a callback that calls
  // Show again keeps its new next_.
  const Next next = std::exchange(next_, nullptr);
  if (next) next(click);
}

void Window::startTime() {
  // Zero or less means no time limit.
  if (showTime_ > 0) waiting_ = run(waitForEnd());
}

Routine Window::waitForEnd() {
  const double end = engine().clock().realTime() + showTime_;
  auto isOver = [this, end] { return isClose_ || engine().clock().realTime() > end; };
  co_await until(isOver);
  // Running out of time counts as Cancel.
  reply(0);
}

// ---- the end

void Window::Hide() {
  waiting_.stop();
  ++showing_;
  // A window that is hidden before it was answered gives no answer.
  next_ = nullptr;
  if (auto* dimmer = mask_spr_->node().get<Dimmer>()) dimmer->leave();
  // With a closing animation closeWindow is not called here; it is an operation, so the animation
  // can trigger it.
  if (animator_ && aniName_.size() > 1) animator_->play(aniName_[1]);
  else closeWindow();
}

void Window::closeWindow() {
  if (fade_) return fade_->StartFadeOut(fadeTime_.y, [this] { closed(); });
  closed();
  node().hide();
}

void Window::closed() {
  if (animator_) {
    animator_->setSpeed(0);
    content_lab_->node().setPosition({});
  }
  // Titles from SetButton last for one showing; the standard ones return here, with cancel at 0
  // and ok at 1, as in the answers.
  const TextTable& texts = global().system_lan_json;
  if (btns_lab_.size() == 1) btns_lab_[0]->setText(texts["btn_know"]);
  if (btns_lab_.size() == 2) {
    btns_lab_[0]->setText(texts["btn_cancel"]);
    btns_lab_[1]->setText(texts["btn_ok"]);
  }
}
