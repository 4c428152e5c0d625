// The page of the activity "master": the player's master or the way to take one, the own code, and the gems that the
// own apprentices earn.
//
// It makes one request at a time. What answers after the player has chosen another tab is drawn unseen.
#pragma once

#include "engine/layouts/component_class.h"
#include "session/json/json.h"
#include "session/loading_guard.h"

class AvatarView;
class Banner;
class Button;
class Label;
class LineEntry;
class MasterLists;
class RewardTrack;

class activityMasterUI : public Component {
public:
  static void describe(ClassTable<activityMasterUI>& table);

  void OpenMaster(int idx, const JSON& data);
  void closeWindows();

  // ---- for the buttons
  void clickOpenMasterID();
  void clickEarn();
  void OnQuitMentor();
  void ClickChatWithMentor();
  void ClickMentorInfo() { OnShowPlayerInfo(myData_["mentor"]["gid"].str()); }
  void openMyApprentices();
  void openMyBrothers();

  void created() override;

private:
  void draw(const JSON& data);  // without data the drawing stays
  void drawMaster();
  void drawNoMaster();

  // ---- master_requests.cpp
  void clickEnterMasterID(const std::string& code);
  void takeMaster(const std::string& code);
  void OnQuitApprentice(const std::string& gid);
  void OnShowPlayerInfo(const std::string& gid);
  void askForPhone(std::function<void()> onceBound);
  void refresh(std::function<void()> next);

  Ref<Banner> banner_;
  Ref<Node> haveMaster_obj_, noMaster_obj_, apprenticeToEarn_obj_;
  Ref<AvatarView> portrait_;
  Ref<Label> myMasterName_lab_, myMasterID_lab_, haveMentor_msg_lab_, noHaveMentor_msg_lab_, myContribution_lab_,
      apprenticeToEarn_lab_, totalApprentices_lab_, maxApprentices_lab_, totalLV_lab_, canGetGEM_lab_;
  Ref<Button> earn_btn_;
  Ref<RewardTrack> track_;
  Ref<LineEntry> enter_window_;
  Ref<MasterLists> apprentice_window_;

  JSON myData_ = nullptr;
  int idx_ = -1;
  LoadingGuard guard_;
};
