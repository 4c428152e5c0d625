/*
 * Runs the profile window as a small state machine around state_. Every change of page goes
 * through SetWindow, which records the state, closes all pages, redraws the tabs and then opens
 * one page. Install must have run first, since it gives the tab buttons their pages and links the
 * child components back to the window. Two of the upper tabs, for histories and for payments, have
 * a second row of buttons, so a state can belong to a section with another name.
 */
#include "profile/user/user_ui.h"

#include "models/player/user.h"
#include "profile/best_spins/best_spin_list.h"
#include "profile/best_spins/set_config_ui.h"
#include "profile/names.h"
#include "profile/user/buy_record_ui.h"
#include "profile/user/data_page.h"
#include "profile/user/edit_profile_ui.h"
#include "profile/user/pay_history_page.h"
#include "profile/user/transfer_records.h"
#include "shell/common/common_manager.h"
#include "shell/common/game_history_item_ui.h"
#include "shell/widgets/list_btn_item_ui.h"
#include "social/g_party_history_item_ui.h"

namespace {

using enum UserUI::STATE;

// A button is tied to a page by its place in these tables, so their order must be that of the
// buttons in the layout.
struct Tab {
  UserUI::STATE page;
  const char* title;
};
// SEND has to stay last, because showTabs takes the last button for it.
constexpr Tab tabs[] = {{DATA, "data_btn"}, {HISTORY, "history_btn"}, {EGO, "ego_btn"},
                        {PAY, "pay_btn"},   {SEND, "send_btn"}};
// The first entry of each lower row is the page that the upper tab opens, so PAY stands in both
// tables.
constexpr Tab payTabs[] = {{PAY, "payRecords_btn"}, {PAYHISTORY, "payHistory_btn"}};
constexpr Tab historyTabs[] = {{HISTORY, "spins_btn"}, {GPARTY, "gParty_btn"}};

}  // namespace

UserUI& userWindow() { return *common().window<UserUI>("user"); }

void UserUI::describe(ClassTable<UserUI>& table) {
  table.base<WindowBase>()
      .field("tabs", &UserUI::tabs_)
      .field("historyTabs", &UserUI::historyTabs_)
      .field("payTabs", &UserUI::payTabs_)
      .field("payHistoryUI", &UserUI::payHistoryUI_)
      .field("sendRecordUI", &UserUI::sendRecordUI_)
      .field("data_obj", &UserUI::data_obj_)
      .field("history_obj", &UserUI::history_obj_)
      .field("gparty_obj", &UserUI::gparty_obj_)
      .field("buyRecordUI", &UserUI::buyRecordUI_)
      .field("userEgoUI", &UserUI::userEgoUI_)
      .field("configUI", &UserUI::configUI_)
      .field("editProfileUI", &UserUI::editProfileUI_);
}

void UserUI::Install() {
  const auto install = [this](const std::vector<Ref<listBtnItemUI>>& buttons, std::span<const Tab> pages) {
    for (std::size_t place = 0; place < pages.size(); ++place) {
      // With fewer buttons than table entries, at() throws here instead of leaving a page without
      // a tab.
      buttons.at(place)->Init(static_cast<int>(pages[place].page), texts().button(pages[place].title), 0,
                              [this](int page) { SetWindow(static_cast<STATE>(page)); });
    }
  };
  install(tabs_, tabs);
  install(historyTabs_, historyTabs);
  install(payTabs_, payTabs);
  data_obj_->Install();
  buyRecordUI_->Install();
  editProfileUI_->changed = [this] { data_obj_->draw(); };
  // Close resets the state to CLOSE, so the later SetWindow(EGO) isn't taken for a repeat and does
  // reopen the window.
  userEgoUI_->replayBegins = [this] { Close(); };
  userEgoUI_->replayEnds = [this](bool isEntryGame) {
    if (!isEntryGame) SetWindow(EGO);
  };
  configUI_->firstSaved = [this] {
    user().egoIsUpdate.hasChanged();
    // Another page needs no redraw now, as SetWindow calls SetEgo whenever EGO is opened.
    if (state_ == EGO) userEgoUI_->SetEgo();
  };
}

void UserUI::SetWindow(STATE wanted) {
  if (wanted == CLOSE) return Close();
  // A second click on the open tab does nothing, except for PAY and SEND, which are closed and
  // opened afresh.
  if (wanted == state_ && wanted != PAY && wanted != SEND) return;
  // Set before anything is drawn: showTabs reads it, and SetData loads only if it is DATA.
  state_ = wanted;
  // The base must be named, because the window's own Open would come back here and ask for DATA.
  if (!isShowing()) WindowBase::Open();
  closePages();
  showTabs();
  if (wanted == DATA) SetData();
  else if (wanted == HISTORY) showGameHistory();
  else if (wanted == GPARTY) showGPartyHistory();
  else if (wanted == PAY) buyRecordUI_->Open();
  else if (wanted == PAYHISTORY) payHistoryUI_->Open();
  else if (wanted == SEND) sendRecordUI_->Open(*store().sendPlayer());
  else userEgoUI_->SetEgo();
}

void UserUI::showTabs() {
  // With PAYHISTORY the section is PAY: the upper row marks PAY, the payment buttons appear below,
  // and among them PAYHISTORY is marked.
  const STATE section = state_ == GPARTY ? HISTORY : state_ == PAYHISTORY ? PAY : state_;
  for (const auto& tab : tabs_) tab->CheckActive(static_cast<int>(section));
  const auto showBelow = [&](STATE owner, const std::vector<Ref<listBtnItemUI>>& buttons) {
    for (const auto& tab : buttons) {
      tab->SetGameObjectActive(section == owner);
      tab->CheckActive(static_cast<int>(state_));
    }
  };
  showBelow(HISTORY, historyTabs_);
  showBelow(PAY, payTabs_);
  // Without a gateway for sending there is no tab. SetWindow(SEND) dereferences that gateway, so
  // it may be called only while there is one.
  listBtnItemUI& sendTab_obj = *tabs_.back();
  sendTab_obj.SetGameObjectActive(store().sendPlayer() != nullptr);
}

// The editors and the settings are closed here and not in closePages, so a mere change of tab
// leaves them alone.
void UserUI::Close() {
  state_ = CLOSE;
  closePages();
  editProfileUI_->CloseAllEdit();
  configUI_->Close();
  WindowBase::Close();
}

void UserUI::closePages() {
  data_obj_->node().hide();
  history_obj_->close();
  gparty_obj_->close();
  buyRecordUI_->Close();
  payHistoryUI_->Close();
  sendRecordUI_->Close();
  userEgoUI_->OnClose();
}

void UserUI::SetData() {
  if (state_ == DATA) data_obj_->load();
}

// A line is [game, room, machine, bet, win, time].
void UserUI::showGameHistory() {
  if (user().historyIsUpdate) return history_obj_->reopen();
  // The mark is set inside the callback, so an answer that ifStillWanted holds back leaves it as
  // it was, and the next visit asks again.
  const auto present = [this, asked = user().historyIsUpdate.now()](const std::vector<JSON>& lines) {
    user().historyIsUpdate.isAsOf(asked);
    history_obj_->present(history_pool_, lines.size(), [&](gameHistoryItemUI& row, int index) {
      const JSON& line = lines[index];
      // The first two values, game and room, also choose the format of the amounts, so each row
      // can have its own.
      row.Init(index, gameNameOrID(line[0].str()), line[1].i(), line[2].i(), line[3].d(), line[4].d(), line[5].i(),
               "MM/dd HH:mm:ss", common().getGameValueFormat(line[0].str(), line[1].i()));
    });
  };
  history_obj_->load([this, present] { user().getGameHistory(*this, history_obj_->ifStillWanted(present)); });
}

// A line is [name of the game, bet, win, time].
void UserUI::showGPartyHistory() {
  // It works as the game history does, but with a mark, a list and a pool of its own, so either
  // can go stale alone.
  if (user().gPartyIsUpdate) return gparty_obj_->reopen();
  const auto present = [this, asked = user().gPartyIsUpdate.now()](const std::vector<JSON>& lines) {
    user().gPartyIsUpdate.isAsOf(asked);
    gparty_obj_->present(gParty_pool_, lines.size(), [&](gPartyHistoryItemUI& row, int index) {
      const JSON& line = lines[index];
      row.Init(index, line[0].str(), line[1].d(), line[2].str(), line[3].i(), "yyyy/MM/dd HH:mm:ss");
    });
  };
  gparty_obj_->load([this, present] { user().getGPartyHistory(*this, gparty_obj_->ifStillWanted(present)); });
}
