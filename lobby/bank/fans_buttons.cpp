/*
 * Chooses between the fan page button and the agency button and opens what they stand for. The
 * address in the app data decides the choice and is read again on a click.
 */
#include "lobby/bank/fans_buttons.h"

#include "bank_activity/agency/agency_ui.h"
#include "shell/common/common_manager.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"

std::string fansAddress() { return global().config.appData_json["fans"]["url"].text(); }

void LobbyFansUI::describe(ClassTable<LobbyFansUI>& table) {
  table.field("fans_obj", &LobbyFansUI::fans_obj_)
      .field("agent_obj", &LobbyFansUI::agent_obj_)
      .operation("ClickFans", &LobbyFansUI::ClickFans)
      .operation("ClickAgency", &LobbyFansUI::ClickAgency);
}

void LobbyFansUI::Install() {
  const bool hasFans = !fansAddress().empty();
  fans_obj_->setShown(hasFans);
  // The pointer may be null; the agency button then stays hidden, as it does when canOpen refuses.
  const auto* pages = common().window<agencyUI>("agency");
  agent_obj_->setShown(!hasFans && pages && pages->canOpen());
}

void LobbyFansUI::ClickFans() { global().openWebAddress(fansAddress()); }
void LobbyFansUI::ClickAgency() { common().Open("agency"); }
