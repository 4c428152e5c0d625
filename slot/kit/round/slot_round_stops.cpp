// What a `SlotRound` does at the bar's stop requests. The first rule that fits counts; without one nothing happens.
#include "slot/kit/round/slot_round.h"

#include "slot/kit/round/feature.h"
#include "slot/kit/round/plate.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/show/win_show.h"

#include <algorithm>
#include <optional>

// An empty `slotType` or `stopType` fits any value; `state` has to match exactly.
struct SlotRound::StopRule {
  State state;
  std::optional<SlotType> slotType;
  std::optional<StopType> stopType;
  void (SlotRound::*react)();
};

// For example, a `SKIP` during `AniCanSkip` in a feature passes over the `PLAYER` row, both
// `NORMAL` slot rows and the line row, and ends at `skipFeatureShow`.
const SlotRound::StopRule SlotRound::stopRules[] = {
    {State::RollingCanSkip, {}, {}, &SlotRound::stopPlate},
    {State::AniCanSkip, {}, StopType::PLAYER, &SlotRound::endShow},
    {State::AniCanSkip, SlotType::NORMAL, StopType::NORMAL, &SlotRound::endShowAfterScatters},
    {State::AniCanSkip, SlotType::NORMAL, StopType::SKIP, &SlotRound::skipShow},
    {State::AniCanSkip, SlotType::FEATURE, StopType::NORMAL, &SlotRound::endShowAfterLine},
    {State::AniCanSkip, SlotType::FEATURE, StopType::SKIP, &SlotRound::skipFeatureShow},
    {State::AniCanSkipFree, {}, {}, &SlotRound::skipFeatureCount},
    {State::AniWait, {}, StopType::PLAYER, &SlotRound::skipWait},
};

void SlotRound::OnStop(const StopRequest& request) {
  const SlotType slotType = inFeature_ ? SlotType::FEATURE : SlotType::NORMAL;
  const StopType stopType = request.stopType;
  const bool isBarsOwn = stopType != StopType::PLAYER;
  // This setting holds back the bar's own stops only while the reels roll; later ones still reach
  // the rules.
  if (state_ == State::RollingCanSkip && isBarsOwn && scene_->settings().round.onlyPlayerStops) return;
  for (const StopRule& rule : stopRules) {
    const bool fits = (!rule.slotType || rule.slotType == slotType) && (!rule.stopType || rule.stopType == stopType);
    if (rule.state == state_ && fits) return (this->*rule.react)();
  }
}

// Looks at the state alone: in `AniWait` it answers false, though only a `PLAYER` stop has a rule
// there.
bool SlotRound::ignoresStop() const { return std::ranges::count(stopRules, state_, &StopRule::state) == 0; }

// `RollBeforeEnd` has no rule, so further requests can't stop the plate twice.
void SlotRound::stopPlate() {
  state_ = State::RollBeforeEnd;
  scene_->plate().stopEarly();
}

// Once scatters have been shown, the end waits for a prize to be shown too; without scatters it
// comes at once.
void SlotRound::endShowAfterScatters() {
  if (scene_->show().putsOffEnd()) return;
  if (!scene_->show().hasShownScatters() || scene_->show().hasShownPrize()) endShow();
}

void SlotRound::endShowAfterLine() {
  if (scene_->show().hasShownPrize()) endShow();
}

void SlotRound::skipShow() {
  if (scene_->settings().round.skipsAtOnce) endShow();
  else scene_->show().GodSpeedAniShow();
}

// `AniSkip` has no rule either, so a show in a feature is skipped once. `skipShow` alone leaves
// the state as it is.
void SlotRound::skipFeatureShow() {
  state_ = State::AniSkip;
  skipShow();
}

void SlotRound::skipFeatureCount() {
  state_ = State::InFeature;
  feature_->skipCount();
}
