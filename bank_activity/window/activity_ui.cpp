/*
 * Runs the activity window in two requests. OpenActivity empties the window and asks for the list,
 * from which showTabs builds the tabs; clickActivity then asks for the data of one activity, and
 * showPage opens the page that fits its type. nowIDX_ holds the position of the chosen tab, or -1
 * when there is none, and decides whether an answer is still wanted.
 */
#include "bank_activity/window/activity_ui.h"

#include "bank_activity/master/master_page.h"
#include "bank_activity/window/banner_wall.h"
#include "bank_activity/window/plain_page.h"
#include "bank_activity/window/ticket_page.h"
#include "models/activities/activity.h"
#include "shell/common/common_manager.h"

ActivityUI& activityWindow() { return *common().window<ActivityUI>("activity"); }

void ActivityUI::describe(ClassTable<ActivityUI>& table) {
  table.base<WindowBase>()
      .field("noActivity_obj", &ActivityUI::noActivity_obj_)
      .field("loading_obj", &ActivityUI::loading_obj_)
      .field("btn_obj", &ActivityUI::btn_obj_)
      .field("event_objs", &ActivityUI::event_objs_)
      .field("systemUI", &ActivityUI::systemUI_)
      .field("masterUI", &ActivityUI::masterUI_)
      .field("ticketUI", &ActivityUI::ticketUI_)
      .field("buyUI", &ActivityUI::buyUI_)
      .field("fbInviteUI", &ActivityUI::fbInviteUI_)
      .field("otherActivityUI", &ActivityUI::otherActivityUI_);
}

void ActivityUI::created() {
  systemUI_->onChoose = [this](int idx) { clickActivity(idx); };
  buyUI_->onGo = [this] {
    closeActivity();
    common().OpenStore();
  };
}

void ActivityUI::OpenActivity(int targetID, std::function<void()> closeAction) {
  // While the window is showing, another call changes nothing: its target and its closeAction are
  // both dropped.
  if (isShowing()) return;
  closeAction_ = std::move(closeAction);
  nowIDX_ = -1;
  systemUI_->isSystemUpdate = true;
  closeAllEvent();
  tabs_.clear();
  // Filling with 0 rows takes away the tabs of the last visit, so they are not seen while the new
  // list loads.
  pool_.fill(*btn_obj_, 0, {});
  loading_obj_->show();
  WindowBase::Open();
  activity().updateActivityList(*this, [this, targetID] {
    // The player may have closed the window before the list arrived.
    if (isShowing()) showTabs(targetID);
  });
}

void ActivityUI::Close() {
  if (!isShowing()) return;
  // With -1 here, an answer still under way no longer matches a tab and opens no page.
  nowIDX_ = -1;
  masterUI_->closeWindows();
  WindowBase::Close();
  if (closeAction_) closeAction_();
}

void ActivityUI::showTabs(int targetID) {
  const std::vector<ACTIVITY>& list = activity().activity_list;
  loading_obj_->hide();
  if (list.empty()) return noActivity_obj_->show();

  int first = 0;
  tabs_.clear();
  for (int idx = 0; idx < std::ssize(list); ++idx) {
    // Hidden activities get no tab, so places and list positions can differ. If the second of
    // three is hidden, tabs_ holds the positions 0 and 2, and the tab at place 1 stands for
    // position 2.
    if (!activity().isVisible(list[idx])) continue;
    tabs_.emplace_back(idx, nullptr);
    // A target of 0, as Open passes it, means none in particular. A target that is hidden or not
    // listed leaves the first position chosen.
    if (targetID > 0 && list[idx].activityID == targetID) first = idx;
  }
  pool_.fill(*btn_obj_, tabs_.size(), [&](listBtnItemUI& tab, int place) {
    const int idx = tabs_[place].first;
    const ACTIVITY& one = list[idx];
    tab.Init(idx, one.title, one.viewType, [this](int chosen) { clickActivity(chosen); }, idx != 0 && one.isNew);
    tab.node().setName("activity_" + std::to_string(one.activityID));
    // The entry was made without its tab, as the pool only now supplies one. This must be done
    // before clickActivity, which goes through the tabs.
    tabs_[place].second = &tab;
  });
  clickActivity(first);
}

void ActivityUI::closeAllEvent() {
  noActivity_obj_->hide();
  for (Node* page : event_objs_->children()) page->hide();
}

void ActivityUI::clickActivity(int idx) {
  if (idx < 0 || idx >= std::ssize(activity().activity_list)) return;
  closeAllEvent();
  for (const auto& [position, tab] : tabs_) {
    // Told to each tab, not just the chosen one, so that the one chosen before can change as well.
    tab->CheckActive(idx);
    if (position == idx) tab->node().find("spot_obj")->hide();
  }
  loading_obj_->show();
  nowIDX_ = idx;
  const int id = activity().activity_list[idx].activityID;
  activity().getActivityInfo(*this, false, id, [this](int answered, const JSON& data, const JSON& info) {
    loading_obj_->hide();
    // After clicks on 1 and then 3, the answer for 1 finds nowIDX_ at 3 and is dropped. The test
    // for a negative position is needed too: -1 would equal the -1 of a closed window and then
    // index the list.
    if (answered >= 0 && answered == nowIDX_) showPage(answered, data, info);
  });
}

void ActivityUI::showPage(int idx, const JSON& data, const JSON& info) {
  const ACTIVITY& one = activity().activity_list[idx];
  // The type is looked at first; a lottery in `info` counts only for types not named here. A
  // master's activity without data shows the empty notice instead of its page.
  if (one.activityType == "system") systemUI_->Open();
  else if (one.activityType == "master") data ? masterUI_->OpenMaster(idx, data) : noActivity_obj_->show();
  else if (one.activityType == "fbInvite") fbInviteUI_->InitActivity(one);
  else if (one.activityType == "buy") buyUI_->InitActivity(one);
  else if (info["lottery"].exist()) ticketUI_->openActivityTicket(one);
  else otherActivityUI_->InitActivity(one);
}
