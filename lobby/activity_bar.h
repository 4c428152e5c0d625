// The row of round buttons at the foot of the lobby. Each opens a common window.
//
// Buttons of others (bank, fans, offers) stand in the same row: add one to the layout "activity_bar", and
// call `layOut` after showing or hiding it.
#pragma once

#include "engine/layouts/component_class.h"

class LobbyActivityUI : public Component {
public:
  static void describe(ClassTable<LobbyActivityUI>& table);

  void Install();
  void layOut();
  void onSocialNew(int count) { serviceRemind_obj_->setShown(count > 0); }  // of unread private chats

  void OpenActivity();
  void clickMasterBtn();  // the activity window, at the master's tab if there is one
  void OpenRank();
  void OpenBank();
  void OpenService();
  void clickStore();
  void clickSell();
  void clickInvite();

private:
  Ref<Node> invite_obj_, safe_obj_, serviceRemind_obj_, eventsRemind_obj_;
};
