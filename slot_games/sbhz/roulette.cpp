/*
 * Plays the draw as one routine: `play` picks the segment, plans the turn as a `WheelRun`, and
 * waits for each clip, the wheel and the small reel before it goes on. `Install` has to come
 * first, since it sets the scene and fills `freeCount_` and `games_`, which share one index for
 * each segment. Cues inside the clips call back into the class, so the clips decide when the
 * number appears and when the wheel fades. `close` puts away what `play` leaves standing.
 */
#include "slot_games/sbhz/roulette.h"

#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/layouts/layout.h"
#include "engine/motion/timeline.h"
#include "engine/motion/tweens.h"
#include "engine/text/label.h"
#include "engine/time/clock.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/reels/reel.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/show_clips.h"
#include "slot/kit/show/wheel_pointer.h"
#include "slot_games/sbhz/game_data.h"
#include "slot_games/sbhz/symbols.h"
#include "slot_games/sbhz/wheel_run.h"

#include <algorithm>

using sbhz::replaceIDX;

namespace {

constexpr int tickSounds = 3;
constexpr double highSpeed = 12, lowSpeed = 4, slowSeconds = 0.7;  // of the fruit, in symbols a second
constexpr Reel::Bounce itemBounce{16, 0.3};
constexpr double fadeSeconds = 0.4;

}  // namespace

void SBHZ_RouletteController::describe(ClassTable<SBHZ_RouletteController>& table) {
  using Self = SBHZ_RouletteController;
  // The class doesn't set these fields itself, so they must be bound before `Install` uses them.
  table.field("other", &Self::other_)
      .field("fitting", &Self::fitting_)
      .field("freeLook", &Self::freeLook_)
      .field("roultterTransform", &Self::roultterTransform_)
      .field("segment", &Self::segment_)
      .field("frame", &Self::frame_)
      .field("arrow", &Self::arrow_)
      .field("neon", &Self::neon_)
      .field("item", &Self::item_)
      .field("stars", &Self::stars_)
      .field("count", &Self::count_)
      .field("time", &Self::time_)
      .field("shadowLabel", &Self::shadowLabel_)
      .field("segmentColours", &Self::segmentColours_);
}

// The cast throws if the scene's data is of another class, so the scene has to carry an
// `SBHZ_GameData`.
const SBHZ_GameData& SBHZ_RouletteController::data() const { return dynamic_cast<SBHZ_GameData&>(scene_->data()); }

void SBHZ_RouletteController::Install(SlotScene& scene) {
  scene_ = &scene;
  roll_ = item_->add<Reel>();
  // The order in the settings becomes the order of the segments round the wheel.
  for (const auto& games : scene.settings().own["freeCount"]) freeCount_.push_back(games.value.i());
  for (int place = 0; place < std::ssize(freeCount_); ++place) {
    // The layout's segment is a pattern, copied once for each count and turned to its place. With
    // 8 counts, place 3 stands at 135 degrees. The colours start again when there are fewer of
    // them than segments.
    Node& segment = copyOf(*segment_);
    segment.setAngle(360.0f * place / freeCount_.size());
    segment.get<Sprite>()->setColour(segmentColours_.at(place % segmentColours_.size()));
    segment.show();
    games_.emplace_back(*segment.getInDescendants<Label>());
  }
}

// A number that is not on the wheel takes the place of the nearest.
int SBHZ_RouletteController::segmentWith(int games) {
  const auto distance = [games](int count) { return std::abs(count - games); };
  // On a tie the earlier place wins. With counts 5, 10 and 15 and 12 games, the distances are 7, 2
  // and 3, so place 1 is awarded and its label reads 12.
  const auto awarded = std::ranges::min_element(freeCount_, {}, distance) - freeCount_.begin();
  for (int place = 0; place < std::ssize(games_); ++place) {
    // Every label is written anew, which also takes back a number that an earlier draw put in
    // place of a count.
    games_[place]->setText(std::to_string(place == awarded ? games : freeCount_[place]));
  }
  return static_cast<int>(awarded);
}

Routine SBHZ_RouletteController::play() {
  const int segment = segmentWith(scene_->spin().total_times);
  const WheelRun run(static_cast<int>(freeCount_.size()), segment);
  const bool drawsItem = !data().itemStrip().empty();
  // The wheel takes its starting angle before `Wake` shows it, so it doesn't jump in the first
  // frame of `turn`. The sign is turned because `WheelRun` counts clockwise degrees as positive.
  roultterTransform_->setAngle(static_cast<float>(-run.angleAt(0)));
  Wake();
  co_await scene_->clips().play("rouletteIn");

  // The fruit rolls from here through the whole turn of the wheel, until `StopRoll`.
  if (drawsItem) roll_->roll(data().itemStrip(), -1, highSpeed);
  co_await turn(run);
  Finish(segment);
  std::vector<ShowClips::Cue> cues{{"RouletteEndSetTime", [this] { RouletteEndSetTime(); }},
                                   {"SetRollLow", [this] { roll_->easeSpeed(lowSpeed, slowSeconds); }}};
  co_await scene_->clips().play("rouletteCount", std::move(cues));

  if (drawsItem) StopRoll();
  else ShowItem();
  // `StopRoll` just asks for the landing, so the last clip has to wait for the reel. After
  // `ShowItem` no landing was asked for.
  co_await until([this] { return roll_->isAtRest(); });
  cues = {{"ToHideRoulette", [this] { ToHideRoulette(); }}};
  co_await scene_->clips().play("rouletteItem", std::move(cues));
  // The cue in the clip has begun the fade of this part; it is hidden once the clip is over. The
  // fitting is left on for the count of the games.
  other_->hide();
}

void SBHZ_RouletteController::Wake() {
  scene_->OnCloseEffect();
  scene_->bar().closeInfo();
  scene_->sounds().stopMusic();
  scene_->sounds().playEffect("move");
  for (const auto& part : {other_, fitting_, freeLook_}) part->show();
  TweenAlpha::begin(*other_, 1, fadeSeconds);
  stars_->play("chase");
  time_->setText("");
  // Without a strip the list holds just `replaceIDX`, so that `front` and `back` have something to
  // return.
  const std::vector<int> fruit = data().itemStrip().empty() ? std::vector{replaceIDX} : data().itemStrip();
  roll_->show({fruit.front()}, fruit.back());
}

Routine SBHZ_RouletteController::turn(const WheelRun& run) {
  int segment = run.segmentAt(0);
  // The last frame may pass the end of the run. `angleAt` then still gives the angle of rest, so
  // the wheel stops exactly there.
  for (double time = 0; time < run.seconds();) {
    co_await nextFrame();
    time += engine().clock().frameTime();
    roultterTransform_->setAngle(static_cast<float>(-run.angleAt(time)));
    // A tick is heard when the segment under the arrow changes. If one long frame passes several
    // segments, they share a single tick.
    const int before = std::exchange(segment, run.segmentAt(time));
    if (segment == before) continue;
    rouletteNum_ = (rouletteNum_ + 1) % tickSounds;
    scene_->sounds().playStop("roulette_" + std::to_string(rouletteNum_));
  }
}

void SBHZ_RouletteController::Finish(int segment) {
  // The arrow gets the node that holds the awarded number's label.
  arrow_->award(*games_.at(segment)->node().parent());
  scene_->sounds().playStop("bonus_stop");
  frame_->show();
  stars_->play("flash");
}

void SBHZ_RouletteController::RouletteEndSetTime() {
  scene_->sounds().playStop("bonus_bingo");
  SetTime(scene_->spin().total_times);
}

// Another fruit passes just before the drawn one, which so never lands beside its like.
void SBHZ_RouletteController::StopRoll() {
  const int item = data().replaceItemIDX();
  const std::vector<int>& strip = data().itemStrip();
  const int passing = roll_->newest(1).front();
  const auto other = std::ranges::find_if(strip, [&](int fruit) { return fruit != item && fruit != passing; });
  // The callback is set before the stop is asked for, so the landing can't be missed.
  roll_->landed = [this] { OnNeonPlay(); };
  // With the strip 3, 4, 5, 6, a drawn 5 and 4 as the newest fruit, 3 is put beside the 5. If the
  // strip has no third fruit, the newest one is used again.
  roll_->stop({item, other == strip.end() ? passing : *other}, itemBounce);
}

// Without a strip to draw it from, the fruit just comes.
void SBHZ_RouletteController::ShowItem() {
  // A negative fruit means that none was drawn; the reel then keeps what `Wake` put on it, and the
  // neon still comes.
  if (const int item = data().replaceItemIDX(); item >= 0) roll_->show({item}, item);
  OnNeonPlay();
}

void SBHZ_RouletteController::OnNeonPlay() {
  scene_->sounds().playStop("bonus_bingo");
  scene_->sounds().playStop("bonus_stop");
  neon_->show();
}

// This starts the fade and returns at once; `play` hides the node later.
void SBHZ_RouletteController::ToHideRoulette() { TweenAlpha::begin(*other_, 0, fadeSeconds); }

void SBHZ_RouletteController::SetTime(int left, bool isSpent) {
  for (const auto& label : {time_, shadowLabel_}) label->setText(std::to_string(left));
  count_->play(isSpent ? "spend" : "tell");
}

void SBHZ_RouletteController::close() {
  for (const auto& part : {other_, fitting_, frame_, neon_}) part->hide();
  // The next `Wake` fades in from this value, also when the fade out didn't take place.
  other_->setAlpha(0);
  count_->play("rest");
}
