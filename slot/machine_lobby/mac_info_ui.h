// The window of one machine: who sits there, how long ago its last wins were, their replays, and the ways in.
//
// The first row of the history counts the spins since the last such win; the rows below are past wins, each with a
// replay. A machine that somebody else keeps is entered with that player's password.
#pragma once

#include "shell/windows/window_base.h"

#include <array>

class AvatarView;
class Button;
class Input;
class Label;
class MacLobbyUI;
class SlotGameSceneManager;
class Sprite;
class UILabelCounter;

class MacInfoUI : public WindowBase {
public:
  static void describe(ClassTable<MacInfoUI>& table);

  void InstallMacInfo(MacLobbyUI& lobby, SlotGameSceneManager& scene);
  // `targetPage` also brings the machine's page.
  void OpenMacInfoByMac(int mac, bool targetPage);
  // The state of the machines, or what is known of their players, has changed.
  void refresh();
  void Close() override;
  void back() override;

  // Shows a recorded spin. `done` tells whether the player wants to play the game afterwards.
  void DoReplay(const JSON& record);
  Hook<void(const JSON& record, std::function<void(bool)> done)> onReplay;

  // ---- buttons
  void ClickLeftBtn() { stepBy(-1); }
  void ClickRightBtn() { stepBy(1); }
  void ClickEnterMac();
  void ClickEnterKeep();
  void ClickEnterKeepPW();
  void CloseEnterKeep();
  void ClickReplay(int row);

private:
  enum class MACSTATE { IDLE, KEEP, PLAYING };
  struct Replay {
    std::string id, version;
  };

  bool isBusy() const;
  void stepBy(int way);
  void SetInfo(int mac, bool targetPage);
  void SetState();
  void GetInfo();
  void showHistory(const JSON& info);

  Ref<MacLobbyUI> macLobbyUI_;
  Ref<SlotGameSceneManager> scene_;

  Ref<Node> pw_window_, loading_obj_, player_obj_, free_obj_, kept_obj_;
  Ref<Node> entryKeep_btn_, entryMyKeep_btn_, left_btn_, right_btn_;
  Ref<Button> entryMac_btn_;
  Ref<Label> title_, playerName_lab_, leftTitle_lab_, rightTitle_lab_, countTitle_lab_, historyTitle_lab_;
  std::vector<Ref<Label>> listLeftHistory_lab_, listRightHistory_lab_;
  std::vector<Ref<Button>> replay_btns_;
  Ref<Sprite> cabinet_, screen_;
  Ref<AvatarView> player_avatar_;
  Ref<UILabelCounter> keepTime_lab_;
  Ref<Input> entryKeep_input_;

  int targetMac_idx_ = -1, targetMac_no_ = 0;
  MACSTATE state_ = MACSTATE::IDLE;
  bool isMyKeep_ = false, isReplaying_ = false;
  std::array<Replay, 3> replays_;
};
