/*
 * Changes the player's room and shows it in the lights, the tabs and the top bar, then tells the
 * one listener. Requests from code and from the tabs meet in tryRoom(), which turns away rooms
 * that don't exist or that the game lacks; changeRoom() then writes user().room without further
 * tests. Tabs are also held back by isSetRoom until the listener is ready again. When a room's
 * rule shuts the player out, ineligibleMsg() explains why and can lead back to the former room by
 * the same path.
 */
#include "lobby/lobby_background.h"

#include "account/screens/bind_phone_ui.h"
#include "lobby/game_ids.h"
#include "lobby/top_bar/top_ui.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "shell/common/common_manager.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/widgets/page_btn_manager.h"
#include "shell/windows/window_manager.h"
#include "social/message_board.h"
#include "social/service_info_ui.h"

namespace {

constexpr int chipRoom = 3;

// Each enumerator is the place of its mark in the rule's "passMsg": "010" says that only the level
// was not enough.
enum class Requirement { Phone, Level, Vip };

TextTable texts() { return global().tool.texts("common", "LobbyBackGround"); }

bool hasFailed(const JSON& rule, Requirement requirement) {
  const std::string& marks = rule["passMsg"].str();
  const auto place = static_cast<std::size_t>(requirement);
  // A string that is too short counts as not failed: with "01", Vip would be at place 2 and gives
  // false.
  return place < marks.size() && marks[place] == '1';
}

}  // namespace

std::string roomRefusalText(int room, const JSON& rule) {
  const TextTable words = texts();
  const std::string name = common().returnRoomName(room);
  const double upper = rule["assetUpperLimit"].d(), lower = rule["assetLowerLimit"].d();
  const bool lacksVip = hasFailed(rule, Requirement::Vip), lacksLevel = hasFailed(rule, Requirement::Level);
  // If neither grade nor level failed, money alone is named, the upper limit before the lower.
  // Otherwise the text grows piece by piece: "011" with a lower limit of 500 gives the room, the
  // VIP grade, the level and then the 500. A missing phone is not named here, so the caller has to
  // look for it when the text is empty.
  if (!lacksVip && !lacksLevel) {
    if (upper > 0) return words.format("assetUpperLock_format", upper, name);
    return lower >= 1 ? words.format("assetLowerLock_format", lower, name) : "";
  }
  std::string text = words.format("roomLock_format", name);
  if (lacksVip) text += words.format("roomLockVIP_format", common().returnVipName(rule["vip"].i(), false));
  if (lacksLevel) text += words.format("roomLockLV_format", rule["level"].i());
  if (upper > 0) text += words.format("roomLockUpperAsset_format", upper);
  if (lower > 0) text += words.format("roomLockLowerAsset_format", lower);
  return text;
}

LobbyBackgroundManager& lobbyBackground() {
  auto* background = global().lobbyBG ? global().lobbyBG->get<LobbyBackgroundManager>() : nullptr;
  if (!background) throw std::logic_error("there is no lobby background yet");
  return *background;
}

void LobbyBackgroundManager::describe(ClassTable<LobbyBackgroundManager>& table) {
  table.field("bg_objs", &LobbyBackgroundManager::bg_objs_)
      .field("roomBtns_obj", &LobbyBackgroundManager::roomBtns_obj_)
      .field("jp_obj", &LobbyBackgroundManager::jp_obj_)
      .field("pageBtn_manager", &LobbyBackgroundManager::pageBtn_manager_)
      .field("messageBoard", &LobbyBackgroundManager::board_)
      .field("lights", &LobbyBackgroundManager::lights_)
      .field("btnActive_obj", &LobbyBackgroundManager::btnActive_obj_)
      .operation("InstallLBM", &LobbyBackgroundManager::InstallLBM)
      .operation("SetRoomByTab", &LobbyBackgroundManager::SetRoomByTab)
      .operation("clickRatio", &LobbyBackgroundManager::clickRatio);
}

void LobbyBackgroundManager::InstallLBM() {
  pageBtn_manager_->closePageBtn();
  // No room has this number, so the next SetRoom() goes through even if it names the room shown
  // before.
  current_room_ = -1;
  board_->Install();
}

void LobbyBackgroundManager::setLbgType(STATE state, const std::string&) {
  roomBtns_obj_->setShown(state == STATE::MACROOM);
  jp_obj_->setShown(state == STATE::LOBBY);
  board_->node().setShown(state == STATE::LOBBY);
}

void LobbyBackgroundManager::setViewOpen(bool opened) { bg_objs_->setShown(opened); }

// ---- rooms

void LobbyBackgroundManager::listenToRooms(const Tracked& owner, RoomListener onChangeRoom) {
  listener_ = owner;
  onChangeRoom_ = std::move(onChangeRoom);
  // The former listener may have gone without freeing the tabs, so a new one starts with them
  // free.
  isSetRoom = true;
}

void LobbyBackgroundManager::SetRoom(const std::string& gameID, int room_no, bool immediately, bool checkRule,
                                     bool doAction) {
  tryRoom(gameID, room_no, immediately, checkRule, doAction);
}

void LobbyBackgroundManager::SetRoomByTab(int room_no) {
  // The flag is taken before the attempt, so a second press does nothing while the listener is
  // still busy with the first.
  if (!std::exchange(isSetRoom, false)) return;
  const bool hasChanged = tryRoom(std::string(current_gameID_), room_no, false, true, true);
  // With no change or no listener, nobody would be told and set the flag again, and the tabs would
  // stay dead.
  if (!hasChanged || !listener_) isSetRoom = true;
}

// A room that the game does not have leads back to the player's own, unless that is shown already.
bool LobbyBackgroundManager::tryRoom(const std::string& gameID, int room_no, bool immediately, bool checkRule,
                                     bool doAction) {
  // `immediately` lifts only the test for the same room; a number outside the lights is refused in
  // any case.
  if (room_no < 0 || room_no >= std::ssize(lights_) || (!immediately && room_no == current_room_)) return false;
  current_gameID_ = gameID;
  if (checkRule && !checkGameUnLock(gameID, room_no)) {
    // Say the game starts at room 2, the player's own room is 3 and room 1 is asked for: the
    // player is told, and room 3 is tried. That second call has the player's own room as its
    // target, so it can't call itself again.
    return room_no != user().room && tryRoom(gameID, user().room, false, true, true);
  }
  changeRoom(room_no, doAction);
  return true;
}

void LobbyBackgroundManager::changeRoom(int room_no, bool doAction) {
  const int before = std::exchange(user().room, room_no);
  current_room_ = room_no;
  for (std::size_t room = 0; room < lights_.size(); ++room) {
    lights_[room]->hide();  // so that it fades in anew
    lights_[room]->setShown(std::cmp_equal(room, room_no));
    btnActive_obj_.at(room)->setShown(std::cmp_equal(room, room_no));
  }
  topUI().SetRoom(room_no);
  // The listener is called through a copy, because it may call listenToRooms() and so replace
  // onChangeRoom_ while it runs. It comes last, when lights, tabs and top bar already show the new
  // room.
  if (const RoomListener tell = onChangeRoom_; doAction && listener_ && tell) tell(before, room_no);
}

bool LobbyBackgroundManager::checkGameUnLock(const std::string& gameID, int room) const {
  const auto* game = isSlotGame(gameID) ? slot().getGameData(gameID) : nullptr;
  // Other games than slots, and slots without data, pass in every room. A game with unlockRoom 2
  // passes in 2 and 3 and is refused in 0 and 1, with an alert, so this is no silent test.
  if (!game || room >= game->unlockRoom) return true;
  WindowManager::Alert(texts().format("gameRoomLock_format", common().returnRoomName(game->unlockRoom)));
  return false;
}

void LobbyBackgroundManager::ineligibleMsg(const Tracked& owner, int targetRoom, int preRoom, const JSON& rule,
                                           std::function<void(bool)> callback, bool backPrefRoom) {
  // The asker is held by a Ref, so nothing is called back if it has gone by the time the window
  // closes.
  const auto answer = [asker = Ref<const Tracked>(owner), callback = std::move(callback)] {
    if (asker && callback) callback(true);
  };
  if (rule.has("statePass")) {
    const auto chosen = [this, answer](bool goes) {
      // The asker is answered whichever button was pressed, and before the move to room 3, so its
      // callback runs while the old room still holds.
      answer();
      if (goes) clickChipLobby();
    };
    return WindowManager::Confirm(*this, texts().message("stateUnPass_msg"), texts().button("stateUnPassLeft_btn"),
                                  Window::Usual, texts().button("stateUnPassRight_btn"), Window::Main, chosen);
  }
  const std::string text = roomRefusalText(targetRoom, rule);
  // The phone comes up only when nothing else stands in the way, since an empty text means that
  // grade, level and money gave no reason.
  if (text.empty() && hasFailed(rule, Requirement::Phone)) {
    return bindPhoneWindow().BindPhoneMsg(*this, [=, this](bool binds) {
      // The way back goes first, so the callback already finds the player in preRoom if that room
      // could be entered. It is an ordinary SetRoom(): the game's rooms are checked and the
      // listener hears of it.
      if (backPrefRoom) SetRoom(std::string(current_gameID_), preRoom);
      answer();
      if (binds) bindPhoneWindow().Open();
    });
  }
  if (text.empty()) return answer();
  WindowManager::Alert(*this, text, [=, this] {
    if (backPrefRoom) SetRoom(std::string(current_gameID_), preRoom);
    answer();
  });
}

// This skips tryRoom(), so neither the game's first room nor the room shown now can stop it; the
// listener is told as usual.
void LobbyBackgroundManager::clickChipLobby() { changeRoom(chipRoom, true); }

void LobbyBackgroundManager::clickRatio() {
  ServiceInfoUI::show(texts().message("ratioWindow_title"), texts().message("ratioWindow_msg"));
}
