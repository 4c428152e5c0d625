// The page "sound": music, effects, the player's choice of both, and how loud they are.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/nodes/node.h"

class SoundPage : public Component {
public:
  static void describe(ClassTable<SoundPage>& table);

  // ---- for the buttons
  void playMusic(std::string name);
  void stopMusic();
  void soften();  // for a while, as a win does while it counts
  void playEffect(std::string name);
  void loopEffect(std::string name);
  void stopEffects();
  void switchMusic(bool on);
  void switchEffects(bool on);

  void step() override;
  void hidden() override { stopEffects(); }

private:
  Ref<Node> music_level_, effects_level_;
};
