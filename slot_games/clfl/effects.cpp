/*
 * Links the bet, the roll and the win show to gables, tip and character. The bet level opens
 * gables, and `shows` asks the gables themselves where wilds may be seen, so there is no second
 * copy of that state. During a roll the clip's cues move the character, and the landing of the
 * last reel sends it away. Lit symbols play frames or blink, and the blinks are kept in
 * `blinking_` so that they can be stopped.
 */
#include "slot_games/clfl/effects.h"

#include "engine/base/log.h"
#include "engine/drawing/sprite.h"
#include "engine/motion/frame_animation.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/prize_text.h"
#include "slot_games/clfl/character.h"
#include "slot_games/clfl/gables.h"
#include "slot_games/clfl/remind_tip.h"

#include <algorithm>
#include <cmath>

void CLFL_Effects::describe(ClassTable<CLFL_Effects>& table) {
  table.field("gable", &CLFL_Effects::gable_)
      .field("remindTip", &CLFL_Effects::remindTip_)
      .field("role", &CLFL_Effects::role_);
}

void CLFL_Effects::Install(SlotScene& scene) {
  GameEffects::Install(scene);
  scene.highlights().closed.add(*this, [this] {
    // A blink that ran on would still change the alpha of a cell that is no longer lit.
    for (RoutineRun& one : blinking_) one.stop();
    blinking_.clear();
  });
}

void CLFL_Effects::reset() {
  initNoPlayAudio_ = true;
  gable_->showAtOnce();
  remindTip_->OnFadeOutOver();
  sendCharacterAway();
}

// ---- the gables

void CLFL_Effects::betChanged(int level) {
  const int last = gable_->count() - 1;
  // The exchange clears the flag as it reads it, so just one change after a `reset` is silent.
  // With five gables `last` is 4, and level 6 plays the sound of level 4.
  if (!std::exchange(initNoPlayAudio_, false)) scene().sounds().playEffect(joined("gable_", std::min(level, last)));
  SelectGable(level);
  // At the top level no gable is left to open, so the tip goes. A replay does not bring it up.
  if (level >= last) remindTip_->FadeOut();
  else if (!scene().bar().isReplay) remindTip_->StartAdd();
}

void CLFL_Effects::SelectGable(int betLevel) {
  int level = 0;
  // Level 0 opens the first reel in the list, level 2 the first three, and the others are shut.
  // Each entry uses up a level, even one that `SetState` passes over.
  for (const auto& reel : scene().settings().own["gableIDX"]) gable_->SetState(reel.value.i(), level++ <= betLevel);
}

// In auto-spin they stay away, once a spin has faded them out.
void CLFL_Effects::SelectGableDisplay(bool show) {
  // In auto-spin the first fade out starts from full alpha and passes. The `roundOver` that
  // follows finds the hangings not fully shown and leaves them so. Outside auto-spin each call
  // fades.
  if (!scene().bar().isAuto() || gable_->isFullyShown()) gable_->fade(show);
}

bool CLFL_Effects::shows(int reel, int symbol) const {
  return symbol != scene().settings().wild || gable_->isOpen(reel);
}

// ---- the roll

Routine CLFL_Effects::beforeRoll() {
  remindTip_->FadeOut();
  SelectGableDisplay(false);
  co_return;
}

Routine CLFL_Effects::whileRolling(std::string clip) {
  // Built in a statement of its own: within the call below, `clip` might be moved away before
  // `cuesOf` has read it.
  std::vector<ShowClips::Cue> cues = cuesOf(clip);
  co_await scene().clips().play(std::move(clip), std::move(cues));
}

std::vector<ShowClips::Cue> CLFL_Effects::cuesOf(const std::string& clip) {
  using Role = CLFL_UISpriteAniSwitchAtlas;
  using Cue = ShowClips::Cue;
  // The cues run after `cuesOf` has returned, so they hold copies of `deed` and, below, of
  // `sound`.
  const auto act = [this](const char* name, void (Role::*deed)()) {
    return Cue{name, [=, this] { std::invoke(deed, *role_); }};
  };
  const auto say = [this](const char* name, const char* sound) {
    return Cue{name, [=, this] { scene().sounds().playStop(sound); }};
  };
  const Cue darken = act("OpenMask", &Role::OpenMask), rise = act("PlayRoleAni", &Role::Play);
  const Cue leave = act("FadeOutMask", &Role::FadeOutMask);
  // Only "hook1" has the smile. Any other clip gets the cues with the particles.
  if (clip == "hook1") {
    return {darken, rise, act("StartRoleSmile", &Role::StartRole), say("PlayRoleAudio1", "role_1"),
            act("StopRoleSmile", &Role::StopRole), leave};
  }
  return {darken, rise, say("PlayRoleAudio2", "role_2"), act("PlayParticle", &Role::PlayParticle),
          say("PlayRoleAudio3", "role_3"), act("StopParticle", &Role::StopParticle), leave};
}

void CLFL_Effects::reelLanded(int reel) {
  // Reels count from 0, so with five of them this is reel 4. It also runs when no clip has called
  // the character.
  if (reel == scene().settings().reels - 1) sendCharacterAway();
}

void CLFL_Effects::sendCharacterAway() {
  role_->CloseParticleAndMask();
  role_->Stop();
}

// ---- the show

bool CLFL_Effects::moveLit(Sprite& sprite, int symbol, int reels) {
  const GameSettings& game = scene().settings();
  // From `wild` upwards the number of reels does not matter. A symbol below `minBigPrize` plays on
  // all five reels of five, but blinks on four.
  const bool plays = symbol >= game.wild || (symbol < game.show.minBigPrize && reels == game.reels);
  FrameAnimation& frames = *sprite.node().get<FrameAnimation>();
  frames.setEnabled(plays);
  if (plays) playFrames(frames, symbol);
  else blinking_.push_back(run(blink(Ref(sprite.node()))));
  return true;
}

// Scatters go on for as long as they are lit; any other symbol holds its sixteenth frame.
void CLFL_Effects::playFrames(FrameAnimation& frames, int symbol) const {
  constexpr std::size_t last = 16;
  frames.setPrefix(symbolPicture(symbol) + "_");
  FrameAnimation::Frames list = frames.frames();
  const bool loops = scene().settings().isScatter(symbol);
  // The `min` keeps `resize` from adding empty frames to a shorter list.
  if (!loops) list.resize(std::min(list.size(), last));
  frames.setList(std::move(list));
  frames.passes = loops ? 0 : 1;
  frames.atEnd = FrameAnimation::AtEnd::Hold;
  frames.restart();
  frames.play();
}

Routine CLFL_Effects::blink(Ref<Node> symbol) {
  constexpr float nearlyGone = 0.003f;
  // Two blinks in four steps of 0.14 seconds, 0.56 in all, which end at full alpha.
  for (const float alpha : {nearlyGone, 1.0f, nearlyGone, 1.0f}) {
    co_await seconds(0.14);
    symbol->setAlpha(alpha);
  }
}

std::string CLFL_Effects::prizeText(const SlotData::Prize& prize) const {
  const TextTable& texts = scene().gameTexts();
  const std::string sign = signOf(prize.item, texts);
  const std::string win = winText(prize.base_win);
  // Leaves before the division below, which needs at least one way.
  if (prize.ways == 0) return texts.format("line_msg02", prize.count, sign, win, win);

  // Takes the wilds and the ways out of the win to get the price of one way. With a `wildTimes` of
  // 2 and wilds on two reels `xBet` is 4, so 240 over 3 ways gives 240 / (3 * 4) = 20. Without
  // wilds it is 1.
  const double xBet = std::pow(scene().settings().own["wildTimes"].d(), prize.wildReels);
  const std::string itemWin = winText(prize.base_win / (prize.ways * xBet));
  if (prize.wildReels == 0) return texts.format("line_msg00", prize.count, sign, itemWin, prize.ways, win);
  return texts.format("line_msg01", prize.count, sign, itemWin, prize.ways, xBet, win);
}
