/*
 * Keeps no flag for an open gable: it is open when its light is shown, and `SetState` switches
 * roof, mist and light together. Fades change only the alpha of `hangings_`, so `isOpen` gives the
 * same answer while they are faded out.
 */
#include "slot_games/clfl/gables.h"

#include "engine/drawing/sprite.h"
#include "engine/motion/tweens.h"

namespace {

constexpr double hangingsFade = 0.3;
constexpr float hangingsHidden = 0.003f;

}  // namespace

void CLFL_GableManager::describe(ClassTable<CLFL_GableManager>& table) {
  using Self = CLFL_GableManager;
  table.field("gableFrame", &Self::gableFrame_)
      .field("gableFrameName", &Self::gableFrameName_)
      .field("mists", &Self::mists_)
      .field("lights", &Self::lights_)
      .field("hangings", &Self::hangings_);
}

bool CLFL_GableManager::isOpen(int reel) const { return lights_.at(reel)->isShown(); }

// A light starts over when it is shown, so one that is open already stays as it is.
void CLFL_GableManager::SetState(int reel, bool open) {
  // Checks against the roofs only. The other lists are read with `at`, which throws if one is
  // shorter.
  if (reel < 0 || reel >= count()) return;
  gableFrame_[reel]->setPicture(gableFrameName_.at(open ? 1 : 0));
  mists_.at(reel)->setShown(!open);
  lights_.at(reel)->setShown(open);
}

void CLFL_GableManager::fade(bool shown) { TweenAlpha::begin(*hangings_, shown ? 1 : hangingsHidden, hangingsFade); }

void CLFL_GableManager::showAtOnce() { TweenAlpha::begin(*hangings_, 1, 0); }
