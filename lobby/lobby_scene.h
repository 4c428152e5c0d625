// The scene "Lobby": where the player lands after the login and after every game.
//
// It shows the games (games/) before the hall of the player's room, and greets him when the loading screen has gone
// (greeting.h). Its enter data may have "isLogin", which installs the common windows and the hall.
#pragma once

#include "shell/scenes/scene_root.h"

class LobbyActivityUI;
class LobbyBankUI;
class LobbyFansUI;
class LobbyFilterUI;
class LobbyGameBtnManager;
class LobbyPageManager;
class LobbyReviveUI;

class Lobby : public SceneRoot {
public:
  static void describe(ClassTable<Lobby>& table);

  Routine Prepare(std::string preScene, JSON arg) override;
  void OnRelease(const std::string& nextScene) override;

private:
  void loadingCloseEvent();

  Ref<LobbyPageManager> pageManager_;
  Ref<LobbyGameBtnManager> gameBtnManager_;
  Ref<LobbyFilterUI> filterUI_;
  Ref<LobbyActivityUI> activityUI_;
  Ref<LobbyBankUI> bankUI_;
  Ref<LobbyFansUI> fansUI_;
  Ref<LobbyReviveUI> reviveUI_;
};
