/*
 * Wires the lobby's row of buttons to common windows and keeps two reminder marks on it. Install
 * decides which buttons show, lays out the grid, then follows the counts of unread chats and of
 * activities. The click operations keep no state and pass straight on to the common manager or the
 * activity window.
 */
#include "lobby/activity_bar.h"

#include "bank_activity/window/activity_ui.h"
#include "engine/widgets/grid.h"
#include "models/activities/activity.h"
#include "lobby/bank/fans_buttons.h"
#include "lobby/offer_button.h"
#include "models/social/chat.h"
#include "shell/common/common_manager.h"

void LobbyActivityUI::describe(ClassTable<LobbyActivityUI>& table) {
  table.field("invite_obj", &LobbyActivityUI::invite_obj_)
      .field("safe_obj", &LobbyActivityUI::safe_obj_)
      .field("serviceRemind_obj", &LobbyActivityUI::serviceRemind_obj_)
      .field("eventsRemind_obj", &LobbyActivityUI::eventsRemind_obj_)
      .operation("clickMasterBtn", &LobbyActivityUI::clickMasterBtn)
      .operation("OpenActivity", &LobbyActivityUI::OpenActivity)
      .operation("OpenRank", &LobbyActivityUI::OpenRank)
      .operation("OpenBank", &LobbyActivityUI::OpenBank)
      .operation("OpenService", &LobbyActivityUI::OpenService)
      .operation("clickStore", &LobbyActivityUI::clickStore)
      .operation("clickSell", &LobbyActivityUI::clickSell)
      .operation("clickInvite", &LobbyActivityUI::clickInvite);
}

void LobbyActivityUI::Install() {
  // With a fan page, LobbyFansUI hides its agency button, and the invite button here leads to the
  // agency instead. Without one, the safe takes its place.
  const bool hasFans = !fansAddress().empty();
  invite_obj_->setShown(hasFans);
  safe_obj_->setShown(!hasFans);
  node().get<LobbyPackageUI>()->Install();
  // Comes after the buttons above have been shown or hidden, so the row is laid out for the final
  // set.
  layOut();
  chat().onCountValueChange.add(*this, [this](int count) { onSocialNew(count); });
  // The listener hears later changes; this call sets the mark for chats that are unread already.
  onSocialNew(chat().newChat());
  // Subscribed before checkActivityCount, so a count that it reports is not missed.
  activity().onCountValueChange.add(*this, [this](int count) { eventsRemind_obj_->setShown(count > 0); });
  activity().checkActivityCount();
}

void LobbyActivityUI::layOut() { node().get<Grid>()->layOut(); }

void LobbyActivityUI::clickMasterBtn() {
  const int master = activity().indexOf("master");
  // indexOf gives a place in the list, while the window is given an ID; without a master entry it
  // gets 0.
  activityWindow().OpenActivity(master < 0 ? 0 : activity().activity_list[master].activityID);
}

void LobbyActivityUI::OpenActivity() { common().OpenActivity(); }
void LobbyActivityUI::OpenRank() { common().OpenRank(); }
void LobbyActivityUI::OpenBank() { common().OpenSafe(); }
void LobbyActivityUI::OpenService() { common().OpenChat(); }
void LobbyActivityUI::clickStore() { common().OpenStore(); }
void LobbyActivityUI::clickSell() { common().OpenCash(); }
void LobbyActivityUI::clickInvite() { common().Open("agency"); }
