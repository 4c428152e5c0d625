/*
 * Registers the social components and the explanation window under the names by which they are
 * looked up.
 */
#include "social/social.h"

#include "shell/door.h"
#include "social/g_party_history_item_ui.h"
#include "social/marquee_ui.h"
#include "social/message_board.h"
#include "social/service_info_ui.h"

void registerSocial() {
  registerComponent<MarqueeUI>("MarqueeUI");
  registerComponent<LBG_gPartyBoaderManager>("LBG_gPartyBoaderManager");
  registerComponent<gPartyHistoryItemUI>("gPartyHistoryItemUI");
  registerComponent<ServiceInfoUI>("ServiceInfoUI");
  // `ServiceInfoUI::show` asks for this very name, so change both together.
  registerWindow({.name = "serviceInfoUI", .layout = "service_info", .closes = false});
}
