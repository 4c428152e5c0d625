// Tells a result: its name on the shaker, a chime for each face, a chord for the total and a phrase for the type.
// A triple ends with a cheer. The sounds are "face_1", "total_3", "type_0" and so on.
#pragma once

#include "engine/base/event.h"
#include "engine/sound/sound_source.h"
#include "table_games/dice/dice_throw.h"

class Label;
class RoundWatch;

class Announcer : public Component {
public:
  static void describe(ClassTable<Announcer>& table);

  // Its steps are those of the watch's round, and so is `onOsFinish`.
  void startWinState(const DiceThrow& dice, RoundWatch& watch, std::function<void()> onOsFinish);
  void clean();
  // "Big 12"; empty for dice without a type.
  std::string nameOf(const DiceThrow& dice) const;

  Hook<void(const SoundPtr&)> playSE;

private:
  Ref<Node> winState_obj_, shineTexture_obj_;
  Ref<Label> winState_lab_;
  SoundPtr cheersSound_audio_;
  double diceCountOSFix_time_ = 0.05, osFinishFix_time_ = 0.4;
};
