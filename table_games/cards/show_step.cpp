/*
 * Runs one clip at a time on the node's timeline and calls a continuation when it ends. Stopping
 * drops the continuation and freezes the timeline.
 */
#include "table_games/cards/show_step.h"

#include "engine/engine.h"
#include "engine/motion/timeline.h"
#include "engine/sound/sounds.h"
#include "table_games/cards/card_scene.h"

Timeline& ShowStep::timeline() const { return *node().get<Timeline>(); }
CardScene& ShowStep::scene() const { return CardScene::of(node()); }

void ShowStep::created() {
  timeline().ended.add(*this, [this](const std::string&) {
    // Emptied before the call, so the continuation can play the next clip without its own
    // successor being wiped.
    if (const Next next = std::exchange(next_, {})) next();
  });
}

void ShowStep::play(const std::string& clip, Next next) {
  next_ = std::move(next);
  timeline().setSpeed(1);
  timeline().play(clip);
}

void ShowStep::stop() {
  next_ = {};
  timeline().setSpeed(0);
}

void ShowStep::playSound(const std::string& name) const {
  scene().playSE(engine().sounds().find("card_" + name, node().bundle()));
}
