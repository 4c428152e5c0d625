/*
 * Draws the VIP window in two independent halves. SetVIP fills the upper one from the player's
 * data and the thresholds of the next level, once for each opening. Init fills the table below
 * from the operator's configuration, at opening and at each click on a tab. Rows keep a copy of
 * their entry, so that a later click can still explain it.
 */
#include "profile/vip/vip_ui.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "models/player/user.h"
#include "profile/list_page.h"
#include "profile/vip/vip_shield.h"
#include "shell/common/common_manager.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/widgets/list_btn_item_ui.h"
#include "social/service_info_ui.h"

namespace {

// Stands wherever a threshold doesn't apply.
constexpr const char* none = "--";

// PROGRAM is always two rows, pay above bet, even if the data lacks them. The other pages have as
// many rows as the configuration has entries, and SALE counts only those under the present
// platform.
std::vector<JSON> entriesOf(int page) {
  const JSON& data = global().config.onlineVipData_json;
  if (page == VipUI::PROGRAM) return {data["program"]["pay"].json(), data["program"]["bet"].json()};
  std::vector<JSON> entries;
  for (const auto& [name, entry] : page == VipUI::SALE ? data["sale"][global().platform] : data["privilege"]) {
    entries.push_back(entry.json());
  }
  return entries;
}

}  // namespace

void VipRow::describe(ClassTable<VipRow>& table) {
  table.field("title_lab", &VipRow::title_lab_)
      .field("vipValue_lab", &VipRow::vipValue_lab_)
      .field("explain_obj", &VipRow::explain_obj_)
      .operation("ClickButton", &VipRow::ClickButton);
}

void VipRow::Init(int idx, const JSON& entry) {
  entry_ = entry;
  const std::string& count = entry["count"].str();
  // A count goes on a second line; without one there is no line break, so the title stays a single
  // line.
  title_lab_->setText(entry["title"].text() + (count.empty() ? "" : "\n" + count));
  // The layout sets the number of columns, not the entry, so values beyond the last label aren't
  // shown.
  for (int level = 0; level < std::ssize(vipValue_lab_); ++level) {
    vipValue_lab_[level]->setText(entry["value"][level].text());
  }
  explain_obj_->setShown(entry["explan"].exist());
  node().get<Sprite>()->setPicture(idx % 2 == 0 ? "card" : "row");
}

void VipRow::ClickButton() {
  if (!entry_["explan"].exist()) return;
  // The row's own title heads the explanation when it has no special one.
  ServiceInfoUI::show(entry_[entry_.has("explan_title") ? "explan_title" : "title"].str(), entry_["explan"].str());
}

void VipUI::describe(ClassTable<VipUI>& table) {
  table.base<WindowBase>()
      .field("nowVip_spr", &VipUI::nowVip_spr_)
      .field("nextVip_spr", &VipUI::nextVip_spr_)
      .field("nowVip_lab", &VipUI::nowVip_lab_)
      .field("nextVip_lab", &VipUI::nextVip_lab_)
      .field("payPointTitle_lab", &VipUI::payPointTitle_lab_)
      .field("betPointTitle_lab", &VipUI::betPointTitle_lab_)
      .field("payPoint_lab", &VipUI::payPoint_lab_)
      .field("betPoint_lab", &VipUI::betPoint_lab_)
      .field("star_lab", &VipUI::star_lab_)
      .field("tabs", &VipUI::tabs_)
      .field("vipFrame_obj", &VipUI::vipFrame_obj_)
      .field("table", &VipUI::table_);
}

void VipUI::Open() {
  // Opening it again while it shows keeps the page that the player has chosen.
  if (isShowing()) return;
  WindowBase::Open();
  constexpr std::array titles{"privilege_btn", "program_btn", "sale_btn"};
  // The values of Page run from 0 to 2 and serve as places in both the titles and the tabs, so the
  // three orders must agree.
  for (const Page page : {PRIVILEGE, PROGRAM, SALE}) {
    tabs_.at(page)->Init(page, texts().button(titles[page]), 0, [this](int chosen) { Init(chosen); });
  }
  tabs_[SALE]->SetGameObjectActive(!entriesOf(SALE).empty());
  SetVIP();
  Init(PRIVILEGE);
}

void VipUI::Close() {
  // The explanation is a common window that others may have opened, so it is closed only if this
  // one was showing.
  if (auto* explanation = common().window("serviceInfoUI"); explanation && isShowing()) explanation->Close();
  WindowBase::Close();
}

void VipUI::Init(int page) {
  for (const auto& tab : tabs_) tab->CheckActive(page);
  const std::vector<JSON> entries = entriesOf(page);
  table_->present(rows_, entries.size(), [&](VipRow& row, int index) { row.Init(index, entries[index]); });
}

void VipUI::SetVIP() {
  const USERDATA& player = user().userdata;
  const TextTable words = texts();
  // With five levels in vipData, level 3 has a next one (4 < 5) and level 4 has none. A negative
  // level has none either.
  const bool hasNext = player.vip >= 0 && player.vip + 1 < std::ssize(user().vipData);
  // The shield clamps its level, so -1 still shows the first shield, whereas no frame below
  // matches it.
  nowVip_spr_->show(player.vip);
  nowVip_lab_->setText(words.format("nowVip_title", common().returnVipName(player.vip, false)));
  star_lab_->setText(words.format("star_format", player.star));
  for (int level = 0; level < std::ssize(vipFrame_obj_); ++level) vipFrame_obj_[level]->setShown(level == player.vip);

  nextVip_spr_->node().setShown(hasNext);
  nextVip_lab_->node().setShown(hasNext);
  // The dashes are written first, so that both early returns leave them standing and nothing
  // remains from an earlier opening.
  payPointTitle_lab_->setText(words.format("payPoint_title", none));
  betPointTitle_lab_->setText(words.format("betPoint_title", none));
  payPoint_lab_->setText(none);
  betPoint_lab_->setText(none);
  if (!hasNext) return;

  const VIPDATA& next = user().vipData[player.vip + 1];
  nextVip_spr_->show(player.vip + 1);
  nextVip_lab_->setText(words.format("nextVip_title", common().returnVipName(player.vip + 1, false)));
  // A threshold of 500 with 120 points gives 380 still to earn, and the bar shows 120 and 500.
  payPointTitle_lab_->setText(words.format("payPoint_title", next.payThreshold - player.vipPoint));
  payPoint_lab_->setText(words.format("payPoint_bar", player.vipPoint, next.payThreshold));
  // A negative threshold means that bets don't count towards this level, so the dashes stay.
  if (next.betThreshold < 0) return;
  // Points may already exceed the threshold: 1200 of 1000 gives 0 and not -200. The bar below
  // still shows the full 1200.
  const double missing = std::max(0.0, static_cast<double>(next.betThreshold) - player.betPoint);
  betPointTitle_lab_->setText(words.format("betPoint_title", missing));
  betPoint_lab_->setText(words.format("betPoint_bar", player.betPoint, next.betThreshold));
}
