/*
 * Plays the train's whole show as one routine: the waits before it, the entry car by car, the
 * laps, the stop and the payment. `ride` sets `game_` and `ring_` first, because the other methods
 * read them. `enter` fills `cars_`, and the later steps move, light, paint and pay the same list.
 * A car's target is a place on the route where it ends, so the targets of a super train fit only
 * after `turnOff` has changed the route.
 */
#include "slot_games/sml/train.h"

#include "engine/engine.h"
#include "engine/time/random.h"
#include "slot_games/sml/plate_run.h"
#include "slot_games/sml/scene.h"

#include <algorithm>

namespace {

constexpr int turnOffPlace[] = {16, 3};  // of each ring

Lamps::Colour colourOf(const SML_GameData& reply) {
  // The top number counts from 2 on, else the lower one decides: 1 and 3 give yellow, 1 and 1 give
  // red.
  const int multiplier = reply.topXNum >= 2 ? reply.topXNum : reply.downXNum;
  return multiplier >= 5 ? Lamps::Blue : multiplier >= 2 ? Lamps::Yellow : Lamps::Red;
}

}  // namespace

const SML_GameData::Ring& SML_Train::data() const { return game_->reply().rings[ring_]; }

// Two lamps lie on it twice. The train from above takes the first place, that from below the last.
int SML_Train::placeOnLongRoute(int lamp) const {
  const Lamps::Route& route = Lamps::longRoute();
  if (ring_ == 0) return static_cast<int>(std::ranges::find(route, lamp) - route.begin());
  // `rend` minus the reverse iterator is the place plus one: a lamp last found at place 9 gives
  // 10, less 1. The lamp must lie on the route.
  return static_cast<int>(route.rend() - std::find(route.rbegin(), route.rend(), lamp)) - 1;
}

Routine SML_Train::ride(SML_SSManager& game) {
  game_ = &game;
  // The reply must name a ring for the train; ride only then.
  ring_ = *game.reply().trainRing();
  const BoardSettings& times = game.board;
  co_await seconds(times.trainDelayStartTime);
  game.audioController->SetAudioPlayer(false, "GetTrainAudio");
  co_await seconds(times.trainBarNoticeTime);
  game.audioController->SetAudioPlayer(false, "BarNotice");
  // The notice lies within the wait: with a wait of 3 and a notice at 1, 2 seconds remain.
  co_await seconds(times.trainWaitTime - times.trainBarNoticeTime);

  co_await enter();
  co_await runLaps();
  for (const Car& car : cars_) game.lightManager->restOn(car.light.lamp());
  game.lightManager->plate(isSuper() ? 1 - ring_ : ring_).ChangeArrival(data().stops[1].id);
  co_await payCars();
}

Routine SML_Train::enter() {
  cars_.clear();
  for (std::size_t stop = 1; stop < data().stops.size(); ++stop) {
    co_await seconds(game_->board.trainRate);
    const int position = data().stops[stop].id;
    const LightSelf light{&Lamps::ring(ring_), data().stops.front().id % Lamps::perRing};
    // Stop 0 is where the train comes in; the others belong to the cars. Each car starts there and
    // all move one step, which keeps the earlier ones ahead.
    cars_.push_back({light, isSuper() ? placeOnLongRoute(position) : position % Lamps::perRing});
    game_->audioController->playOnce("ShowTrainAudio");
    moveCars();
    locomotive_->show();
  }
}

Routine SML_Train::runLaps() {
  const BoardSettings& times = game_->board;
  SML_AudioController& audio = *game_->audioController;
  double rate = times.trainRate, sinceColour = 0;
  std::optional<int> runSound;
  while (!std::ranges::all_of(cars_, &Car::stands)) {
    co_await seconds(rate);
    sinceColour += rate;
    if (!runSound) {
      audio.playOnce("ShowTrainAudio");
      rate = std::max(rate - times.trainAddSpeed, times.trainRunRate);
      // `max` hands back the lower limit itself, so this comparison is exact. Once the sound is
      // set, the rate is no longer shortened.
      if (rate == times.trainRunRate) {
        runSound = audio.SetAudioPlayer(true, "TrainRunAudio");
        audio.TrainBGM();
      }
    }
    const Car& first = cars_.front();
    // Only the first car is asked, and `mayStop` lets the turn happen once.
    if (!first.mayStop && first.light.mLaps > times.laps && first.light.mIDX == turnOffPlace[ring_]) {
      turnOff();
      if (isSuper()) rate = times.trainOverBridgeRate;
    }
    moveCars();
    if (sinceColour < times.trainColorRate) continue;
    sinceColour = 0;
    paintCars(static_cast<Lamps::Colour>(engine().random().whole(0, 3)));
  }
  audio.StopEffectAudio(runSound.value_or(-1));
}

void SML_Train::turnOff() {
  for (Car& car : cars_) {
    car.mayStop = true;
    // The light stays on its lamp; only the route under it and its place on that route change.
    if (isSuper()) car.light = {&Lamps::longRoute(), placeOnLongRoute(car.light.lamp())};
  }
}

void SML_Train::moveCars() {
  for (Car& car : cars_) {
    car.hasColour |= car.light.lamp() == Lamps::bridge;
    // Decided before the move, so that a car on its target is not carried past it. The others go
    // on until they reach theirs.
    car.stands = car.mayStop && car.light.mIDX == car.target;
    if (!car.stands) car.light.Move(game_->lightManager->lamps);
  }
  lightCars(true);
  locomotive_->setPosition(game_->lightManager->placeOf(cars_.front().light.lamp()));
}

void SML_Train::paintCars(Lamps::Colour colour) {
  for (const Car& car : cars_) {
    const int lamp = car.light.lamp();
    // A car takes the train's colours only after it has been on the bridge, and the bridge's own
    // lamp is left as it is.
    if (car.hasColour && lamp != Lamps::bridge) game_->lightManager->lamps[lamp].colour = colour;
  }
}

void SML_Train::lightCars(bool lit) {
  for (const Car& car : cars_) game_->lightManager->lamps.set(car.light.lamp(), lit);
}

Routine SML_Train::payCars() {
  const BoardSettings& times = game_->board;
  SML_AudioController& audio = *game_->audioController;
  paintCars(colourOf(game_->reply()));
  audio.SetAudioPlayer(true, "TrainWinAddAudio");
  audio.SetAudioPlayer(false, "TrainStopAudio");
  // A wait of 1 at a rate of 0.25 gives four phases: off, on, off, on. The rate must be above zero
  // for the loop to end.
  for (int blink = 0; blink * times.trainStopShineRate < times.trainStopWaitTime; ++blink) {
    lightCars(blink % 2 == 1);
    co_await seconds(times.trainStopShineRate);
  }
  lightCars(true);
  locomotive_->hide();

  for (std::size_t car = cars_.size(); car > 0; --car) {
    for (int left = times.trainWinSwitchTime; left > 0; --left) {
      co_await seconds(times.trainWinRate);
      if (left == 2) audio.SetAudioPlayer(false, "TrainWinAudio");
      // The countdown ends on 1, an odd number, so the car is left lit when its win is added.
      game_->lightManager->lamps.set(cars_[car - 1].light.lamp(), left % 2 == 1);
    }
    co_await seconds(times.trainWinRate);
    // `stops` has the entry in front, so car 2 of the list is paid from stop 3.
    game_->lightManager->SetWin(data().stops[car].win);
  }
}
