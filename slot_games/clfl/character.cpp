/*
 * Runs four frame animations, a mask and particles on calls from outside. `Play` rewinds all four
 * animations but starts only the cloud, whose finished turns are counted to set off hand and
 * shine; the role waits for `StartRole`. The fades only lower alpha, so `CloseParticleAndMask` and
 * `Stop` are still needed to hide the nodes.
 */
#include "slot_games/clfl/character.h"

#include "engine/motion/frame_animation.h"
#include "engine/motion/particles.h"
#include "engine/motion/tweens.h"

namespace {

constexpr int turnsBeforeHand = 3;
constexpr float maskAlpha = 0.4f, hiddenAlpha = 0.003f;
constexpr double fadeSeconds = 0.35;

}  // namespace

void CLFL_UISpriteAniSwitchAtlas::describe(ClassTable<CLFL_UISpriteAniSwitchAtlas>& table) {
  using Self = CLFL_UISpriteAniSwitchAtlas;
  table.field("cloudSpr", &Self::cloud_)
      .field("cloudAddSpr", &Self::cloudAdd_)
      .field("roleSpr", &Self::role_)
      .field("handSpr", &Self::hand_)
      .field("parent", &Self::parent_)
      .field("mask", &Self::mask_)
      .field("particle", &Self::particle_);
}

void CLFL_UISpriteAniSwitchAtlas::created() {
  cloud_->end.code = [this] { cloudHasTurned(); };
}

void CLFL_UISpriteAniSwitchAtlas::Play() {
  cloudLoopTime_ = 0;
  // Set before `show`, so that the spirit does not flash up at full strength.
  parent_->setAlpha(hiddenAlpha);
  parent_->show();
  TweenAlpha::begin(*parent_, 1, fadeSeconds);
  for (const auto& part : {cloud_, cloudAdd_, role_, hand_}) {
    part->pause();
    part->restart();
  }
  cloud_->play();
}

void CLFL_UISpriteAniSwitchAtlas::cloudHasTurned() {
  // Tests for exactly the third turn, so later turns do not start hand and shine again. `Play`
  // sets the count back.
  if (++cloudLoopTime_ != turnsBeforeHand) return;
  hand_->play();
  cloudAdd_->play();
}

void CLFL_UISpriteAniSwitchAtlas::Stop() {
  StopParticle();
  parent_->hide();
}

void CLFL_UISpriteAniSwitchAtlas::StartRole() { role_->play(); }

void CLFL_UISpriteAniSwitchAtlas::StopRole() { role_->pause(); }

void CLFL_UISpriteAniSwitchAtlas::OpenMask() {
  mask_->setAlpha(hiddenAlpha);
  mask_->show();
  TweenAlpha::begin(*mask_, maskAlpha, fadeSeconds);
}

void CLFL_UISpriteAniSwitchAtlas::FadeOutMask() {
  // After finished fades in, the mask goes from 0.4 and the spirit from 1, both to 0.003 within
  // the same 0.35 seconds.
  for (const auto& part : {mask_, parent_}) TweenAlpha::begin(*part, hiddenAlpha, fadeSeconds);
}

void CLFL_UISpriteAniSwitchAtlas::PlayParticle() {
  // `CloseParticleAndMask` hides this node, so it has to be shown again.
  particle_->node().show();
  particle_->play();
}

void CLFL_UISpriteAniSwitchAtlas::StopParticle() { particle_->stop(); }

void CLFL_UISpriteAniSwitchAtlas::CloseParticleAndMask() {
  mask_->hide();
  particle_->node().hide();
}
