// The table list: all seats of a room, on pages that slide sideways.
//
// The player takes a free seat, has one drawn, returns to the one that he keeps, or types the password of one that
// somebody else keeps. A filter leaves only the free ones.
#pragma once

#include "fishing/common/fishing_part.h"
#include "fishing/scene/mac_lobby.h"
#include "shell/ui/entity_pool.h"

class Centring;
class FishingMacManager;
class Input;
class Label;

class FishingMacLobbyUI : public FishingPart {
public:
  static void describe(ClassTable<FishingMacLobbyUI>& table);

  void InstallLobby(const JSON& entry);      // the room has been entered, maybe anew after a cut
  void LeaveLobby();                         // the next room begins at its first page
  void InitLobby(const std::string& status);  // shows all seats, and keeps page and password window
  void checkKeepData();

  // ---- its buttons
  void SetMacInfo(int macNO);  // a stool
  void ClickRandomMac();
  void ClickBackMac();
  void clickAllMac() { fill(false); }
  void clickEmptyMac() { fill(true); }
  void OnClickLeft() { turnPage(-1); }
  void OnClickRight() { turnPage(1); }
  void EnterKeep();
  void CloseEnterKeep();
  bool asksPassword() const { return pw_window_->isShown(); }

  void created() override;

private:
  void fill(bool onlyFree);
  Node& pageNode(int page) const;
  void turnPage(int by);
  void followPages(bool slides);
  void SetPageLabel();
  void OpenEnterKeey(int macNO);
  void ClickEnterMac(int macNO, const std::string& password);
  bool takesClicks() const;

  Ref<Centring> centerOnChild_;
  Ref<Node> macPages_obj_, play_btn_, keep_btn_, all_btn_, empty_btn_, left_btn_, right_btn_, pw_window_;
  Ref<Label> minBet_lab_, page_num_, tableNum_lab_, seatNum_lab_;
  Ref<Input> entryKeep_input_;
  std::vector<Ref<Node>> roomLooks_;  // the water and the name of each room

  FishingMacLobby maclobby_;
  EntityPool<FishingMacManager> macPages_pool_;
  int target_idx_ = 0;  // the page that is shown, or on its way
  int total_page_ = 0, enterkeep_mac_no_ = 0;
  bool onlyFree_ = false;
  bool macSwapping_ = false;  // a page slides
};
