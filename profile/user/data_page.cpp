/*
 * Fills the first page of the profile from the player's data. A load hides the card, asks for the
 * profile, then for the standings of the activities, and draws when both steps are through.
 * Calling draw alone renews the card and the facts from what is already there, but not the
 * activities. The buttons lead on to other windows, and a newly bound phone loads the page again.
 */
#include "profile/user/data_page.h"

#include "account/screens/bind_phone_ui.h"
#include "engine/device/device.h"
#include "engine/drawing/picture_view.h"
#include "engine/engine.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "engine/widgets/progress_bar.h"
#include "models/player/user.h"
#include "profile/names.h"
#include "profile/vip/vip_shield.h"
#include "session/facade/qor.h"
#include "shell/common/common_manager.h"
#include "shell/common/written.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/root/screens.h"
#include "shell/ui/cut_text.h"
#include "shell/windows/window_manager.h"

namespace {

TextTable profileTexts() { return global().tool.texts("common", "UserUI"); }

// Tells three cases by the sign: 3 is put into the text as a number of weeks, 0 gives the message
// for this week, and -1 the one for no end.
std::string expiryText(const TextTable& texts, int weeks) {
  if (weeks > 0) return texts.format("vipExpire_format", weeks);
  return texts.message(weeks < 0 ? "vipExpireForever_msg" : "vipExpireThisWeek_msg");
}

// One that counts nothing is open or done.
std::string standingText(const ActivityService::Standing& activity) {
  // 0 is a count too and is shown as a number; only a negative record goes on to the words below.
  if (activity.record >= 0) return formatNumber(activity.record, "N0");
  const USERDATA& player = user().userdata;
  // Only these two types can read as done, judged by the player's own data. Any other type without
  // a count reads as still open.
  const bool isDone = (activity.type == "buy" && player.hasFlag(USERDATA::hasPurchased)) ||
                      (activity.type == "bindFacebook" && !player.fbid.empty());
  return profileTexts().message(isDone ? "doneActivity_msg" : "doingActivity_msg");
}

}  // namespace

// The four formats are handed over by position, so their order must be kept.
std::string elapsedText(const TextTable& texts, int secondsAgo, std::int64_t localTime) {
  return agoText({texts.format("lastLogin01_format"), texts.format("lastLogin02_format"),
                  texts.format("lastLogin03_format"), texts.format("lastLogin04_format")},
                 secondsAgo, localTime);
}

void UserDataPage::describe(ClassTable<UserDataPage>& table) {
  using Self = UserDataPage;
  table.field("profileLoading_obj", &Self::profileLoading_obj_)
      .field("card_obj", &Self::card_obj_)
      .field("editNickname_obj", &Self::editNickname_obj_)
      .field("bindPhone_obj", &Self::bindPhone_obj_)
      .field("nickname_lab", &Self::nickname_lab_)
      .field("gid_lab", &Self::gid_lab_)
      .field("credit_lab", &Self::credit_lab_)
      .field("lv_lab", &Self::lv_lab_)
      .field("vip_lab", &Self::vip_lab_)
      .field("nowVipExpire_lab", &Self::nowVipExpire_lab_)
      .field("exp_lab", &Self::exp_lab_)
      .field("phone_lab", &Self::phone_lab_)
      .field("account_lab", &Self::account_lab_)
      .field("gold_lab", &Self::gold_lab_)
      .field("safe_lab", &Self::safe_lab_)
      .field("intro_lab", &Self::intro_lab_)
      .field("vipPoint_lab", &Self::vipPoint_lab_)
      .field("betPoint_lab", &Self::betPoint_lab_)
      .field("register_lab", &Self::register_lab_)
      .field("lastLogin_lab", &Self::lastLogin_lab_)
      .field("activityTitle_lab", &Self::activityTitle_lab_)
      .field("activityValue_lab", &Self::activityValue_lab_)
      .field("lockBtns", &Self::lockBtns_)
      .field("avatar_texture", &Self::avatar_texture_)
      .field("exp_bar", &Self::exp_bar_)
      .field("vip_spr", &Self::vip_spr_)
      .operation("ClickVipPrivilege", &Self::ClickVipPrivilege)
      .operation("clickBindPhone", &Self::clickBindPhone)
      .operation("clickSafe", &Self::clickSafe)
      .operation("clickCopyID", &Self::clickCopyID);
}

void UserDataPage::Install() {
  // Without a top bar there is nothing to listen to, and the lock buttons stay as they are.
  if (!topBar()) return;
  topBar()->onTopBtnEnable.add(*this, [this](bool isEnabled) {
    for (const auto& button : lockBtns_) button->setUsable(isEnabled);
  });
}

void UserDataPage::load() {
  node().show();
  // Keeps the values of an earlier load out of sight while the loading sign is shown; present
  // turns both round again.
  card_obj_->hide();
  profileLoading_obj_->show();
  const auto present = [this](const std::vector<ActivityService::Standing>& activities) {
    // Set after both answers and not when the profile alone has come.
    user().dataIsUpdate = true;
    profileLoading_obj_->hide();
    card_obj_->show();
    draw();
    drawActivities(activities);
  };
  // The JSON is not used: the drawing methods read the user's data, so this answer only marks the
  // moment to go on.
  const auto askActivities = [this, present](const JSON&) {
    // Without the service the page is drawn with no activities, so the loading sign goes away in
    // this case too.
    if (auto* activities = global().QOR->service<ActivityService>()) activities->standings(*this, present);
    else present({});
  };
  user().GetProfile(*this, user().gid, "", askActivities, false);
}

void UserDataPage::draw() {
  const TextTable texts = profileTexts();
  drawCard(texts);
  drawFacts(texts);
}

void UserDataPage::drawCard(const TextTable& texts) {
  const USERDATA& player = user().userdata;
  avatar_texture_->setPicture(user().avatar ? user().avatar : global().tool.getDefaultAvatar());
  setCutText(*nickname_lab_, player.nickname);
  // The flag is a character, hence the comparison with '0' and not with the number 0. The button
  // for editing is shown only as long as the nickname has not been changed.
  editNickname_obj_->setShown(player.flag(USERDATA::changedNickname) == '0');
  gid_lab_->setText(player.gid);
  // The introduction is kept in the form the server uses and has to be decoded for showing. An
  // empty one gets a message in its place.
  intro_lab_->setText(player.introduce.empty() ? texts.message("noIntro_msg")
                                               : TextFilter::toServerStringDecode(player.introduce));
  lv_lab_->setText(formatNumber(player.lv()));
  exp_lab_->setText(texts.format("exp_format", goldText(player.exp), goldText(player.exp_max)));
  // An exp_max of 0 would make the division meaningless, so the bar then stands at 0.
  exp_bar_->setValue(player.exp_max > 0 ? static_cast<float>(player.exp / player.exp_max) : 0);
  vip_spr_->show(player.vip);
  vip_lab_->setText(texts.format("vip_format", common().returnVipName(player.vip, false)));
  nowVipExpire_lab_->setText(expiryText(texts, player.vipExpire));

  constexpr const char* fishing = "8004";  // counts its gold by itself
  // For this one game the text is taken over from the top bar, so that the page shows the same
  // amount as the bar; elsewhere it is made from the user's gold.
  gold_lab_->setText(user().getNowGameID() == fishing ? topBar()->goldText() : goldText(user().show_gold()));
  safe_lab_->setText(goldText(static_cast<double>(global().QOR->bank->goldInCase)));
}

void UserDataPage::drawFacts(const TextTable& texts) {
  const USERDATA& player = user().userdata;
  const QOR& session = *global().QOR;
  account_lab_->setText(accountName());
  credit_lab_->setText(formatNumber(player.creditRate));
  bindPhone_obj_->setShown(!player.is_verify());
  phone_lab_->setText(player.is_verify() ? texts.format("phone_format", player.bind_code, player.bind_phone)
                                         : texts.message("noBind_msg"));
  vipPoint_lab_->setText(goldText(static_cast<double>(player.vipPoint)));
  betPoint_lab_->setText(goldText(player.betPoint));
  register_lab_->setText(timeText(player.registerTime, texts.format("register_format")));
  // The age is counted from the session's timestamp: 10000 now and a login at 9400 give 600
  // seconds. The login's local time goes along as a second way to word it.
  const std::string elapsed =
      elapsedText(texts, session.timestamp() - player.lastLoginTime, session.locationDateTime(player.lastLoginTime));
  lastLogin_lab_->setText(texts.format("lastLogin00_format", elapsed, texts.message("stateOnline_msg")));
}

void UserDataPage::drawActivities(const std::vector<ActivityService::Standing>& activities) {
  // The labels set the number of lines. With three labels and two activities the third line is
  // emptied, so nothing of an earlier drawing stays; activities beyond the labels are not shown.
  for (std::size_t line = 0; line < activityTitle_lab_.size(); ++line) {
    const bool isUsed = line < activities.size();
    activityTitle_lab_[line]->setText(isUsed ? activities[line].userUiTitle : "");
    // Both lists of labels must be equally long, since at() throws if there are fewer for the
    // values than for the titles.
    activityValue_lab_.at(line)->setText(isUsed ? standingText(activities[line]) : "");
  }
}

// ---- buttons

void UserDataPage::ClickVipPrivilege() { common().OpenVIP(); }

void UserDataPage::clickBindPhone() {
  bindPhoneWindow().OpenBind(*this, false, [this] {
    // The phone may be bound after the page was hidden, and load begins by showing the page.
    // Without this check it would come up again by itself.
    if (node().isShown()) load();
  });
}

void UserDataPage::clickSafe() {
  using enum User::USERSTATE;
  // In these two states of play the click does nothing, and no message tells why.
  if (const auto state = user().getUserState(); state != SLOT_MAC_PLAYING && state != OTHER_PLAYING) {
    common().OpenSafe();
  }
}

void UserDataPage::clickCopyID() {
  // Copies what the label shows, so the clipboard holds the ID as the player sees it.
  engine().device().setClipboard(gid_lab_->text());
  WindowManager::Prompt(profileTexts().message("copySuccess_msg"), false);
}
