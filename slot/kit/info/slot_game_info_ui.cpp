/*
 * Runs the info window: it fetches the machine's numbers, shows them in two columns and leafs
 * through the pages. Requests come in through OnInfo, while the close button goes out to the bar
 * first and returns as such a request. InitDataBool decides whether an opening fetches or just
 * shows the counts kept here. Install must come before all else, since the other steps use the bar
 * and the game's id.
 */
#include "slot/kit/info/slot_game_info_ui.h"

#include "engine/text/label.h"
#include "engine/widgets/centring.h"
#include "engine/widgets/scroll_view.h"
#include "lobby/top_bar/top_ui.h"
#include "models/slots/slot.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/machine_lobby/history_titles.h"

namespace {

constexpr float dimDot = 0.3f;

}  // namespace

void SlotGameInfoUI::describe(ClassTable<SlotGameInfoUI>& table) {
  table.field("window", &SlotGameInfoUI::window_)
      .field("center", &SlotGameInfoUI::center)
      .field("leftObj", &SlotGameInfoUI::leftObj_)
      .field("loadingObj", &SlotGameInfoUI::loadingObj_)
      .field("leftTitle_lab", &SlotGameInfoUI::leftTitle_lab_)
      .field("rightTitle_lab", &SlotGameInfoUI::rightTitle_lab_)
      .field("macNum_lab", &SlotGameInfoUI::macNum_lab_)
      .field("value_lab", &SlotGameInfoUI::value_lab_)
      .field("pageDots", &SlotGameInfoUI::pageDots_)
      .operation("ClickClose", &SlotGameInfoUI::ClickClose)
      .operation("NextPage", &SlotGameInfoUI::NextPage)
      .operation("PreviousPage", &SlotGameInfoUI::PreviousPage);
}

void SlotGameInfoUI::Install(const std::string& gameID, SlotButtonController& slotbtn) {
  InitDataBool = true;
  gameID_ = gameID;
  slotBtn_ = slotbtn;
  const auto titles = historyTitles(gameID);
  leftTitle_lab_->setText(titles.feature);
  rightTitle_lab_->setText(titles.megaWin);
  // Scrolling by hand also changes the page, so the page number is read back whenever the centring
  // comes to rest.
  center->rests.add(*this, [this] { CenterFinish(); });
}

// ---- opening and closing

void SlotGameInfoUI::OnInfo(InfoRequest request, Next nextGo) {
  switch (request) {
    case InfoRequest::Open: return OpenWindow();
    case InfoRequest::Close: return CloseWindow();
    case InfoRequest::NextPage: return NextPage();
    case InfoRequest::RefreshOpen:
    case InfoRequest::Refresh: return InitData(false, std::move(nextGo));
  }
}

void SlotGameInfoUI::OpenWindow() {
  // The flag is cleared before the reply is there; a failed fetch sets it again, so that the next
  // opening tries once more.
  if (std::exchange(InitDataBool, false)) InitData(true, {});
  else showMyValues();
  CheckPageBtn();
  window_->show();
  // A window without pages has no child to centre on.
  if (nowPage_ < center->node().childCount()) center->centre(center->node().child(nowPage_), true);
}

void SlotGameInfoUI::CloseWindow() {
  slotBtn_->infoClosed();
  window_->hide();
}

void SlotGameInfoUI::ClickClose() { slotBtn_->game.OnInfo(InfoRequest::Close, slotBtn_->state(), {}); }

// ---- numbers

void SlotGameInfoUI::InitData(bool fromOpen, Next next) {
  // A replay shows the machine that the bar names, not the one where the player sits. Machines
  // count from 0 but are shown from 1: machine 6 reads "007".
  const int machine = slotBtn_->isReplay ? slotBtn_->mac_no : slot().local_mac_no;
  if (fromOpen) {
    for (const auto& label : value_lab_) label->setText("");
    loadingObj_->show();
    macNum_lab_->setText(formatNumber(machine + 1, "000"));
  }
  // The labels keep their old text after an error, or stay empty if the window was just opened.
  // Whoever waits for `next` goes on in both cases.
  const auto take = [this, next = std::move(next)](int error, const JSON& info) {
    loadingObj_->hide();
    if (error == 0) showValues(info);
    else InitDataBool = true;
    if (next) next();
  };
  slot().MacInfo(*this, gameID_, slot().local_room_no, machine, take);
}

void SlotGameInfoUI::showValues(const JSON& info) {
  // With ten labels, "small" fills 0 to 4 and "big" 5 to 9, so both columns must be equally long.
  const int half = static_cast<int>(value_lab_.size()) / 2;
  for (int place = 0; place < half; ++place) {
    value_lab_[place]->setText(formatNumber(info["small"][place].l(), "N0"));
    value_lab_[half + place]->setText(formatNumber(info["big"][place].l(), "N0"));
  }
  // AddMyValue counts on from these two. It leaves the labels alone; they catch up when the window
  // is next opened.
  myValue_ = {info["small"][0].i(), info["big"][0].i()};
}

void SlotGameInfoUI::showMyValues() {
  if (value_lab_.empty()) return;
  value_lab_.front()->setText(formatNumber(myValue_[0], "N0"));
  value_lab_[value_lab_.size() / 2]->setText(formatNumber(myValue_[1], "N0"));
}

void SlotGameInfoUI::AddMyValue() {
  AddLeftValue();
  AddRightValue();
}

// ---- pages

void SlotGameInfoUI::turnTo(int page) {
  const int pages = center->node().childCount();
  if (pages == 0) return;
  // Adding the number of pages keeps the remainder from going negative: of 4 pages, -1 gives 3 and
  // 4 gives 0.
  nowPage_ = (page + pages) % pages;
  CheckPageBtn();
  center->centre(center->node().child(nowPage_));
}

void SlotGameInfoUI::CenterFinish() {
  if (const Node* page = center->centred()) nowPage_ = page->place();
  CheckPageBtn();
}

void SlotGameInfoUI::CheckPageBtn() {
  const bool portrait = topUI().viewType() == TopBar::TYPE::Portrait;
  // In portrait the object goes away on the last page, else on the first: of 4 pages it shows on 0
  // to 2, or on 1 to 3.
  leftObj_->setShown(portrait ? nowPage_ < center->node().childCount() - 1 : nowPage_ > 0);
  for (int page = 0; page < std::ssize(pageDots_); ++page) pageDots_[page]->setAlpha(page == nowPage_ ? 1 : dimDot);
}
