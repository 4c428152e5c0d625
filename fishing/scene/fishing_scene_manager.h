// The fishing scene. It has three views, the room list, the table list and the play field, and this is the road between
// them: in from the lobby, back by the buttons, and again after a lost connection.
//
// It also holds what the parts of the game share (`FishingPart::fsm`): each other, the state, texts, sounds, messages.
#pragma once

#include "engine/drawing/picture.h"
#include "fishing/common/scheduler.h"
#include "fishing/session/fishing_global.h"
#include "shell/root/text_table.h"
#include "table_games/kit/third_party_game_scene_manager.h"

class Fishing;
class FishingAmmunitionDepot;
class FishingAquarium;
class FishingBGManager;
class FishingCatches;
class FishingMacLobbyUI;
class FishingPlayer;
class FishingRoomItemUI;
class FishingSkillItemManager;
class FishingTableSync;
class FishingUIManager;
class FishingWinLabels;
class Label;
class MessageWindow;

class FishingSceneManager : public thirdPartyGameSceneManager {
public:
  static void describe(ClassTable<FishingSceneManager>& table);

  // ---- the parts
  FishingGlobal game;
  DScheduler scheduler{*this};  // emptied whenever a table is left
  Ref<Fishing> fishingMgr;
  Ref<FishingTableSync> tableSync;
  Ref<FishingMacLobbyUI> macLobbyUI;
  Ref<FishingAquarium> aquarium;
  Ref<FishingBGManager> background;
  Ref<FishingAmmunitionDepot> depot;
  Ref<FishingWinLabels> winLabels;
  Ref<FishingCatches> catches;

  FishingPlayer& seat(int screenSeat) const { return *fishPlayers_.at(static_cast<std::size_t>(screenSeat)); }
  FishingPlayer& mySeat() const { return seat(game.RealIndex(game.playerIndex)); }
  FishingPlayer* seatOf(const JSON::Value& entry) const;  // by its "index"; null if no seat has that

  // ---- the road
  bool isAtTable() const { return isAtTable_; }
  bool showsTable() const { return view_ == View::Field; }  // also while it is entered anew after a cut
  bool pauseStatus() const { return pauseStatus_; }
  bool isLeavingRoom() const { return isLeavingRoom_ || isLeaving(); }  // since Back or Home was pressed
  void clickRoom(int room);  // nothing happens while another room is being entered
  void OnEntryTableCallback(const JSON& data);
  void OnExitTableCallback(const JSON& data);
  void gotoMacLobby();
  void OnExitGameCallback();

  void SetAuto(bool on);
  void Shake();  // as a blast does

  // ---- words and numbers
  const TextTable& texts() const { return texts_; }
  std::string money(double amount) const { return formatNumber(amount, valueFormat_); }
  std::string fixedPoint(double amount) const;  // the same without separators
  std::string payoutText(const FishPayoutInfo& row) const;
  void showMessage(const std::string& text);
  void confirm(const std::string& question, std::function<void()> ok);
  void OnShowErrorMsg(const std::string& message);  // fatal: its button leads to the gate
  void showLastWin(double amount);                  // what was won while the player was away
  void offerRelief();                               // the player can't pay for a shot

  // ---- sounds
  SoundPtr bgm1, bgm2, bgmWave, bgmBoss, bgmMacLobby;
  SoundPtr seBossComing, seShelling, seShellingFar, seBoomNormal, seBoomBig;
  void PlayNormalBgm();  // the other one of the two
  void playGold();       // gold comes many times a second: the sounds of `seGetGold` in turn

  void step() override;
  void suspendedChanged(bool suspended) override;

protected:
  void connectToServer(const std::string& host, int port, const std::string& token) override;
  int returnUiOpenCount() const override { return 1; }
  void onLobbyClickBackEvent(const Leave& next) override;
  void onTableClickBackEvent(const Leave& next) override;
  void onTableClickHomeEvent(const Leave& next) override;

private:
  enum class View { Rooms, Tables, Field };

  bool isChangingRoom() const { return isEnteringRoom_ || isLeavingRoom_; }
  void readyPictures();
  void watchNetwork();
  bool showsMessage() const;
  void OnConnectorSuccess(const JSON& session);
  void OnReconnectorSuccess(const JSON& session);
  void takeRoomRules(const JSON& rules, const JSON& session);
  void takePlayer(const JSON::Value& player);
  void entryGame(int room);
  void EntryGame(int room, const JSON& data);
  void clearTable();
  void gotoChooseRoom();
  void showView(View view);

  Ref<Node> RoomLobby_obj_, room_, autoLight_;
  Ref<Label> tableNoLabel_;
  Ref<FishingUIManager> UI_;
  Ref<FishingSkillItemManager> skillItems_;
  Ref<MessageWindow> messageWindow_, confirmWindow_;
  std::vector<Ref<FishingRoomItemUI>> roomItemUI_;
  std::vector<Ref<FishingPlayer>> fishPlayers_;
  std::vector<AtlasPtr> atlases_;     // of the field
  std::vector<PicturePtr> pictures_;  // all of those, kept ready

  TextTable texts_;
  std::string valueFormat_ = "N0";
  std::vector<SoundPtr> seGetGold_;
  std::size_t nextGold_ = 0;
  View view_ = View::Rooms;
  bool isEnteringRoom_ = false, isLeavingRoom_ = false, isAtTable_ = false, pauseStatus_ = false;
  bool watchesConnection_ = false;  // it stands, and nobody is bringing it back
  bool playsSecondTune_ = false;
};
