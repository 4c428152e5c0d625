/*
 * Binds the layout's nodes and buttons to the page and draws it from one JSON record. OpenMaster
 * notes which activity is shown and passes its record to draw, which keeps it in myData_ and fills
 * either the half with a master or the half without, then the reward track and the totals. The
 * button handlers and the two list windows read the same myData_, so whatever changes the player's
 * state has to end in another draw.
 */
#include "bank_activity/master/master_page.h"

#include "bank_activity/master/master_lists.h"
#include "bank_activity/master/reward_track.h"
#include "bank_activity/people/line_entry.h"
#include "bank_activity/texts.h"
#include "bank_activity/window/banner.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "models/activities/activity.h"
#include "models/player/user.h"
#include "models/social/chat.h"
#include "shell/media/avatar_view.h"

void activityMasterUI::describe(ClassTable<activityMasterUI>& table) {
  using Self = activityMasterUI;
  table.field("banner", &Self::banner_)
      .field("haveMaster_obj", &Self::haveMaster_obj_)
      .field("noMaster_obj", &Self::noMaster_obj_)
      .field("apprenticeToEarn_obj", &Self::apprenticeToEarn_obj_)
      .field("portrait", &Self::portrait_)
      .field("myMasterName_lab", &Self::myMasterName_lab_)
      .field("myMasterID_lab", &Self::myMasterID_lab_)
      .field("haveMentor_msg_lab", &Self::haveMentor_msg_lab_)
      .field("noHaveMentor_msg_lab", &Self::noHaveMentor_msg_lab_)
      .field("myContribution_lab", &Self::myContribution_lab_)
      .field("apprenticeToEarn_lab", &Self::apprenticeToEarn_lab_)
      .field("totalApprentices_lab", &Self::totalApprentices_lab_)
      .field("maxApprentices_lab", &Self::maxApprentices_lab_)
      .field("totalLV_lab", &Self::totalLV_lab_)
      .field("canGetGEM_lab", &Self::canGetGEM_lab_)
      .field("earn_btn", &Self::earn_btn_)
      .field("track", &Self::track_)
      .field("enter_window", &Self::enter_window_)
      .field("apprentice_window", &Self::apprentice_window_)
      .operation("clickOpenMasterID", &Self::clickOpenMasterID)
      .operation("clickEarn", &Self::clickEarn)
      .operation("OnQuitMentor", &Self::OnQuitMentor)
      .operation("ClickChatWithMentor", &Self::ClickChatWithMentor)
      .operation("ClickMentorInfo", &Self::ClickMentorInfo)
      .operation("openMyApprentices", &Self::openMyApprentices)
      .operation("openMyBrothers", &Self::openMyBrothers);
}

void activityMasterUI::created() {
  apprentice_window_->onInfo = [this](const std::string& gid) { OnShowPlayerInfo(gid); };
  // Dismissing runs through the page, so it shares guard_ with the page's other requests.
  apprentice_window_->onDismiss = [this](const std::string& gid) { OnQuitApprentice(gid); };
}

void activityMasterUI::OpenMaster(int idx, const JSON& data) {
  // The position in activity_list is kept because refresh passes it on when it asks for the state
  // again.
  idx_ = idx;
  const ACTIVITY& own = activity().activity_list.at(idx);
  banner_->show(own.title, own.banner);
  draw(data);
  node().show();
}

// Hands over the newest record. OnQuitApprentice calls this again after a refresh to list the
// apprentices without the one who left.
void activityMasterUI::openMyApprentices() { apprentice_window_->openMyApprentices(myData_); }
void activityMasterUI::openMyBrothers() { apprentice_window_->openMyBrothers(myData_); }

// ActivityUI::Close calls this, so that neither window stays open once the activity window is
// gone.
void activityMasterUI::closeWindows() {
  enter_window_->Close();
  apprentice_window_->Close();
}

void activityMasterUI::draw(const JSON& data) {
  if (!data) return;
  // This comes before drawMaster and drawNoMaster, which take no argument and read the record from
  // here.
  myData_ = data;
  const TextTable texts = masterTexts();
  const bool hasMaster = !data["mentor"].empty();
  haveMaster_obj_->setShown(hasMaster);
  noMaster_obj_->setShown(!hasMaster);
  hasMaster ? drawMaster() : drawNoMaster();
  myMasterID_lab_->setText(texts.format("myMasterID_format", data["mentorCode"].text()));

  track_->draw(data);
  totalApprentices_lab_->setText(texts.format("totalApprentices_foramt", data["apprentices"].count()));
  // The limit depends on the VIP level, which serves as the index into maxApprentices.
  maxApprentices_lab_->setText(texts.format("apprenticesMax_format", data["maxApprentices"][user().vip()].i()));
  // A total of 1,500,000,000 is written as 999,999,999; the record itself keeps the full number.
  totalLV_lab_->setText(texts.format("earnThreshold2_format", capped(data["totalContribution"])));
  canGetGEM_lab_->setText(formatNumber(capped(data["gemReward"]), "N0"));
  // With no gems to claim the button is unusable; clickEarn tests the same number again before it
  // asks the server.
  earn_btn_->setUsable(data["gemReward"].l() > 0);
}

void activityMasterUI::drawMaster() {
  const TextTable texts = masterTexts();
  const std::string gid = myData_["mentor"]["gid"].text();
  portrait_->setPlayer(gid);
  myMasterName_lab_->setText(myData_["mentor"]["nickname"].text());
  // The nickname from the record is shown at once and replaced when the player's card arrives. By
  // then the player may have left this master or taken another, so the card counts only if its gid
  // is still the master's.
  chat().getPlayerData(*this, gid, "", false, [this](const Chat::Card& card) {
    if (card && activity().checkIsMaster(card->gid)) myMasterName_lab_->setText(card->nickname);
  });
  myContribution_lab_->setText(texts.format("earnThreshold2_format", capped(myData_["contribution"])));
  const JSON::Value& rule = myData_["rule"];
  haveMentor_msg_lab_->setText(formatText(texts.message("title02_content01_msg"), rule["level"].text(),
                                          formatNumber(rule["bet2point"].i(), "N0")));
}

// Only the first master brings gems.
void activityMasterUI::drawNoMaster() {
  const TextTable texts = masterTexts();
  // The flag tells that the player once had a master. The reward for taking one is then drawn
  // faint, at 0.3, and a message appears beside it; otherwise the message is emptied.
  const bool hadOne = user().userdata.hasFlag(USERDATA::wasApprentice);
  apprenticeToEarn_lab_->setText(texts.format("earnGem_format", myData_["apprenticeReward"].i()));
  apprenticeToEarn_obj_->setAlpha(hadOne ? 0.3f : 1);
  noHaveMentor_msg_lab_->setText(hadOne ? texts.message("noMentor2_msg") : "");
}
