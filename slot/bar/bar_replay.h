// A recorded spin is shown again: its panel, and its way into the game in place of a request.
#pragma once

#include "session/json/json.h"
#include "slot/bar/bar_part.h"

class AvatarView;
class Button;
class Label;

class BarReplay : public BarPart {
public:
  static void describe(ClassTable<BarReplay>& table);

  void open(const JSON& record);  // one without "spinResult" is left again, with a message
  void close();
  void spin();
  void setAgainUsable(bool usable);

private:
  void showPlayer(const std::string& gid, const std::string& nickname);

  Ref<Node> replay_obj_, replayPlayerObj_;
  Ref<Label> playerName_lab_;
  Ref<AvatarView> playerAvatar_;
  Ref<Button> replay_btn_;
  JSON replayInfo_ = nullptr;
};
