// The first page of the profile: the player's membership card, the money, and small facts below.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "session/facade/services.h"
#include "shell/root/text_table.h"

class Button;
class Label;
class PictureView;
class ProgressBar;
class VipShield;

// How long ago the last login was, in the words of the profile.
std::string elapsedText(const TextTable& texts, int secondsAgo, std::int64_t localTime);

class UserDataPage : public Component {
public:
  static void describe(ClassTable<UserDataPage>& table);

  void Install();
  void load();  // asks for the profile, and then draws
  void draw();

  void ClickVipPrivilege();
  void clickBindPhone();
  void clickSafe();
  void clickCopyID();

private:
  void drawCard(const TextTable& texts);
  void drawFacts(const TextTable& texts);
  void drawActivities(const std::vector<ActivityService::Standing>& activities);

  Ref<Node> profileLoading_obj_, card_obj_, editNickname_obj_, bindPhone_obj_;
  Ref<Label> nickname_lab_, gid_lab_, credit_lab_, lv_lab_, vip_lab_, nowVipExpire_lab_, exp_lab_, phone_lab_;
  Ref<Label> account_lab_, gold_lab_, safe_lab_, intro_lab_, vipPoint_lab_, betPoint_lab_, register_lab_,
      lastLogin_lab_;
  std::vector<Ref<Label>> activityTitle_lab_, activityValue_lab_;
  std::vector<Ref<Button>> lockBtns_;
  Ref<PictureView> avatar_texture_;
  Ref<ProgressBar> exp_bar_;
  Ref<VipShield> vip_spr_;
};
