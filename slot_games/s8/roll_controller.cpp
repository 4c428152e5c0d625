/*
 * Rolls 36 one-cell reels, nine in each of four cabinets, and lands them on the result held by the
 * scene. start() takes that result, finds out which plates listen, fixes the stop order of each
 * and sets all cells rolling. From there play() stops the plain plates first and the listening
 * ones after them, both through stopCell(). stopEarly() cuts in from outside, and fastStop_ is how
 * it tells the waiting routine.
 */
#include "slot_games/s8/roll_controller.h"

#include "engine/engine.h"
#include "engine/time/clock.h"
#include "engine/time/random.h"
#include "slot/kit/reels/reel.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot_games/s8/cabinet.h"
#include "slot_games/s8/scene.h"

using s8::cells;
using s8::plates;

void S8_RollController::describe(ClassTable<S8_RollController>& table) {
  table.field("cabinets", &S8_RollController::cabinets_)
      .field("spinLoop", &S8_RollController::spinLoop_)
      .field("listenLead", &S8_RollController::listenLead_)
      .field("fourListenLead", &S8_RollController::fourListenLead_)
      .field("listenGap", &S8_RollController::listenGap_);
}

const RollSettings& S8_RollController::roll() const { return scene_->settings().roll; }

void S8_RollController::Install(SlotScene& scene) {
  scene_ = &dynamic_cast<S8_SSManager&>(scene);
  // The strip has to be filled before show(), which draws from it.
  for (const auto& [symbol, pays] : scene.settings().paytable) strip_.push_back(symbol);
  show({});
}

// ---- standing still

std::vector<int> S8_RollController::symbols() const {
  std::vector<int> shown;
  for (int place = 0; place < plates * cells; ++place) {
    // Place 20, for example, is cell 2 of plate 2, both counted from 0.
    shown.push_back(cabinet(place / cells).reel(place % cells).symbolAt(0));
  }
  return shown;
}

void S8_RollController::show(const std::vector<int>& symbols) {
  // A play() still under way would go on stopping cells of the plate set here.
  stopRoutines();
  spinLoop_->stop();
  SpinClip_int_ = -1;
  int cursor = 0;
  for (int place = 0; place < plates * cells; ++place) {
    // A list of any length but 36 is replaced as a whole by symbols drawn by chance.
    const int symbol = std::ssize(symbols) == plates * cells ? symbols[place] : Reel::atRandom(strip_, cursor);
    cabinet(place / cells).reel(place % cells).show({symbol}, Reel::atRandom(strip_, cursor));
  }
}

bool S8_RollController::isAtRest() const {
  for (int place = 0; place < plates * cells; ++place) {
    if (!cabinet(place / cells).reel(place % cells).isAtRest()) return false;
  }
  return true;
}

// ---- the roll

void S8_RollController::start(const SpinData&) {
  fastStop_ = false;
  for (int plate = 0; plate < plates; ++plate) {
    // The order of these steps matters: drawStopOrder() needs the odd cell that read() has just
    // found.
    listening_[plate].read(scene_->plates().current_data[plate].reels);
    stopOrder_[plate] = s8::drawStopOrder(listening_[plate], engine().random());
    for (int cell = 0; cell < cells; ++cell) cabinet(plate).reel(cell).roll(strip_, 0, roll().speed);
  }
  playSpinLoop();
  run(play(), Follow::GameTime);
}

std::vector<int> S8_RollController::platesThatListen(bool listen) const {
  std::vector<int> found;
  for (int plate = 0; plate < plates; ++plate) {
    if (listening_[plate].plateHaveListen == listen) found.push_back(plate);
  }
  return found;
}

void S8_RollController::playSpinLoop() {
  // With three clips the numbers run 0, 1, 2, 0; show() puts the count back to -1, so that the
  // next spin begins with 0. The number of clips must not be zero.
  SpinClip_int_ = (SpinClip_int_ + 1) % scene_->settings().sound.spins;
  spinLoop_->setClip(engine().sounds().find("spin_" + std::to_string(SpinClip_int_), node().bundle()));
  spinLoop_->play();
}

Routine S8_RollController::play() {
  co_await seconds(roll().skipFrom);
  canStop();
  if (!platesThatListen(false).empty()) co_await stopPlain();
  if (haveListen()) co_await stopListening();
  // Stopping a cell only starts its landing, so the sound and the cabinets wait here until the
  // last one has come to rest.
  co_await until([this] { return isAtRest(); });
  spinLoop_->stop();
  for (const auto& one : cabinets_) one->close();
  atRest();
}

Routine S8_RollController::waitUnlessStopped(double time) {
  const double end = engine().clock().gameTime() + time;
  while (!fastStop_ && engine().clock().gameTime() < end) co_await nextFrame();
}

Routine S8_RollController::stopPlain() {
  for (int step = 0; step < cells; ++step) {
    // play() has already waited skipFrom: with a first stop due at 1.0 and skipFrom at 0.3, 0.7
    // seconds remain.
    const double wait = step == 0 ? roll().firstStop - roll().skipFrom : roll().cellGap;
    co_await waitUnlessStopped(wait);
    // stopEarly() has by now given all cells of these plates their stop.
    if (fastStop_) co_return;
    for (const int plate : platesThatListen(false)) stopCell(plate, step, StopKind::Plain);
    scene_->sounds().playStop("cell_stop");
  }
}

Routine S8_RollController::stopListening() {
  const std::vector<int> listeners = platesThatListen(true);
  for (const int plate : listeners) cabinet(plate).listen();
  for (const int plate : platesThatListen(false)) cabinet(plate).dim(s8::Marks().set());
  const double lead = std::ssize(listeners) == plates ? fourListenLead_ : listenLead_;
  co_await waitUnlessStopped(lead);

  for (int step = 0; step < cells; ++step) {
    const bool isLast = step + 1 == cells;
    if (isLast) {
      for (const int plate : listeners) {
        cabinet(plate).awaitCell(stopOrder_[plate][step]);
        cabinet(plate).reel(stopOrder_[plate][step]).easeSpeed(roll().suspense.speed, roll().slowDownSeconds);
      }
    }
    const double wait = isLast ? roll().suspense.seconds : listenGap_;
    // This wait ignores fastStop_, unlike the lead above. With the default times and fewer than
    // four listeners, step 0 comes 0.4 + 0.2 = 0.6 seconds after the start of this routine and
    // step 7 after 2.0; the last then takes the suspense time.
    co_await seconds(wait);
    for (const int plate : listeners) stopCell(plate, step, isLast ? StopKind::Suspense : StopKind::Plain);
    scene_->sounds().playStop("Listen_Stop_" + std::to_string(step));
  }
}

void S8_RollController::stopCell(int plate, int step, StopKind kind) {
  // One step means a different cell on each plate, since each has its own order.
  const int cell = stopOrder_[plate][step];
  const auto [height, seconds] = roll().bounceOf(kind);
  Reel& reel = cabinet(plate).reel(cell);
  reel.stop({scene_->plates().current_data[plate].reels[cell]}, {height, seconds});
  if (kind == StopKind::Early) reel.hurry(roll().fastSpeed, {height, seconds});
}

void S8_RollController::stopEarly() {
  fastStop_ = true;
  for (const int plate : platesThatListen(false)) {
    for (int step = 0; step < cells; ++step) stopCell(plate, step, StopKind::Early);
  }
  // Listening plates still roll, so the loop plays on until play() ends it.
  if (haveListen()) return;
  spinLoop_->stop();
  scene_->sounds().playEffect("Roll_Stop");
}
