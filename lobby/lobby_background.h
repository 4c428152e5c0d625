// The hall behind the lobby and behind the machines of every slot game, in the light of the room that the player is in.
//
//   lobbyBackground().listenToRooms(*this, [this](int before, int room) { …; lobbyBackground().isSetRoom = true; });
//   lobbyBackground().pageBtn_manager().InitPageBtn(…);
//
// It lasts as long as the session. In the lobby it carries the jackpot and the message board; among machines the tabs
// of the four rooms, each with the game's jackpot there, and the page strip. Every change of room goes through it.
#pragma once

#include "engine/layouts/component_class.h"
#include "session/json/json.h"
#include "shell/root/screens.h"

class LBG_gPartyBoaderManager;
class PageBtnManager;

// Why a player may not enter a room, by the rule that `CheckRoomRule` gave; empty if level, VIP grade and money are no
// reason.
std::string roomRefusalText(int room, const JSON& rule);

class LobbyBackgroundManager : public LobbyBackground {
public:
  using RoomListener = std::function<void(int before, int room)>;

  static void describe(ClassTable<LobbyBackgroundManager>& table);

  void InstallLBM();
  void setLbgType(STATE state, const std::string& gameID) override;
  void setViewOpen(bool opened) override;
  PageBtnManager& pageBtn_manager() const { return *pageBtn_manager_; }

  // ---- rooms. The game of the lobby is "0".

  // `immediately`: also if that is the room already. `checkRule`: not if the game has no such room, which the player is
  // told. `doAction`: the listener hears of it.
  void SetRoom(const std::string& gameID, int room_no, bool immediately, bool checkRule, bool doAction) override;
  void SetRoom(const std::string& gameID, int room_no) { SetRoom(gameID, room_no, false, true, true); }
  void SetRoomByTab(int room_no);
  int current_room() const { return current_room_; }  // -1 until the first change

  // There is one listener: whoever shows rooms now. After a tab was pressed, the tabs rest until it sets `isSetRoom`.
  void listenToRooms(const Tracked& owner, RoomListener onChangeRoom);
  bool isSetRoom = true;

  // Whether the game can be played in that room; if not, it tells the player.
  bool checkGameUnLock(const std::string& gameID, int room) const;
  // Tells the player why `targetRoom` is shut, and calls back when that is done. With `backPrefRoom` it returns to
  // `preRoom` first. A newcomer is offered room 3.
  void ineligibleMsg(const Tracked& owner, int targetRoom, int preRoom, const JSON& rule,
                     std::function<void(bool)> callback, bool backPrefRoom);
  void clickChipLobby();  // to room 3, whatever the rules say
  void clickRatio();      // explains the rooms

private:
  bool tryRoom(const std::string& gameID, int room_no, bool immediately, bool checkRule, bool doAction);
  void changeRoom(int room_no, bool doAction);

  Ref<Node> bg_objs_, roomBtns_obj_, jp_obj_;
  Ref<PageBtnManager> pageBtn_manager_;
  Ref<LBG_gPartyBoaderManager> board_;
  std::vector<Ref<Node>> lights_, btnActive_obj_;  // by room

  Ref<const Tracked> listener_;
  RoomListener onChangeRoom_;
  std::string current_gameID_ = "0";
  int current_room_ = -1;
};

// That of the present session. There must be one.
LobbyBackgroundManager& lobbyBackground();
