/*
 * Shows a room's seats on sliding pages and turns clicks into requests for a seat. InitLobby reads
 * the status string into maclobby_, and fill lays the seats out on pooled pages; the filter
 * buttons run fill again on the same states. The centring reports its slides to followPages, which
 * derives target_idx_, the arrows and the page label from the centred page. Clicks that ask for a
 * seat must pass takesClicks before EntryTable is called, and a stool also goes through
 * ClickEnterMac, which has a reservation elsewhere given up first.
 */
#include "fishing/scene/mac_lobby_ui.h"

#include <algorithm>

#include "engine/engine.h"
#include "engine/text/label.h"
#include "engine/time/random.h"
#include "engine/widgets/centring.h"
#include "engine/widgets/input.h"
#include "engine/widgets/scroll_view.h"
#include "fishing/scene/fishing_scene_manager.h"
#include "fishing/scene/mac_page.h"
#include "fishing/session/fishing_session.h"

using List = FishingMacLobbyUI;

void List::describe(ClassTable<List>& table) {
  table.field("centerOnChild", &List::centerOnChild_)
      .field("macPages_obj", &List::macPages_obj_)
      .field("play_btn", &List::play_btn_)
      .field("keep_btn", &List::keep_btn_)
      .field("all_btn", &List::all_btn_)
      .field("empty_btn", &List::empty_btn_)
      .field("left_btn", &List::left_btn_)
      .field("right_btn", &List::right_btn_)
      .field("pw_window", &List::pw_window_)
      .field("minBet_lab", &List::minBet_lab_)
      .field("page_num", &List::page_num_)
      .field("tableNum_lab", &List::tableNum_lab_)
      .field("seatNum_lab", &List::seatNum_lab_)
      .field("entryKeep_input", &List::entryKeep_input_)
      .field("roomLooks", &List::roomLooks_)
      .operation("ClickRandomMac", &List::ClickRandomMac)
      .operation("ClickBackMac", &List::ClickBackMac)
      .operation("clickAllMac", &List::clickAllMac)
      .operation("clickEmptyMac", &List::clickEmptyMac)
      .operation("OnClickLeft", &List::OnClickLeft)
      .operation("OnClickRight", &List::OnClickRight)
      .operation("EnterKeep", &List::EnterKeep)
      .operation("CloseEnterKeep", &List::CloseEnterKeep);
}

void List::created() {
  macPages_pool_ = EntityPool<FishingMacManager>(*macPages_obj_, 0, true);
  centerOnChild_->begins.add(*this, [this] { followPages(true); });
  centerOnChild_->rests.add(*this, [this] { followPages(false); });
}

// ---- filling it

void List::InstallLobby(const JSON& entry) {
  const int roomNO = entry["player"]["location"]["roomNO"].i();
  // The counter runs along with the looks, so a roomNO outside the list hides them all.
  for (int room = 0; const auto& look : roomLooks_) look->setShown(room++ == roomNO);
  minBet_lab_->setText(formatNumber(toWhole<std::int64_t>(entry["rule"]["minBet"].d()), "N0"));
}

// With target_idx_ back at 0 the next fill centres the first page.
void List::LeaveLobby() {
  CloseEnterKeep();
  target_idx_ = 0;
}

// keepMac must be up to date before this call, as it decides which reserved seat counts as the
// player's own.
void List::InitLobby(const std::string& status) {
  maclobby_.InitMacState(status, fsm().game.keepMac);
  fill(false);
}

// Another filter begins at its first page.
void List::fill(bool onlyFree) {
  constexpr std::size_t perPage = FishingMacManager::MacsOnePage;
  if (std::exchange(onlyFree_, onlyFree) != onlyFree) target_idx_ = 0;
  const std::vector<int> seats = maclobby_.seats(onlyFree);
  all_btn_->setShown(onlyFree);
  empty_btn_->setShown(!onlyFree);
  checkKeepData();
  macPages_pool_.PushAll([](FishingMacManager& page) { page.node().hide(); });
  total_page_ = 0;
  // 40 seats give two pages, the second starting at index 32 of the list. The span runs on to the
  // list's end and InitPage takes one seat per stool, so a page must have exactly MacsOnePage
  // stools or seats would be repeated or left out.
  for (std::size_t first = 0; first < seats.size(); first += perPage, ++total_page_) {
    FishingMacManager& page = *macPages_pool_.Pull();
    page.InitPage(total_page_, std::span(seats).subspan(first), maclobby_);
    page.node().setX(page.node().size().x * static_cast<float>(total_page_));
    page.node().show();
  }
  // A shorter list may have lost the page that was shown: index 3 with two pages left becomes 1.
  // With no pages the index is 0 and nothing is centred.
  target_idx_ = std::clamp(target_idx_, 0, std::max(total_page_ - 1, 0));
  if (total_page_ > 0 && centerOnChild_->centred() != &pageNode(target_idx_)) {
    centerOnChild_->centre(pageNode(target_idx_), true);
    // While this is set SetMacInfo ignores the stools.
    macSwapping_ = false;
  }
  SetPageLabel();
}

void List::checkKeepData() {
  play_btn_->setShown(!fsm().game.keepMac);
  keep_btn_->setShown(fsm().game.keepMac.has_value());
}

// ---- pages

void List::SetPageLabel() {
  page_num_->setText(formatText("{0}/{1}", target_idx_ + 1, total_page_));
  // With a single page both arrows are hidden. With none both are shown, and turnPage ignores
  // them.
  left_btn_->setShown(target_idx_ > 0 || total_page_ == 0);
  right_btn_->setShown(target_idx_ + 1 != total_page_);
}

void List::followPages(bool slides) {
  macSwapping_ = slides;
  const Node* page = centerOnChild_->centred();
  // Pages lie side by side from x 0, so position divided by width gives the index: x 2000 at width
  // 1000 is page 2. Rounding absorbs small float errors.
  if (page) target_idx_ = static_cast<int>(std::lround(page->x() / page->size().x));
  SetPageLabel();
}

// Relies on the pool listing the pages in the order in which fill pulled them.
Node& List::pageNode(int page) const { return macPages_pool_.list()[static_cast<std::size_t>(page)]->node(); }

// Leaves target_idx_ alone: followPages sets it when the centring reports.
void List::turnPage(int by) {
  const int to = target_idx_ + by;
  if (to >= 0 && to < total_page_) centerOnChild_->centre(pageNode(to));
}

// ---- taking a seat

bool List::takesClicks() const {
  return fsm().fishingMgr->willReconnect && !fsm().fishingMgr->isLoading() && !fsm().isLeavingRoom();
}

// A free seat or the player's own is entered without a password. An Unknown seat matches no case,
// so the click does nothing.
void List::SetMacInfo(int macNO) {
  if (macSwapping_ || !takesClicks()) return;
  const int state = maclobby_.stateOf(macNO);
  if (state == FishingMacLobby::Free || state == FishingMacLobby::ReservedByMe) ClickEnterMac(macNO, "");
  if (state == FishingMacLobby::Taken) fsm().showMessage(fsm().texts().message("sys_msg_macSeatHaveMan"));
  if (state == FishingMacLobby::Reserved) OpenEnterKeey(macNO);
}

// Enters directly if nothing is reserved or the reservation is for this very seat. Otherwise the
// player confirms, Retrieve gives the old seat up, and its answer leads to the entry. The callback
// holds copies of place and password, because EnterKeep clears the input before the answer comes.
void List::ClickEnterMac(int macNO, const std::string& password) {
  const FishingPlace place = FishingPlace::of(macNO);
  if (!fsm().game.keepMac || fsm().game.keepMac == place) return fsm().fishingMgr->EntryTable(place, password);
  // Whatever the answer: the reservation may have run out by itself.
  const auto OnGiveUp = [this, place, password](int, const JSON&) {
    fsm().game.keepMac.reset();
    checkKeepData();
    // Asked again, since the connection may have changed or the player may have left while the
    // question and the request were pending.
    if (takesClicks()) fsm().fishingMgr->EntryTable(place, password);
  };
  fsm().confirm(fsm().texts().message("haveKeepMac_msg"), [this, OnGiveUp] { fsm().fishingMgr->Retrieve(OnGiveUp); });
}

void List::ClickRandomMac() {
  if (!takesClicks()) return;
  const std::vector<int> free = maclobby_.seats(true);
  if (free.empty()) return fsm().showMessage(fsm().texts().message("sys_msg_randNoSeat"));
  // The draw is used as an index, so its upper end must be exclusive.
  const int drawn = engine().random().whole(0, static_cast<int>(free.size()));
  fsm().fishingMgr->EntryTable(FishingPlace::of(free[static_cast<std::size_t>(drawn)]), "");
}

void List::ClickBackMac() {
  if (!takesClicks() || !fsm().game.keepMac) return;
  fsm().game.isBackKeep = true;
  fsm().fishingMgr->EntryTable(*fsm().game.keepMac, "");
}

void List::OpenEnterKeey(int macNO) {
  // Remembered for EnterKeep, which gets no seat number of its own. The labels count from 1, the
  // numbers inside from 0.
  enterkeep_mac_no_ = macNO;
  tableNum_lab_->setText(std::to_string(FishingPlace::of(macNO).tableNO + 1));
  seatNum_lab_->setText(std::to_string(FishingPlace::of(macNO).seatNO + 1));
  pw_window_->show();
}

void List::EnterKeep() {
  // The text is read before CloseEnterKeep empties the input. If clicks are not taken now, the
  // window still closes and the typed password is dropped.
  if (takesClicks()) ClickEnterMac(enterkeep_mac_no_, entryKeep_input_->text());
  CloseEnterKeep();
}

void List::CloseEnterKeep() {
  entryKeep_input_->setText("");
  pw_window_->hide();
}
