// The cloud spirit, who rises before the darkened reels while they run. Its cloud turns from the start; after the third
// turn its hand waves and the cloud shines, once each. It smiles for as long as it is told to.
#pragma once

#include "engine/layouts/component_class.h"

class FrameAnimation;
class Particles;

class CLFL_UISpriteAniSwitchAtlas : public Component {
public:
  static void describe(ClassTable<CLFL_UISpriteAniSwitchAtlas>& table);

  void Play();
  void Stop();
  void StartRole();
  void StopRole();

  // The spirit fades with the mask, so that the reels are seen to land.
  void OpenMask();
  void FadeOutMask();
  void PlayParticle();
  void StopParticle();
  void CloseParticleAndMask();

  void created() override;

private:
  void cloudHasTurned();

  Ref<FrameAnimation> cloud_, cloudAdd_, role_, hand_;
  Ref<Node> parent_, mask_;
  Ref<Particles> particle_;
  int cloudLoopTime_ = 0;
};
