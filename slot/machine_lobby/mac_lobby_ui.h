// The machines of a slot game's room, in pages: the player picks one, asks for any, or returns to the one that is kept.
//
// It outlives the scenes. A game installs it, fills it with the room's status, and releases it when it goes. It follows
// the room tabs and the pushes about its room by itself.
#pragma once

#include "engine/layouts/component_class.h"
#include "shell/ui/pooled_list.h"
#include "slot/machine_lobby/entry_attempt.h"
#include "slot/machine_lobby/mac_lobby.h"

class Centring;
class Label;
class MacInfoUI;
class MacManager;
class Sprite;
class UILabelCounter;

class MacLobbyUI : public Component {
public:
  static void describe(ClassTable<MacLobbyUI>& table);

  // `logo` is a picture of the scene's bundle.
  void InstallLobby(const std::string& logo, SlotGameSceneManager& scene);
  void release();
  // Without a status the machines stay as they are. `resetMac` shows all of them again; `fromGame` keeps the page.
  void InitLobby(int room, const std::optional<std::string>& status, bool resetMac, bool fromGame);

  MacLobby& maclobby() const { return *maclobby_; }
  EntryAttempt& attempt() const { return *attempt_; }
  MacInfoUI& macInfoUI() const { return *macInfoUI_; }
  // With a seat, a change of room or the window of a machine.
  bool isBusy() const;

  void TargetToMac(int macNO, bool resetNow);  // the first page for one that is not shown
  void UpdateTargetPage();
  void bigWinEffect(int macNO);

  // The way out of room 3 leads to the room before it. One of another game, or one that this game doesn't open, gives way
  // to the game's first. It outlasts a release, since the way back after a login needs it.
  void returnToLastRoom();
  int lastRoom(const std::string& gameID) const;

  // ---- buttons
  void ClickRandomMac() { attempt_->start({}); }
  void ClickBackMac();
  void clickAllMac() { filter(MacLobby::Show::All); }
  void clickEmptyMac() { filter(MacLobby::Show::Free); }

  void created() override;
  void shown() override;

private:
  void listenToRoom();
  void onChangeRoom(int preRoom, int nowRoom);
  void filter(MacLobby::Show type);
  void showFilter(MacLobby::Show type);
  void showMinBet(int room);
  void showKeep();
  void fillPages(bool fromGame);
  void TargetToPage(int to, const MacLobby::Next& callback, bool resetNow);
  void fetchPlayers(int page, const MacLobby::Next& callback);

  Ref<SlotGameSceneManager> sgs_manager_;
  std::unique_ptr<MacLobby> maclobby_;
  std::unique_ptr<EntryAttempt> attempt_;

  Ref<MacInfoUI> macInfoUI_;
  Ref<Centring> centerOnChild_;
  Ref<Node> macPages_obj_, play_btn_, keep_btn_, filter_obj_, all_btn_, empty_btn_, noList_obj_;
  Ref<Label> minBet_lab_;
  Ref<UILabelCounter> keepTime_lab_;
  std::vector<Ref<Sprite>> logos_;

  PooledList<MacManager> macPages_pool_;
  std::vector<Ref<MacManager>> pages_;
  std::string lastGame_;
  int lastRoom_ = 0;  // in that game
  int target_idx_ = -1;
  bool changesRoom_ = false;
};
