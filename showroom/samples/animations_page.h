// The page "Animations" of the samples: a row of symbols that wins when it is asked to.
#pragma once

#include "engine/drawing/sprite.h"
#include "shell/root/text_table.h"

class GroupAnimationPlayer;
class Label;
class SpriteAnimationController;

class AnimationsPage : public Component {
public:
  static void describe(ClassTable<AnimationsPage>& table);

  // ---- for the buttons
  void win();   // three symbols or more from the left are the same
  void stop();

  void created() override;

private:
  void passEnds();

  std::vector<Ref<Sprite>> stills_;
  Ref<SpriteAnimationController> symbols_;
  Ref<GroupAnimationPlayer> frames_;
  Ref<Label> note_lab_;
  TextTable texts_;
  int passes_ = 0;
};
