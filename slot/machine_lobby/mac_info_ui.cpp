/*
 * Shows one machine at a time and offers the ways to sit down at it. SetInfo is the centre: it
 * fixes the target machine, lets SetState draw who holds it, and has GetInfo ask for its history,
 * which showHistory writes into labels and replay buttons. The entry buttons only hand a wish to
 * the lobby's attempt, which does the rest. InstallMacInfo has to come first, because nearly
 * everything else goes through the lobby it stores.
 */
#include "slot/machine_lobby/mac_info_ui.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "engine/widgets/input.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "models/social/chat.h"
#include "shell/media/avatar_view.h"
#include "shell/numbers/ui_label_counter.h"
#include "slot/kit/scene/slot_game_scene_manager.h"
#include "slot/machine_lobby/history_titles.h"
#include "slot/machine_lobby/mac_lobby_ui.h"
#include "slot/machine_lobby/mac_ui.h"

void MacInfoUI::describe(ClassTable<MacInfoUI>& table) {
  table.base<WindowBase>()
      .field("pw_window", &MacInfoUI::pw_window_)
      .field("loading_obj", &MacInfoUI::loading_obj_)
      .field("player_obj", &MacInfoUI::player_obj_)
      .field("free_obj", &MacInfoUI::free_obj_)
      .field("kept_obj", &MacInfoUI::kept_obj_)
      .field("cabinet", &MacInfoUI::cabinet_)
      .field("screen", &MacInfoUI::screen_)
      .field("entryKeep_btn", &MacInfoUI::entryKeep_btn_)
      .field("entryMyKeep_btn", &MacInfoUI::entryMyKeep_btn_)
      .field("entryMac_btn", &MacInfoUI::entryMac_btn_)
      .field("left_btn", &MacInfoUI::left_btn_)
      .field("right_btn", &MacInfoUI::right_btn_)
      .field("title", &MacInfoUI::title_)
      .field("playerName_lab", &MacInfoUI::playerName_lab_)
      .field("leftTitle_lab", &MacInfoUI::leftTitle_lab_)
      .field("rightTitle_lab", &MacInfoUI::rightTitle_lab_)
      .field("countTitle_lab", &MacInfoUI::countTitle_lab_)
      .field("historyTitle_lab", &MacInfoUI::historyTitle_lab_)
      .field("listLeftHistory_lab", &MacInfoUI::listLeftHistory_lab_)
      .field("listRightHistory_lab", &MacInfoUI::listRightHistory_lab_)
      .field("replay_btns", &MacInfoUI::replay_btns_)
      .field("player_avatar", &MacInfoUI::player_avatar_)
      .field("keepTime_lab", &MacInfoUI::keepTime_lab_)
      .field("entryKeep_input", &MacInfoUI::entryKeep_input_)
      .operation("ClickLeftBtn", &MacInfoUI::ClickLeftBtn)
      .operation("ClickRightBtn", &MacInfoUI::ClickRightBtn)
      .operation("ClickEnterMac", &MacInfoUI::ClickEnterMac)
      .operation("ClickEnterKeep", &MacInfoUI::ClickEnterKeep)
      .operation("ClickEnterKeepPW", &MacInfoUI::ClickEnterKeepPW)
      .operation("CloseEnterKeep", &MacInfoUI::CloseEnterKeep)
      .operation("ClickReplay", &MacInfoUI::ClickReplay);
}

void MacInfoUI::InstallMacInfo(MacLobbyUI& lobby, SlotGameSceneManager& scene) {
  macLobbyUI_ = &lobby;
  scene_ = &scene;
  isReplaying_ = false;
  cabinet_->setPicture(MacUI::cabinetOf(scene.game_id));
  screen_->setPicture(MacUI::screenOf(scene.game_id));
  const HistoryTitles titles = historyTitles(scene.game_id);
  // The catalogue's first column is the big win, but the window puts it on the right, above the
  // numbers of the "big" list.
  leftTitle_lab_->setText(titles.feature);
  rightTitle_lab_->setText(titles.megaWin);
  countTitle_lab_->setText(titles.count);
  historyTitle_lab_->setText(titles.history);
}

// One gate for clicks, steps and opening: a pending request, a running replay or an attempt to sit
// down each block them.
bool MacInfoUI::isBusy() const { return isLoading() || isReplaying_ || macLobbyUI_->attempt().isRunning(); }

// ---- which machine

void MacInfoUI::OpenMacInfoByMac(int mac, bool targetPage) {
  if (isShowing() || isBusy() || !macLobbyUI_->maclobby().machine(mac)) return;
  Open();
  SetInfo(mac, targetPage);
}

void MacInfoUI::refresh() {
  // A room that begins anew may have fewer machines, and SetState dereferences the target without
  // asking.
  if (isShowing() && macLobbyUI_->maclobby().machine(targetMac_no_)) SetState();
}

void MacInfoUI::Close() {
  CloseEnterKeep();
  WindowBase::Close();
}

void MacInfoUI::back() {
  // The password box lies on top, so the first step back closes just that and the second the
  // window.
  if (pw_window_->isShown()) CloseEnterKeep();
  else Close();
}

// Steps go through the list as shown, not through the numbers. With 2, 5 and 9 shown and 5 as
// target, its place is 1, so a step of 1 leads to 9. At either end nothing happens.
void MacInfoUI::stepBy(int way) {
  const std::vector<int>& shownOnes = macLobbyUI_->maclobby().showMacState;
  const int place = targetMac_idx_ + way;
  if (!isBusy() && place >= 0 && place < std::ssize(shownOnes)) {
    SetInfo(shownOnes[static_cast<std::size_t>(place)], true);
  }
}

void MacInfoUI::SetInfo(int mac, bool targetPage) {
  const MacLobby& lobby = macLobbyUI_->maclobby();
  if (!lobby.machine(mac)) return Close();
  // The number is set before SetState and GetInfo, which both read it from the field.
  targetMac_no_ = mac;
  targetMac_idx_ = lobby.checkInShowState(mac);
  if (targetPage && targetMac_idx_ >= 0) macLobbyUI_->TargetToMac(mac, false);
  left_btn_->setShown(targetMac_idx_ > 0);
  right_btn_->setShown(targetMac_idx_ < lobby.totalMac_count() - 1);
  // Machines count from 0 but the title from 1, so machine 0 is shown as 1.
  title_->setText(texts().format("macInfo_title", mac + 1));
  SetState();
  GetInfo();
}

void MacInfoUI::SetState() {
  const MacLobby::MacData& mac = *macLobbyUI_->maclobby().machine(targetMac_no_);
  const Slot::KeepMacData keep = slot().checkKeepData();
  using enum MACSTATE;
  state_ = mac.macState == MacLobby::Free ? IDLE : mac.macState == MacLobby::Played ? PLAYING : KEEP;
  // Whether the keep is the player's own is asked of the slot model, not read from the machine's
  // state, so it follows the model even before the next status arrives.
  isMyKeep_ = state_ == KEEP && keep.macNO == targetMac_no_;

  free_obj_->setShown(state_ == IDLE);
  player_obj_->setShown(state_ == PLAYING);
  kept_obj_->setShown(state_ == KEEP);
  playerName_lab_->setText(mac.nickname);
  // The name and id stay with a machine after its player has left, so the avatar is given an id
  // only while somebody plays there.
  player_avatar_->setPlayer(state_ == PLAYING && !mac.nickname.empty() ? mac.gid : "");

  entryMac_btn_->node().setShown(state_ != KEEP);
  // On a machine that is being played the button stays in view but can't be pressed; on a kept one
  // it gives way to the keep buttons.
  entryMac_btn_->setUsable(state_ == IDLE);
  entryMyKeep_btn_->setShown(isMyKeep_);
  entryKeep_btn_->setShown(state_ == KEEP && !isMyKeep_);
  keepTime_lab_->node().setShown(isMyKeep_);
  if (isMyKeep_) keepTime_lab_->Init(keep.expire, [] {});  // the lobby ends the keep
}

// ---- history and replays

void MacInfoUI::GetInfo() {
  // Empties the rows and replays first, or those of the previous machine would stand there until
  // the answer comes.
  showHistory(nullptr);
  loading_obj_->show();
  // Number and room are copied as they were when asked. If the player steps from machine 4 to 5 in
  // between, the answer for 4 is dropped and the loading sign stays until that for 5.
  const auto take = [this, mac = targetMac_no_, room = user().room](int error, const JSON& info) {
    if (mac != targetMac_no_ || room != user().room) return;
    loading_obj_->hide();
    if (error == 0) showHistory(info);
  };
  slot().MacInfo(*scene_, scene_->game_id, user().room, targetMac_no_, take);
}

// A null `info` clears everything: labels become empty, and the replays lose their ids, which
// makes their buttons unusable.
void MacInfoUI::showHistory(const JSON& info) {
  const auto write = [&](const std::vector<Ref<Label>>& labels, const char* list) {
    for (int row = 0; const auto& label : labels) label->setText(info ? formatNumber(info[list][row++].d(), "N0") : "");
  };
  write(listLeftHistory_lab_, "small");
  write(listRightHistory_lab_, "big");
  for (std::size_t row = 0; row < replays_.size(); ++row) {
    const int place = static_cast<int>(row);
    replays_[row] = info ? Replay{info["rePlayID"][place].str(), info["rePlayReel"][place].str()} : Replay{};
    // There must be a button for each of the three replays, as `at` throws otherwise.
    replay_btns_.at(row)->setUsable(!replays_[row].id.empty());
  }
}

void MacInfoUI::ClickReplay(int row) {
  if (isBusy() || row < 0 || row >= std::ssize(replays_)) return;
  const Replay& replay = replays_[static_cast<std::size_t>(row)];
  if (replay.id.empty()) return;
  // The window may have been closed by the time the record arrives; then it isn't played. The code
  // otherReels still counts as a record to show.
  slot().macReplay(*scene_, targetMac_no_, replay.id, replay.version, loading([this](int error, const JSON& record) {
    if (isShowing() && (error == 0 || error == Slot::otherReels)) DoReplay(record);
  }));
}

void MacInfoUI::DoReplay(const JSON& record) {
  const JSON spin = record ? record : JSON();
  if (!spin.has("macNO")) spin.Set("macNO", targetMac_no_);
  // Set before the player's card is asked for, so that clicks are blocked during that wait too.
  // Only `done` lowers it again, so whoever takes onReplay has to call it.
  isReplaying_ = true;
  const auto done = [this](bool playsOn) {
    isReplaying_ = false;
    if (playsOn) macLobbyUI_->ClickRandomMac();
  };
  chat().getPlayerData(*scene_, spin["gid"].str(), "", true, [=, this](const Chat::Card&) { onReplay(spin, done); });
}

// ---- the ways in

void MacInfoUI::ClickEnterMac() {
  if (state_ == MACSTATE::IDLE && !isBusy()) macLobbyUI_->attempt().start({.macNO = targetMac_no_});
}

void MacInfoUI::ClickEnterKeep() {
  if (state_ != MACSTATE::KEEP || isBusy()) return;
  // Either sign is enough to go in without a password: the model's current keep, or a status that
  // marked the machine as the player's. In the second case alone, isBackKeep stays false.
  const bool wasMine = macLobbyUI_->maclobby().machine(targetMac_no_)->macState == MacLobby::MyKeep;
  if (!isMyKeep_ && !wasMine) return pw_window_->show();
  macLobbyUI_->attempt().start({.macNO = targetMac_no_, .lastInfoFlag = 1, .isBackKeep = isMyKeep_});
}

void MacInfoUI::ClickEnterKeepPW() {
  if (isBusy()) return;
  const std::string password = entryKeep_input_->text();
  // Counts characters, not bytes: in UTF-8 every byte after a character's first has 10 as its top
  // bits. An "é" is c3 a9, of which only c3 counts, so four such letters pass although they take
  // eight bytes.
  const auto signs = std::ranges::count_if(password, [](char byte) { return (byte & 0xc0) != 0x80; });
  if (signs != 4) return alert("keep_err_msg_05");
  macLobbyUI_->attempt().start({.macNO = targetMac_no_, .password = password, .isBackKeep = true});
}

void MacInfoUI::CloseEnterKeep() {
  // The password is wiped with each closing, so it doesn't wait there for the next machine.
  entryKeep_input_->setText("");
  pw_window_->hide();
}
