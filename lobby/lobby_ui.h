// The scene "Lobby": greets the player, tells of unread mail and messages, and leads out.
#pragma once

#include "shell/root/text_table.h"
#include "shell/scenes/scene_root.h"

class AvatarView;
class Button;
class Label;

class LobbyUI : public SceneRoot {
public:
  static void describe(ClassTable<LobbyUI>& table);

  Routine Prepare(std::string preScene, JSON arg) override;
  void OnRelease(const std::string&) override {}

  // ---- for the buttons
  void refresh();
  void logout();
  void quit();

private:
  Ref<AvatarView> avatar_;
  Ref<Label> greeting_lab_, mail_lab_, chat_lab_;
  Ref<Button> refresh_btn_;
  TextTable texts_;
};
