// A page of machines, and one cabinet on it. A cabinet's state is told by its look: free ones glow and show the
// game's emblem, played ones their player, kept ones a lock, and the player's own kept one the time that is left.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/machine_lobby/mac_lobby.h"

class AvatarView;
class Label;
class Sprite;
class UILabelCounter;

class MacUI : public Component {
public:
  static void describe(ClassTable<MacUI>& table);

  // A free machine of that game, and what it shows.
  static std::string cabinetOf(const std::string& gameID) { return "cabinet_game" + gameID; }
  static std::string screenOf(const std::string& gameID) { return "screen_game" + gameID; }

  void InitMac(const std::string& gameID, int mac_no, const MacLobby::MacData& mac);
  void OnClickMac() { click_event(mac_no_); }
  Hook<void(int mac_no)> click_event;

  // For three seconds, if somebody plays there.
  void showBigWin();
  void hidden() override;

private:
  Ref<Sprite> mac_spr_, screen_;
  Ref<Label> macNo_lab_;
  Ref<Node> free_obj_, avatar_obj_, keep_obj_, closed_obj_, bigWinShine_obj_;
  Ref<AvatarView> avatar_;
  Ref<UILabelCounter> keepTime_lab_;

  int mac_no_ = 0, myMacType_ = MacLobby::Unavailable;
  Call shineEnd_;
};

class MacManager : public Component {
public:
  static void describe(ClassTable<MacManager>& table);

  void InitPage(int page, const std::function<void(int mac_no)>& click);
  void updateMacState(const MacLobby& lobby);
  MacUI& cell(int place) const { return *mac_ui_.at(static_cast<std::size_t>(place)); }

private:
  std::vector<Ref<MacUI>> mac_ui_;
  int page_idx_ = 0;
};
