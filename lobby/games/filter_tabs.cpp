/*
 * Builds one tab for each filter of the catalogue and marks the one whose cards are shown. A tap
 * runs through the function given to Init into clickFilterEvent, which lets the manager rebuild
 * its row. The chosen index is kept in slot().filterTypeIDX and not here, so the marking is read
 * back from there.
 */
#include "lobby/games/filter_tabs.h"

#include "engine/drawing/panel.h"
#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "lobby/games/game_list.h"
#include "models/slots/slot.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"

namespace {

constexpr float iconGap = 6;

}  // namespace

void LobbyFilterItemUI::describe(ClassTable<LobbyFilterItemUI>& table) {
  table.field("choose_obj", &LobbyFilterItemUI::choose_obj_)
      .field("title_lab", &LobbyFilterItemUI::title_lab_)
      .field("title_spr", &LobbyFilterItemUI::title_spr_)
      .field("icon_spr", &LobbyFilterItemUI::icon_spr_)
      .field("colours", &LobbyFilterItemUI::colours_);
}

void LobbyFilterItemUI::Init(int i, const std::string& title_str, const std::string& titleSpr_key,
                             const std::string& iconSpr_key, std::function<void(int)> clickEvent) {
  idx_ = i;
  node().setName("tab_" + std::to_string(i));
  node().get<TouchArea>()->click.code = [i, clickEvent = std::move(clickEvent)] { clickEvent(i); };
  title_lab_->setText(title_str);
  title_spr_->setPicture(titleSpr_key);
  icon_spr_->setPicture(iconSpr_key);
  // Title and icon are centred as a pair. With an icon 40 wide and a title 100 wide, the title's
  // middle goes to 20 and its left edge to -30; the icon's middle goes to -56 and its right edge
  // to -36, which leaves the gap of 6. Without an icon the title stays at 0.
  const float besideIcon = iconSpr_key.empty() ? 0 : icon_spr_->node().size().x / 2;
  title_lab_->node().setX(besideIcon);
  title_spr_->node().setX(besideIcon);
  const float titleWidth = titleSpr_key.empty() ? title_lab_->textSize().x : title_spr_->node().size().x;
  icon_spr_->node().setX(-titleWidth / 2 - iconGap);
}

void LobbyFilterItemUI::checkIsTarget(int i) {
  const bool isChosen = i == idx_;
  choose_obj_->setShown(isChosen);
  title_spr_->node().setShown(!isChosen);
  // A tab without a title picture keeps its text when it is not chosen, or it would be blank.
  title_lab_->node().setShown(isChosen || title_spr_->picture().empty());
  title_lab_->setColour(colours_.at(isChosen ? 0 : 1));
}

void LobbyFilterUI::describe(ClassTable<LobbyFilterUI>& table) {
  table.field("manager", &LobbyFilterUI::manager_)
      .field("item_obj", &LobbyFilterUI::item_obj_)
      .field("arrow_obj", &LobbyFilterUI::arrow_obj_)
      .field("scrollview", &LobbyFilterUI::scrollview_);
}

void LobbyFilterUI::Install() {
  const JSON titles = global().tool.GetLanMsg("lobby", "Lobby")["message"].json();
  const auto& filters = slot().lobbyFilters;
  // Tabs of an earlier fill are dropped, or checkTarget would still reach them.
  tabs_.clear();
  pool_.fill(*item_obj_, filters.size(), [&](LobbyFilterItemUI& tab, int i) {
    const auto& filter = filters[static_cast<std::size_t>(i)];
    // A key without a text in the language table is shown as it stands.
    const std::string title = titles.has(filter.title_key) ? titles[filter.title_key].str() : filter.title_key;
    tab.Init(i, title, filter.titleSpr_key, filter.icon_key, [this](int idx) { clickFilterEvent(idx); });
    tabs_.push_back(tab);
  });
  const bool areMany = filters.size() >= 5;
  arrow_obj_->setShown(areMany);
  scrollview_->setEnabled(areMany);
  scrollview_->node().get<Panel>()->setSoftness({areMany ? 12.0f : 0.0f, 0});
  checkTarget(slot().filterTypeIDX);
}

void LobbyFilterUI::clickFilterEvent(int idx) {
  manager_->instanceGameBanners(idx, "", true);
  // The manager falls back to tab 0 for an index that does not exist, so the stored index is
  // marked and not idx.
  checkTarget(slot().filterTypeIDX);
  sendMessage(manager_->node(), "ResetToBeginning");
  sendMessage(manager_->node(), "PlayForward");
}

void LobbyFilterUI::checkTarget(int idx) {
  for (const auto& tab : tabs_) tab->checkIsTarget(idx);
}
