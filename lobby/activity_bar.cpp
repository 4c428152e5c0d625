#include "lobby/activity_bar.h"

#include "engine/widgets/grid.h"
#include "lobby/bank/fans_buttons.h"
#include "lobby/offer_button.h"
#include "models/social/chat.h"
#include "shell/common/common_manager.h"

void LobbyActivityUI::describe(ClassTable<LobbyActivityUI>& table) {
  table.field("invite_obj", &LobbyActivityUI::invite_obj_)
      .field("safe_obj", &LobbyActivityUI::safe_obj_)
      .field("serviceRemind_obj", &LobbyActivityUI::serviceRemind_obj_)
      .operation("OpenActivity", &LobbyActivityUI::OpenActivity)
      .operation("OpenRank", &LobbyActivityUI::OpenRank)
      .operation("OpenBank", &LobbyActivityUI::OpenBank)
      .operation("OpenService", &LobbyActivityUI::OpenService)
      .operation("clickStore", &LobbyActivityUI::clickStore)
      .operation("clickSell", &LobbyActivityUI::clickSell)
      .operation("clickInvite", &LobbyActivityUI::clickInvite);
}

void LobbyActivityUI::Install() {
  const bool hasFans = !fansAddress().empty();
  invite_obj_->setShown(hasFans);
  safe_obj_->setShown(!hasFans);
  node().get<LobbyPackageUI>()->Install();
  layOut();
  chat().onCountValueChange.add(*this, [this](int count) { onSocialNew(count); });
  onSocialNew(chat().newChat());
}

void LobbyActivityUI::layOut() { node().get<Grid>()->layOut(); }

void LobbyActivityUI::OpenActivity() { common().OpenActivity(); }
void LobbyActivityUI::OpenRank() { common().OpenRank(); }
void LobbyActivityUI::OpenBank() { common().OpenSafe(); }
void LobbyActivityUI::OpenService() { common().OpenChat(); }
void LobbyActivityUI::clickStore() { common().OpenStore(); }
void LobbyActivityUI::clickSell() { common().OpenCash(); }
void LobbyActivityUI::clickInvite() { common().Open("agency"); }
