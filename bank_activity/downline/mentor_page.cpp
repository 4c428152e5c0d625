/*
 * Shows the player's mentor and the size of the two groups below, and leads on to the downline
 * list and the gold purchase. Opening draws at once from the data at hand; the counts are drawn a
 * second time when agency() has checked its lists, so they can change while the page is open. The
 * mentor's part is drawn once for each opening.
 */
#include "bank_activity/downline/mentor_page.h"

#include "bank_activity/downline/downline_ui.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "models/activities/agency.h"
#include "models/player/user.h"
#include "shell/common/common_manager.h"
#include "shell/media/avatar_view.h"
#include "shell/root/global.h"

namespace {

// Calls the overload that takes a list; Open without an argument would show both groups.
void openList(DownlineList list) { common().window<activitySingleMasterListUI>("singleMasterListUI")->Open(list); }

}  // namespace

void ActivitySingleMasterUI::describe(ClassTable<ActivitySingleMasterUI>& table) {
  using Self = ActivitySingleMasterUI;
  table.base<WindowBase>()
      .field("portrait", &Self::portrait_)
      .field("masterName_lab", &Self::masterName_lab_)
      .field("myMasterID_lab", &Self::myMasterID_lab_)
      .field("totalApprentices_lab", &Self::totalApprentices_lab_)
      .field("totalAgency_lab", &Self::totalAgency_lab_)
      .field("master_btns", &Self::master_btns_)
      .operation("ClickBuyGold", &Self::ClickBuyGold)
      .operation("ClickSellGold", &Self::ClickSellGold)
      .operation("OpenMyApprentices", &Self::OpenMyApprentices)
      .operation("OpenMyAgency", &Self::OpenMyAgency)
      .operation("OpenAll", &Self::OpenAll);
}

void ActivitySingleMasterUI::Open() {
  drawMentor();
  drawCounts();
  agency().checkList(*this, [this] { drawCounts(); });
  WindowBase::Open();
}

void ActivitySingleMasterUI::drawMentor() {
  const USERDATA& player = user().userdata;
  // An empty name counts as having no mentor: the label shows "--", the buttons that need one are
  // off, and the portrait keeps what it had, as there is nobody to draw.
  const bool masterLock = player.masterName.empty();
  masterName_lab_->setText(masterLock ? "--" : player.masterName);
  if (!masterLock) portrait_->setPlayer(player.masterGID);
  for (const auto& button : master_btns_) button->setUsable(!masterLock);
  myMasterID_lab_->setText(texts().format("myMasterID_format", player.masterCode));
  // Without a code the whole line disappears, so no label is left with an empty value.
  myMasterID_lab_->node().setShown(!player.masterCode.empty());
}

void ActivitySingleMasterUI::drawCounts() {
  totalApprentices_lab_->setText(texts().format("totalApprentices_foramt", agency().apprentice_count));
  totalAgency_lab_->setText(texts().format("totalAgency_foramt", agency().agency_count));
}

void ActivitySingleMasterUI::ClickBuyGold() { common().Open("masterBuyGoldUI"); }
void ActivitySingleMasterUI::ClickSellGold() { global().NoFunctionAction(); }
void ActivitySingleMasterUI::OpenMyApprentices() { openList(DownlineList::Apprentices); }
void ActivitySingleMasterUI::OpenMyAgency() { openList(DownlineList::Agents); }
void ActivitySingleMasterUI::OpenAll() { openList(DownlineList::Both); }
