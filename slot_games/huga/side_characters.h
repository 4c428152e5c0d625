// The two beside the plate: on the right a winning symbol springs up, and on the left the drummer beats a stone at it.
// The clip "group" moves both and the stone, and times the sound of the shot.
#pragma once

#include "engine/layouts/component_class.h"

class FrameAnimation;
class Sprite;

class HUGA_ShowLRAni : public Component {
public:
  static void describe(ClassTable<HUGA_ShowLRAni>& table);

  // Without a symbol, the last one comes again.
  void PlayAni(int symbol);
  // The drummer rests, and the rest is gone.
  void StopAni();

private:
  Ref<FrameAnimation> spritesL_;
  Ref<Sprite> spritesR_;
  Ref<Node> shot_;
};
