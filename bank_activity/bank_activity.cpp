/*
 * Registers the component classes of the activities, the mentor pages and the agency under their
 * names, and the windows built from them with layout and flags. Components used in several places
 * come first; after them, each window follows the components that belong to it.
 */
#include "bank_activity/bank_activity.h"

#include "bank_activity/agency/agency_ui.h"
#include "bank_activity/agency/poster_page.h"
#include "bank_activity/downline/downline_ui.h"
#include "bank_activity/downline/mentor_page.h"
#include "bank_activity/master/master_lists.h"
#include "bank_activity/master/master_page.h"
#include "bank_activity/master/reward_track.h"
#include "bank_activity/people/line_entry.h"
#include "bank_activity/window/activity_ui.h"
#include "bank_activity/window/banner_wall.h"
#include "bank_activity/window/plain_page.h"
#include "bank_activity/window/ticket_page.h"
#include "bank_activity/window/webview_page.h"
#include "shell/door.h"

void registerBankActivity() {
  // Shared parts: PosterPage shows its picture in a Banner, and the downline and the master's
  // lists both use PeopleList.
  registerComponent<Banner>("Banner");
  registerComponent<LineEntry>("LineEntry");
  registerComponent<PeopleList>("PeopleList");
  registerComponent<activityMasterMyApprenticeItemUI>("activityMasterMyApprenticeItemUI");

  registerComponent<ActivityUI>("ActivityUI");
  registerComponent<activitySystemUI>("activitySystemUI");
  registerComponent<activityTicketUI>("activityTicketUI");
  registerComponent<activityTicketItemUI>("activityTicketItemUI");
  registerComponent<PlainPage>("PlainPage");
  registerComponent<activityMasterUI>("activityMasterUI");
  registerComponent<RewardTrack>("RewardTrack");
  registerComponent<MasterLists>("MasterLists");
  registerWindow({.name = "activity", .layout = "activity", .assistant = true, .closes = false,
                  .counts = WindowEntry::Counts::Nowhere});

  registerComponent<ActivityWebviewUI>("ActivityWebviewUI");
  registerWindow({.name = "activityWebviewUI", .layout = "activity_web", .assistant = true, .installed = 5});

  registerComponent<ActivitySingleMasterUI>("ActivitySingleMasterUI");
  registerComponent<activitySingleMasterListUI>("activitySingleMasterListUI");
  registerWindow({.name = "singleMasterUI", .layout = "mentor", .assistant = true, .installed = 4, .closes = false});
  // The window's name differs from that of its component. openList asks for "singleMasterListUI"
  // and expects an activitySingleMasterListUI there, so a new name has to be changed in both
  // places.
  registerWindow({.name = "singleMasterListUI", .layout = "downline", .assistant = true, .closes = false});

  registerComponent<agencyUI>("agencyUI");
  // One registration serves the advert and the explanation, as agencyUI holds both as PosterPage.
  registerComponent<PosterPage>("PosterPage");
  registerWindow({.name = "agency", .layout = "agency", .assistant = true, .installed = 6});
}
