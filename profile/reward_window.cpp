#include "profile/reward_window.h"

#include "engine/device/settings.h"
#include "engine/engine.h"
#include "engine/motion/tweens.h"
#include "engine/text/label.h"
#include "engine/widgets/touch_area.h"
#include "models/player/user.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/root/screens.h"
#include "shell/widgets/reward_slots.h"

namespace {

std::string dontShowAgain_key() { return formatText("DONTSHOWLVUPAGAIN{0}", user().gid); }

Ref<Node> letterBox() {
  Node* box = topBar() ? topBar()->node().findDescendant("mail_btn") : nullptr;
  return Ref<Node>(box && box->isActive() ? box : nullptr);
}

}  // namespace

void lvUpUI::describe(ClassTable<lvUpUI>& table) {
  table.field("window", &lvUpUI::window_)
      .field("front", &lvUpUI::front_)
      .field("cover", &lvUpUI::cover_)
      .field("nor_obj", &lvUpUI::nor_obj_)
      .field("activity_obj", &lvUpUI::activity_obj_)
      .field("dontShowAgainChooser_obj", &lvUpUI::dontShowAgainChooser_obj_)
      .field("closeBtn_collider", &lvUpUI::closeBtn_collider_)
      .field("choice", &lvUpUI::choice_)
      .field("tweenScale", &lvUpUI::tweenScale_)
      .field("lv_lab", &lvUpUI::lv_lab_)
      .field("tip_lab", &lvUpUI::tip_lab_)
      .field("item_grid", &lvUpUI::item_grid_);
}

void lvUpUI::created() {
  tweenScale_->end.code = [this] { TweenDone(); };
  closeBtn_collider_->click.code = [this] { CloseWindow(); };
  choice_->click.code = [this] { ClickDontShowAgain(); };
}

void lvUpUI::OpenWindow(const JSON& data, double showTime, std::function<void(bool)> callback, bool) {
  if (!isOpen_) finishClosing();
  if (isOpen_ || !data || readChoice()) {
    if (callback) callback(true);
    return;
  }
  isOpen_ = true;
  closeCallback_ = std::move(callback);
  showTime_ = showTime;
  closeBtn_collider_->setEnabled(false);
  const bool isUpright = topBar() && topBar()->viewType() == TopBar::TYPE::Portrait;
  front_->setAngles({0, 0, isUpright ? 90.f : 0.f});
  window_->show();
  fill(data);
  tweenScale_->restart();
  tweenScale_->play();
}

bool lvUpUI::readChoice() {
  if (!dontShowAgainChooser_obj_) return false;
  dontShowAgain_bool_ = engine().settings().whole(dontShowAgain_key()) == 1;
  dontShowAgainChooser_obj_->setShown(dontShowAgain_bool_);
  return dontShowAgain_bool_;
}

void lvUpUI::fill(const JSON& data) {
  if (data.has("lv")) lv_lab_->setText(formatNumber(data["lv"].i()));
  const bool isByMail = data.has("earn") || data.has("nextLV");
  tip_lab_->setText(isByMail ? global().tool.texts("common", "lvUpUI").message("getFromEmail_msg") : "");
  item_grid_->show(RewardSlots::amountsOf(data["earn"].json()));
  const JSON::Value& multiple = data["earn"]["multiple"];
  const bool isActivity = multiple["gem"].i() > 1 || multiple["piece"].i() > 1;
  activity_obj_->setShown(isActivity);
  nor_obj_->setShown(!isActivity);
}

void lvUpUI::TweenDone() {
  if (!isOpen_) return finishClosing();
  closeBtn_collider_->setEnabled(true);
  countAnew();
}

void lvUpUI::countAnew() {
  closing_.cancel();
  if (showTime_ > 0) closing_ = after(showTime_, [this] { CloseWindow(); });
}

void lvUpUI::ClickDontShowAgain() {
  if (!isOpen_) return;
  countAnew();
  dontShowAgain_bool_ = !dontShowAgain_bool_;
  dontShowAgainChooser_obj_->setShown(dontShowAgain_bool_);
}

void lvUpUI::CloseWindow() {
  if (!std::exchange(isOpen_, false)) return;
  closing_.cancel();
  if (dontShowAgainChooser_obj_) engine().settings().set(dontShowAgain_key(), dontShowAgain_bool_ ? 1 : 0);
  tweenScale_->reverse();
  TweenAlpha::begin(*cover_, 0, tweenScale_->duration);
  item_grid_->leave(letterBox());
}

void lvUpUI::finishClosing() {
  window_->hide();
  if (const auto callback = std::exchange(closeCallback_, nullptr)) callback(false);
}

void lvUpUI::hidden() {
  isOpen_ = false;
  closing_.cancel();
  closeCallback_ = nullptr;
  window_->hide();
}
