/*
 * Shows how coins collect, strictly one after the other: for each collector a light flies in from
 * each giver, the giver's value is added on arrival, and the finished sum goes to the plaque. All
 * flights share one sprite, so two must not overlap; `play` ensures this by waiting for each
 * `fly`. The coins must already lie on the cells that the collections name.
 */
#include "slot_games/ig/lights.h"

#include "engine/base/log.h"
#include "engine/drawing/sprite.h"
#include "engine/motion/tweens.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/show_clips.h"
#include "slot_games/ig/gold_panel.h"

#include <cmath>
#include <map>
#include <numbers>

namespace {

constexpr int highestNote = 5;  // each light from a kind of coin sounds one higher, up to this

}  // namespace

void IG_SpecialLightController::describe(ClassTable<IG_SpecialLightController>& table) {
  table.field("downAniController", &IG_SpecialLightController::downAniController_)
      .field("fg", &IG_SpecialLightController::fg_)
      .field("specialLight", &IG_SpecialLightController::specialLight_)
      .field("minTime", &IG_SpecialLightController::minTime_);
}

// The list is taken by value, so the routine keeps its own copy while it waits between lights.
Routine IG_SpecialLightController::play(SlotScene& scene, std::vector<ig::CoinPlate::Collection> collections) {
  for (const auto& [cell, givers] : collections) {
    IG_ScatterAni& collector = downAniController_->at(cell);
    // Made anew for each collector, so its notes start again at 0. Seven givers of one kind sound
    // 0, 1, 2, 3, 4, 5, 5.
    std::map<int, int> lightsOfKind;
    co_await scene.clips().play("collect");
    for (const int from : givers) {
      IG_ScatterAni& giver = downAniController_->at(from);
      giver.PlayTweenScale();
      scene.sounds().playStop("ringflyin");
      co_await fly(giver, collector);
      const int note = std::min(lightsOfKind[giver.kind()]++, highestNote);
      scene.sounds().playStop(joined("numcollect", giver.kind() - ig::scatterIDX + 1, "_", note));
      collector.add(giver.scatterGold(), scene.gameTexts());
      collector.PlayTweenScale();
    }
    co_await scene.clips().play("collect");
    scene.sounds().playStop("add_all_money");
    // `SetGold` adds to the total, so it gets the collector's whole value once, after the last
    // giver. A collector that starts at 0 and takes 5 and 3 raises the total by 8.
    fg_->SetGold(collector.scatterGold(), scene.gameTexts());
    co_await scene.clips().play("collected");
  }
}

Routine IG_SpecialLightController::fly(const IG_ScatterAni& from, const IG_ScatterAni& to) {
  Node& light = specialLight_->node();
  const Vec3 way = to.node().position() - from.node().position();
  specialLight_->setPicture(joined("light_", to.kind()));
  light.setPosition(from.node().position());
  // The angle is in degrees, and 0 is to the right, as the picture points. A way of (100, 100)
  // turns it by 45, a way of (-100, 0) by 180.
  light.setAngles({0, 0, std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>});
  light.show();
  TweenPosition::begin(light, to.node().position(), minTime_);
  // Starting the tween does not wait for it, so the routine waits just as long before it hides the
  // light.
  co_await seconds(minTime_);
  light.hide();
}

// `fly` hides the light only at its end, so a flight that is broken off relies on this.
void IG_SpecialLightController::close() { specialLight_->node().hide(); }
