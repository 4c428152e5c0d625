/*
 * Plays one ring's part in a spin as a chain of routines: play() awaits the chase to the first
 * stop, then the event that the reply calls for, then shows the kept lamps. Rings share the Lamps
 * of the light manager, and each stop reached goes through arrive(), which keeps its lamp and sets
 * its win. arrivalIDX_ links the steps: the chase begins from it and then stores its end there, as
 * a place within the ring, while stops carry lamp numbers.
 */
#include "slot_games/sml/plate_run.h"

#include "engine/engine.h"
#include "engine/time/random.h"
#include "slot_games/sml/scene.h"

#include <algorithm>

namespace {

using Type = SML_GameData::Type;

constexpr int addTunes = 5, barFlashes = 22, emptyBarSteps = 22, emptyBarRests = 10;
constexpr int lastBar[] = {4, 17};  // of each ring

bool IsOneMore(int place) { return place == 10 || place == 22; }

// A light on its way to an extra stop.
struct Given {
  LightSelf light;
  int target = 0, ticksToWait = 0;
  std::size_t stop = 0;
  bool hasArrived = false;

  // True at the one tick in which it finds itself on its target.
  bool tick(Lamps& lamps, int laps) {
    // With ticksToWait 2, the first two calls do nothing and the third goes on. A light that has
    // arrived returns at once, so its arrival is reported a single time.
    if (hasArrived || ticksToWait-- > 0) return false;
    // Asked before the move, so a light is reported one tick after it steps onto its target.
    // Passing the target in an early lap does not count.
    hasArrived = light.mLaps > laps && light.lamp() == target;
    if (!hasArrived) light.Move(lamps);
    return hasArrived;
  }
};

}  // namespace

void SML_PlateLightManager::Init(SML_SSManager& game, int ring) {
  game_ = &game;
  ring_ = ring;
}

Lamps& SML_PlateLightManager::lamps() const { return game_->lightManager->lamps; }
const SML_GameData::Ring& SML_PlateLightManager::data() const { return game_->reply().rings[ring_]; }

void SML_PlateLightManager::ResetStartPos() {
  // A routine still running would go on to overwrite the lamps and arrivalIDX_.
  running_.stop();
  arrivalIDX_ = engine().random().whole(0, Lamps::perRing);
  SetArrivalLight();
}

void SML_PlateLightManager::arrive(int lamp, std::size_t stop) {
  lamps().keep(lamp);
  game_->lightManager->restOn(lamp);
  game_->lightManager->SetWin(data().stops[stop].win);
}

Routine SML_PlateLightManager::play() {
  co_await chase();
  co_await event();
  lamps().showKept(route(), true, false);
}

Routine SML_PlateLightManager::chase() {
  SML_AudioController& audio = *game_->audioController;
  Chaser chaser(lamps(), game_->board, ring_, arrivalIDX_, data().stops.front().id);
  for (;;) {
    if (game_->lightManager->isHurried()) chaser.FastStop();
    const Chaser::State before = chaser.state();
    const std::optional<double> wait = chaser.tick();
    const Chaser::State now = chaser.state();
    if (before == Chaser::State::Start || now == Chaser::State::Arrival) {
      constexpr int runSounds = 9;
      if (chaser.step() <= runSounds) audio.playOnce("StartRun_" + std::to_string(chaser.step() - 1));
    }
    if (now != before && now == Chaser::State::Moving) audio.StartLoop();
    if (now != before && now == Chaser::State::Arrival) {
      audio.StopLoop();
      // From here the frame over the odds may settle on its level. A second ring's call changes
      // nothing, as FrameSwing keeps the first goal of a run.
      game_->dynamicFrame->CanStop();
    }
    if (!wait) break;
    co_await seconds(*wait);
  }
  // Taken modulo perRing, so lamp perRing + 3 is stored as place 3. event() reads this place, so
  // it has to be set before chase() ends.
  ChangeArrival(chaser.lamp());
  arrive(chaser.lamp(), 0);
}

Routine SML_PlateLightManager::event() {
  const BoardSettings& times = game_->board;
  const int type = data().type;
  const bool HaveGive = data().stops.size() > 1;

  if (!HaveGive && type == Type::Failed) {
    game_->audioController->playOnce("OneceMoreFail");
    co_await hold(times.accumulateFail, true);
  } else if (!HaveGive) {
    if (type == Type::EmptyBar || data().haveBar()) co_await flashBar();
    if (type == Type::EmptyBar) co_await chaseEmptyBar();
  } else if (type >= Type::Groups && type <= Type::BarAllAtOnce) {
    const bool isAllAtOnce = type == Type::AllAtOnce || type == Type::BarAllAtOnce;
    // Leans on the order of Type: within this branch, values from BarGroups on open with the bar's
    // flash.
    if (type >= Type::BarGroups) {
      co_await flashBar();
    } else {
      game_->audioController->playOnce("OneceMore");
      const double time = isAllAtOnce ? times.accumulateSuccess2 : times.accumulateSuccess;
      co_await hold(time, IsOneMore(arrivalIDX_));
    }
    if (isAllAtOnce) co_await giveAllAtOnce();
    else co_await giveGroups();
  } else if (game_->reply().trainRing() != ring_) {
    // Begins at 1, because chase() has already kept stop 0 and set its win.
    for (std::size_t stop = 1; stop < data().stops.size(); ++stop) arrive(data().stops[stop].id, stop);
  }
}

Routine SML_PlateLightManager::hold(double time, bool flashes) {
  const double rate = game_->board.accumulateRate;
  // Waits in whole beats, so the time is rounded up: time 1 at rate 0.3 makes 4 beats, 1.2
  // seconds.
  for (int flash = 0; flash * rate < time; ++flash) {
    co_await seconds(rate);
    if (flashes) lamps().showKept(route(), flash % 2 == 1, false);
  }
  lamps().showKept(route(), true, false);
}

// ---- bars

Routine SML_PlateLightManager::flashBar() {
  // The number is kept to stop just this loop later. With no free player it is -1, which
  // StopEffectAudio() passes over.
  const int sound = game_->audioController->SetAudioPlayer(true, "BarEffect");
  for (int flash = 0; flash < barFlashes; ++flash) {
    co_await seconds(game_->board.barRate);
    lamps().showKept(route(), flash % 2 == 0, flash % 2 == 1);
  }
  SetArrivalLight();
  game_->audioController->StopEffectAudio(sound);
}

// Blocks of four lamps wander round the ring, and nothing comes of it.
Routine SML_PlateLightManager::chaseEmptyBar() {
  constexpr int block = 4, secondCursor = 7;
  SML_AudioController& audio = *game_->audioController;
  const int sound = audio.SetAudioPlayer(true, "AddLight_4");
  for (int place = 0; place < Lamps::perRing; ++place) lamps().set(route()[place], (place + 1) / block % 2 == 0);
  for (int tick = 0; tick < emptyBarSteps; ++tick) {
    co_await seconds(game_->board.nullBarRate);
    // Tick 0 flips places 1 to 4 and 8 to 11, tick 1 flips 5 to 8 and 12 to 15. The modulo below
    // carries both cursors round the ring.
    for (int moved = tick * block + 1; moved <= (tick + 1) * block; ++moved) {
      for (const int cursor : {moved, moved + secondCursor}) {
        const int lamp = route()[cursor % Lamps::perRing];
        lamps().set(lamp, lamps()[lamp].alpha < Lamps::max);
      }
    }
  }
  SetArrivalLight();
  audio.StopEffectAudio(sound);
  audio.playOnce("AddWin01");
  co_await seconds(emptyBarRests * game_->board.nullBarAllBarShineRate);
  // Set after the arrival light is drawn, so the light stays where it is, while the next chase
  // starts from place 4 or 17 unless the place is changed before.
  arrivalIDX_ = lastBar[ring_];
}

// ---- extra lights

// From each stop three lights run to the next; the first group runs forward, the others either way.
Routine SML_PlateLightManager::giveGroups() {
  const BoardSettings& board = game_->board;
  SML_AudioController& audio = *game_->audioController;
  for (std::size_t stop = 1; stop < data().stops.size(); ++stop) {
    const int sound = audio.loopOneOf("AddLight", addTunes);
    const bool isForward = stop == 1 || engine().random().whole(0, 100) > 50;
    std::vector<Given> group;
    for (const double alpha : board.alpha) {
      const LightSelf light{&route(), data().stops[stop - 1].id % Lamps::perRing, 1, isForward, alpha};
      // The size is read before the push, so the waits are 0, 1 and 2 ticks and the lights trail
      // one another. All share one path, so the last arrives last and can end the loop below.
      group.push_back({light, data().stops[stop].id, static_cast<int>(group.size())});
    }
    while (!group.back().hasArrived) {
      co_await seconds(board.give1Rate);
      for (Given& one : group) one.tick(lamps(), board.laps);
    }
    audio.StopEffectAudio(sound);
    audio.playOnce("AddWin01");
    arrive(group.back().light.lamp(), stop);
    co_await seconds(board.delayCheckStopRate);
  }
}

// One light for each extra stop leaves the first stop, at every fifth tick.
Routine SML_PlateLightManager::giveAllAtOnce() {
  constexpr int ticksApart = 5;
  SML_AudioController& audio = *game_->audioController;
  const int sound = audio.loopOneOf("AddLight", addTunes);
  std::vector<Given> lights;
  for (std::size_t stop = 1; stop < data().stops.size(); ++stop) {
    // Stop 1 waits 4 ticks and sets out on the fifth, stop 2 waits 9 and sets out on the tenth.
    const int ticksToWait = static_cast<int>(stop) * ticksApart - 1;
    lights.push_back({{&route(), arrivalIDX_, 2}, data().stops[stop].id, ticksToWait, stop});
  }
  while (!std::ranges::all_of(lights, &Given::hasArrived)) {
    co_await seconds(game_->board.give2Rate);
    for (Given& one : lights) {
      if (!one.tick(lamps(), game_->board.laps)) continue;
      audio.playOnce("AddWin01");
      // Lights may arrive out of order, so each carries the index of its own stop for the win.
      arrive(one.light.lamp(), one.stop);
    }
  }
  audio.StopEffectAudio(sound);
}
