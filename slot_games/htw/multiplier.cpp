/*
 * Shows the multiplier as a text that swells and settles, and lights the levels that it has
 * reached. Both public changes stop a running swell first, so two never compete for the number.
 * Text and stored number change together, and the levels are worked out from the stored number
 * afterwards.
 */
#include "slot_games/htw/multiplier.h"

#include "engine/motion/tweens.h"
#include "engine/text/label.h"
#include "slot/kit/show/show_anew.h"

#include <algorithm>

namespace {

constexpr float swollen = 1.35f;
constexpr double swellSeconds = 0.12, settleSeconds = 0.28;

}  // namespace

void HTW_MultipleController::describe(ClassTable<HTW_MultipleController>& table) {
  table.field("multiple", &HTW_MultipleController::multiple_)
      .field("particle", &HTW_MultipleController::particle_)
      .field("multipleNum", &HTW_MultipleController::multipleNum_)
      .field("levels", &HTW_MultipleController::levels_)
      .field("thresholds", &HTW_MultipleController::thresholds_);
}

void HTW_MultipleController::InitMultiple() {
  stopRoutines();
  // The stopped swell can no longer clear this flag, and whoever waits on `isCounting` would wait
  // on.
  counting_ = false;
  particle_->hide();
  TweenScale::begin(*multiple_, 1, 0);
  SetMultipleNum(1);
  CheckNowEffectIsLevelUp();
}

void HTW_MultipleController::countTo(int multiple) {
  stopRoutines();
  run(swell(multiple));
}

Routine HTW_MultipleController::swell(int multiple) {
  counting_ = true;
  showAnew(*particle_);
  TweenScale::begin(*multiple_, swollen, swellSeconds);
  co_await seconds(swellSeconds);
  // The number changes after 0.12 seconds, while `isCounting` holds for about 0.4; until then
  // `oldFreeMultiple` still gives the previous one.
  SetMultipleNum(multiple);
  TweenScale::begin(*multiple_, 1, settleSeconds);
  co_await seconds(settleSeconds);
  CheckNowEffectIsLevelUp();
  counting_ = false;
}

void HTW_MultipleController::SetMultipleNum(int multiple) {
  oldFreeMultiple_ = multiple;
  multipleNum_->setText("×" + std::to_string(multiple));
}

// A level keeps all that the lower ones show.
void HTW_MultipleController::CheckNowEffectIsLevelUp() {
  // With thresholds 3 and 6, the number 3 gives level 0, and 4 gives level 1, which shows places 0
  // and 1.
  const auto level = std::ranges::count_if(thresholds_, [this](int threshold) { return oldFreeMultiple_ > threshold; });
  for (int place = 0; place < std::ssize(levels_); ++place) levels_[place]->setShown(place <= level);
}
