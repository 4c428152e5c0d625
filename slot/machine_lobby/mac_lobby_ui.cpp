/*
 * Runs the lobby of a game's machines: its rooms, filter, pages and the buttons to play or return
 * to a kept machine. InstallLobby creates the model and the attempt for a scene, and release drops
 * both. A change of room goes through the scene to InitLobby, which fills the model and then the
 * pages; pushes update the model and redraw through UpdateTargetPage. target_idx_ is shared by
 * scrolling, the page strip and the fetching of players, and decides whether a page still has to
 * be asked for.
 */
#include "slot/machine_lobby/mac_lobby_ui.h"

#include "engine/base/owned.h"
#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "engine/widgets/centring.h"
#include "lobby/lobby_background.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "shell/common/common_manager.h"
#include "shell/numbers/ui_label_counter.h"
#include "shell/widgets/page_btn_manager.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/scene/slot_game_scene_manager.h"
#include "slot/machine_lobby/mac_info_ui.h"
#include "slot/machine_lobby/mac_ui.h"

using Show = MacLobby::Show;

namespace {

// As large as its parent has room for, in the shape of its picture.
void fitIntoParent(Sprite& sprite) {
  sprite.fit();
  Node& node = sprite.node();
  const Vec2 own = node.size(), room = node.parent()->size();
  // A picture of 200 by 100 in a parent of 100 by 100 gets the smaller factor, 0.5, and becomes
  // 100 by 50. An empty size is left alone, as it would divide by zero.
  if (own.x > 0 && own.y > 0) node.setSize(own * std::min(room.x / own.x, room.y / own.y));
}

}  // namespace

void MacLobbyUI::describe(ClassTable<MacLobbyUI>& table) {
  table.field("macInfoUI", &MacLobbyUI::macInfoUI_)
      .field("centerOnChild", &MacLobbyUI::centerOnChild_)
      .field("macPages_obj", &MacLobbyUI::macPages_obj_)
      .field("play_btn", &MacLobbyUI::play_btn_)
      .field("keep_btn", &MacLobbyUI::keep_btn_)
      .field("filter_obj", &MacLobbyUI::filter_obj_)
      .field("all_btn", &MacLobbyUI::all_btn_)
      .field("empty_btn", &MacLobbyUI::empty_btn_)
      .field("noList_obj", &MacLobbyUI::noList_obj_)
      .field("minBet_lab", &MacLobbyUI::minBet_lab_)
      .field("keepTime_lab", &MacLobbyUI::keepTime_lab_)
      .field("logos", &MacLobbyUI::logos_)
      .operation("ClickRandomMac", &MacLobbyUI::ClickRandomMac)
      .operation("ClickBackMac", &MacLobbyUI::ClickBackMac)
      .operation("clickAllMac", &MacLobbyUI::clickAllMac)
      .operation("clickEmptyMac", &MacLobbyUI::clickEmptyMac);
}

// A page that the finger has brought has to learn its players too.
void MacLobbyUI::created() {
  centerOnChild_->rests.add(*this, [this] {
    const auto isCentred = [this](const auto& page) { return &page->node() == centerOnChild_->centred(); };
    const auto page = static_cast<int>(std::ranges::find_if(pages_, isCentred) - pages_.begin());
    // With no page centred the search ends at the size of the list, which the first test rejects.
    // A page that TargetToPage brought is already the target and isn't fetched twice.
    if (page < std::ssize(pages_) && page != target_idx_) fetchPlayers(page, {});
  });
}

// Times don't run while it is hidden.
void MacLobbyUI::shown() {
  // There is no model before InstallLobby or after release.
  if (maclobby_) UpdateTargetPage();
}

// ---- a game comes and goes

void MacLobbyUI::InstallLobby(const std::string& logo, SlotGameSceneManager& scene) {
  sgs_manager_ = &scene;
  maclobby_ = std::make_unique<MacLobby>(scene.game_id);
  maclobby_->onGetThemePlayer = [&scene](int page, Completion next) { scene.GetThemePlayer(page, std::move(next)); };
  attempt_ = std::make_unique<EntryAttempt>(*this, scene);
  for (const auto& sprite : logos_) {
    sprite->node().setBundle(scene.node().bundle());
    sprite->setPicture(logo);
    fitIntoParent(*sprite);
  }
  macInfoUI_->InstallMacInfo(*this, scene);
  // Comes after the model is made, because the listeners are given it as their owner.
  listenToRoom();
}

void MacLobbyUI::release() {
  // Closed while the model and the attempt still exist, since the window reaches for both through
  // this lobby.
  macInfoUI_->Close();
  node().hide();
  for (const auto& sprite : logos_) sprite->setPicture("");
  macPages_pool_.fill(*macPages_obj_, 0, {});
  pages_.clear();
  for (const auto& part : {play_btn_, keep_btn_, filter_obj_, noList_obj_}) part->hide();
  attempt_.reset();
  maclobby_.reset();
  changesRoom_ = false;
}

void MacLobbyUI::listenToRoom() {
  lobbyBackground().listenToRooms(*maclobby_, [this](int before, int room) { onChangeRoom(before, room); });
  const auto isLooking = [] { return user().getUserState() == UserService::USERSTATE::SLOT_LOBBY; };
  slot().onRoomMacStatus = owned(*maclobby_, [=, this](const JSON& push) {
    // Status and big wins matter just while the player looks at the lobby; a push at another time
    // is dropped.
    if (!isLooking()) return;
    maclobby_->InitMacState(slot().local_room_no, push["macFrom"].i(), push["macTo"].i(), push["macStatus"].str(),
                            [this] { UpdateTargetPage(); });
  });
  slot().onKeepTaken = owned(*maclobby_, [this] { showKeep(); });
  slot().onBigWin = owned(*maclobby_, [=, this](const JSON& push) {
    if (isLooking()) bigWinEffect(push["macNO"].i());
  });
}

bool MacLobbyUI::isBusy() const { return attempt_->isRunning() || changesRoom_ || macInfoUI_->isShowing(); }

// ---- rooms

void MacLobbyUI::onChangeRoom(int preRoom, int nowRoom) {
  // Remembers where the player came from, so that returnToLastRoom has a room to go to when no
  // machine could be had here.
  if (nowRoom == MacLobby::listlessRoom && preRoom != nowRoom) {
    lastGame_ = sgs_manager_->game_id;
    lastRoom_ = preRoom;
  }
  sgs_manager_->slotbtns->openLoading(0);
  // Raised before the request and lowered when the room is entered, so that isBusy also covers the
  // wait for leaving the old game.
  changesRoom_ = true;
  const auto entered = [this, nowRoom](const std::string& status) {
    changesRoom_ = false;
    sgs_manager_->slotbtns->closeLoading();
    InitLobby(nowRoom, status, true, false);
    // Nobody chooses a machine in this room, so one is sought at once. changesRoom_ is already
    // down by then.
    if (nowRoom == MacLobby::listlessRoom) ClickRandomMac();
  };
  const auto enter = [=, this] { sgs_manager_->EnterGame(nowRoom, entered, false); };
  // A game that is still open has to be left first, and the new room is entered from the answer to
  // that.
  if (slot().local_game_id.empty()) enter();
  else sgs_manager_->ExitGame(preRoom, enter);
}

void MacLobbyUI::returnToLastRoom() {
  const std::string& gameID = sgs_manager_->game_id;
  lobbyBackground().SetRoom(gameID, lastRoom(gameID), true, false, true);
}

int MacLobbyUI::lastRoom(const std::string& gameID) const {
  const auto* game = slot().getGameData(gameID);
  // The remembered room counts for the same game only, and never goes below the one that the game
  // needs: with 0 remembered and an unlockRoom of 1, the result is 1.
  return std::max(gameID == lastGame_ ? lastRoom_ : 0, game ? game->unlockRoom : 0);
}

// ---- filling

void MacLobbyUI::InitLobby(int room, const std::optional<std::string>& status, bool resetMac, bool fromGame) {
  // Set first, because fillPages reads the room from the user.
  user().room = room;
  // Without a status the machines keep their states and only the pages are filled again, which is
  // what filter needs.
  if (status) {
    // Each button offers the other view, so a visible empty_btn_ means that all machines are
    // listed now.
    const Show type = resetMac || empty_btn_->isShown() ? Show::All : Show::Free;
    showFilter(type);
    maclobby_->InitServerState(type, room, !fromGame);
    maclobby_->InitMacState(room, *status);
  }
  showMinBet(room);
  fillPages(fromGame);
  lobbyBackground().isSetRoom = true;
}

void MacLobbyUI::filter(Show type) {
  if (isBusy()) return;
  showFilter(type);
  // Must precede InitLobby, which counts its pages from the list chosen here.
  maclobby_->setMacShow(type, true);
  InitLobby(user().room, std::nullopt, false, false);
}

void MacLobbyUI::showFilter(Show type) {
  empty_btn_->setShown(type == Show::All);
  all_btn_->setShown(type == Show::Free);
}

void MacLobbyUI::showMinBet(int room) {
  const auto& game = *slot().getGameData(sgs_manager_->game_id);
  const auto place = static_cast<std::size_t>(room);
  const bool hasBets = place < game.lineBets.size() && !game.lineBets[place].empty();
  // The first line bet times the lines: 0.5 on 20 lines gives 10. A room without bets shows 0.
  const double least = hasBets ? game.lineBets[place].front() * game.lines : 0;
  const std::string amount = formatNumber(least, common().getSlotGameValueFormat());
  minBet_lab_->setText(macInfoUI_->texts().format("minBet_format", amount));
}

void MacLobbyUI::showKeep() {
  macInfoUI_->refresh();
  const Slot::KeepMacData keep = slot().checkKeepData();
  play_btn_->setShown(keep.macNO < 0);
  keep_btn_->setShown(keep.macNO >= 0);
  if (keep.macNO < 0) return;
  keepTime_lab_->node().show();
  // When the time is up the keep is removed and this method runs again, which brings the play
  // button back. The keep is copied, so the one removed is the one that the clock was started for.
  keepTime_lab_->Init(keep.expire, owned(*maclobby_, [this, keep] {
    slot().RemoveKeepList(keep.gameID, keep.roomNO);
    showKeep();
  }));
}

void MacLobbyUI::ClickBackMac() { macInfoUI_->OpenMacInfoByMac(slot().getKeepMac(), false); }

// ---- pages

void MacLobbyUI::fillPages(bool fromGame) {
  const bool hasList = user().room != MacLobby::listlessRoom;
  // Rounds up: 23 machines make (23 + 9) / 10 = 3 pages, and none make 0.
  const int total_page =
      hasList ? (maclobby_->totalMac_count() + MacLobby::MacsOnePage - 1) / MacLobby::MacsOnePage : 0;
  filter_obj_->setShown(hasList);
  noList_obj_->setShown(!hasList);
  // Emptied before the pool is filled, as the callback below appends the pages in their new order.
  pages_.clear();
  macPages_pool_.keepsPlace = fromGame;
  macPages_pool_.fill(*macPages_obj_, static_cast<std::size_t>(total_page), [this](MacManager& page, int number) {
    page.InitPage(number, [this](int mac) { macInfoUI_->OpenMacInfoByMac(mac, true); });
    pages_.push_back(page);
  });
  UpdateTargetPage();

  // Back from a game the page is kept if it still exists: page 4 of a list that now has 3 pages
  // becomes 2. The inner max keeps the upper bound from falling to -1, below the lower one, when
  // there are no pages.
  const int stays = fromGame ? std::clamp(target_idx_, 0, std::max(total_page - 1, 0)) : 0;
  // No page is the target now, so the strip's first choice isn't taken for one already reached,
  // and toPage jumps there without scrolling.
  target_idx_ = -1;
  const auto toPage = [this](int page, const std::function<void()>& done) {
    TargetToPage(page, done, target_idx_ < 0);
  };
  PageBtnManager& strip = lobbyBackground().pageBtn_manager();
  if (total_page == 0) strip.closePageBtn();
  else strip.InitPageBtn(total_page, stays, true, true, centerOnChild_.get(), owned(*maclobby_, toPage));
}

void MacLobbyUI::TargetToPage(int to, const MacLobby::Next& callback, bool resetNow) {
  if (to == target_idx_ || to >= std::ssize(pages_)) return;
  // Fetching comes before centring because it sets target_idx_, which the listener in created
  // compares when the scroll comes to rest.
  fetchPlayers(to, callback);
  centerOnChild_->centre(pages_[static_cast<std::size_t>(to)]->node(), resetNow);
}

void MacLobbyUI::fetchPlayers(int page, const MacLobby::Next& callback) {
  target_idx_ = page;
  maclobby_->getThemePlayer(page * MacLobby::MacsOnePage, [this, callback] {
    // Redraws after a failure too, since getThemePlayer goes on in both cases.
    UpdateTargetPage();
    if (callback) callback();
  });
}

void MacLobbyUI::TargetToMac(int macNO, bool resetNow) {
  // A machine that isn't shown has place -1, which is raised to 0 and so leads to the first page.
  // Place 23 leads to page 2.
  TargetToPage(std::max(maclobby_->checkInShowState(macNO), 0) / MacLobby::MacsOnePage, {}, resetNow);
}

void MacLobbyUI::UpdateTargetPage() {
  for (const auto& page : pages_) page->updateMacState(*maclobby_);
  showKeep();
}

void MacLobbyUI::bigWinEffect(int macNO) {
  const int place = maclobby_->checkInShowState(macNO);
  const auto page = static_cast<std::size_t>(place / MacLobby::MacsOnePage);
  // Place 23 is cell 3 of page 2. The test of `place` is needed because -1 / 10 is 0, so a machine
  // that isn't shown would pass for one on the first page.
  if (place >= 0 && page < pages_.size()) pages_[page]->cell(place % MacLobby::MacsOnePage).showBigWin();
}
