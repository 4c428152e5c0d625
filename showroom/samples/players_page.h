// The page "players": pictures of other players, and the choice of one's own.
#pragma once

#include "engine/layouts/component_class.h"
#include "shell/root/text_table.h"

class AvatarView;
class Label;

class PlayersPage : public Component {
public:
  static void describe(ClassTable<PlayersPage>& table);

  // ---- for the buttons
  void order(std::string order);  // to the practice service
  void pick();

  void created() override;
  void shown() override;

private:
  // Whose picture is chosen here; before a login, that of a player who is known to the practice service alone.
  static std::string gid();

  Ref<AvatarView> own_;
  Ref<Label> note_lab_;
  TextTable texts_;
};
