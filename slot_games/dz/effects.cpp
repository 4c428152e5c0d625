/*
 * Connects the kit's events to the locks, lights and shaking scatters of DZ. setFree puts plate,
 * highlights and helpers into the base or the free state, and the other methods then go by
 * isFree_. In a free spin the rows that the reply opened are unlocked before the reels stop, and
 * the balls on the plate are counted later in the show. The dimmer follows the open rows, and its
 * height also serves the frames of a respin.
 */
#include "slot_games/dz/effects.h"

#include "slot/bar/slot_button_controller.h"
#include "slot/kit/free/free_games.h"
#include "slot/kit/reels/drops.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/prize_text.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/dz/game_data.h"
#include "slot_games/dz/row_locks.h"
#include "slot_games/dz/side_lights.h"
#include "slot_games/dz/wild_locks.h"

using Light = DZ_LightController;

void DZ_Effects::describe(ClassTable<DZ_Effects>& table) {
  table.field("reels", &DZ_Effects::reels_)
      .field("freeGames", &DZ_Effects::freeGames_)
      .field("unLock", &DZ_Effects::unLock_)
      .field("wildLock", &DZ_Effects::wildLock_)
      .field("light", &DZ_Effects::light_)
      .field("showParent", &DZ_Effects::showParent_)
      .field("dimmer", &DZ_Effects::dimmer_)
      .field("commonRollPos", &DZ_Effects::commonRollPos_)
      .field("freeRollPos", &DZ_Effects::freeRollPos_)
      .field("freeScale", &DZ_Effects::freeScale_)
      .field("freeWidth", &DZ_Effects::freeWidth_);
}

CellGrid DZ_Effects::grid() const { return {reels_->node().size(), dz::reels, dz::rows}; }

int DZ_Effects::nowColumn() const { return dynamic_cast<DZ_GameData&>(scene().data()).nowColumn(); }

void DZ_Effects::Install(SlotScene& scene) {
  GameEffects::Install(scene);
  // Taken before setFree first resizes the reels, since grid() reads their present size; later it
  // could be the free width.
  commonWidth_ = grid().size.x;
  shakes_ = showParent_->add("shakes").add<Drops>();
  shakes_->Install(grid());
  // The counter is raised by countAddedGames instead, so that it can move together with a breaking
  // lock.
  freeGames_->countsByItself = false;
  unLock_->bursts = [this] { countAddedGames(); };
  scene.round().reports.add(*this, [this](const RoundReport& report) { hear(report.state); });
  // Outside free games CloseAllLock leaves the count at 0, so this step is skipped there, as it is
  // once all rows are open.
  scene.show().addStep("jumpBall", {[this] { return unLock_->closedRows() > 0; }, [this] { return jumpBall(); }});
}

void DZ_Effects::reset() {
  setFree(false);
  scene().plate().setFreeLook(false);
}

// ---- the two sizes of the plate

void DZ_Effects::setFree(bool free) {
  isFree_ = free;
  showParent_->setPosition(free ? freeRollPos_ : commonRollPos_);
  showParent_->setScale(free ? freeScale_ : 1);
  const Vec2 size{free ? freeWidth_ : commonWidth_, grid().size.y};
  // The reels come first: fitToOpenRows below measures by grid(), which takes its size from them.
  reels_->resize(size);
  scene().highlights().resize(size);
  shakes_->resize(size);
  // In free games all six rows are in view, and the locks cover the closed ones instead.
  for (int reel = 0; reel < dz::reels; ++reel) reels_->reel(reel).hideTopRows(free ? 0 : dz::lockedRows);
  fitToOpenRows(dz::lockedRows);
  unLock_->CloseAllLock();
  wildLock_->Init();
  shakes_->clear();
  light_->start(free ? Light::FREE : Light::SLOW);
}

void DZ_Effects::freeGamesBegin() {
  // Has to precede OpenLock, because setFree ends by closing and hiding all locks.
  setFree(true);
  std::vector<int> unlockNum;
  for (const auto& balls : scene().settings().own["UnlockNum"]) unlockNum.push_back(balls.value.i());
  unLock_->OpenLock(std::move(unlockNum));
}

void DZ_Effects::fitToOpenRows(int closed) {
  // Closed rows are at the top, so the open part lies lower by half of what is covered: with cells
  // 100 high and 3 closed rows, 300 are covered, the middle moves to -150, and 300 of the 600
  // remain.
  const float covered = closed * grid().cellSize().y;
  const Vec2 middle{0, -covered / 2};
  dimmer_->setPosition(middle);
  dimmer_->setSize(grid().size - Vec2{0, covered});
  scene().highlights().setMiddle(middle);
}

std::string DZ_Effects::pictureOf(int symbol) const {
  return (isFree_ ? "free_" : "") + symbolPicture(symbol);
}

// ---- the roll

// Balls land like all other symbols.
void DZ_Effects::changePlan(std::vector<ReelStop>& plan, const SpinData& /*spin*/) const {
  if (!isFree_) return;
  for (ReelStop& stop : plan) {
    stop.sound = "reel_stop";
    stop.earlySound.clear();
  }
}

Routine DZ_Effects::beforeRespin() {
  // The dimmer spans just the open rows, so the frames get that height too.
  wildLock_->OpenLock(scene().spin().slotdata.wild_flag, grid(), dimmer_->size().y);
  scene().sounds().playEffect("respin");
  co_await scene().clips().play("respin");
}

Routine DZ_Effects::beforeRoll() {
  shakes_->clear();
  light_->start(Light::FAST);
  co_return;
}

// Games that the last spin has added are counted when a lock breaks, or else now.
Routine DZ_Effects::beforeStops() {
  // Rows open one after another, from the lowest up: with 3 closed and a reply that leaves 1, the
  // lock of row 2 breaks, then that of row 1.
  if (!isFree_) co_return;
  while (unLock_->closedRows() > nowColumn()) co_await unLock_->unlockRow(scene());
  fitToOpenRows(nowColumn());
  countAddedGames();
}

void DZ_Effects::countAddedGames() {
  // Games won by the spin that is still rolling stay out, or the counter would give them away: of
  // 12 in total with 2 just added, it shows 10.
  freeGames_->raiseCounter(scene().spin().total_times - scene().spin().addedTimes);
}

// A scatter shakes while three reels can still have one.
void DZ_Effects::reelLanded(int reel) {
  const SlotData& plate = scene().spin().slotdata;
  const int reelsToCome = dz::reels - 1 - reel;
  // With 3 scatters needed, two reels are still to come after reel 2, so scatter_flag must be at
  // least 1 there; on the last reel it must be 3.
  if (isFree_ || plate.scatter_flag[reel] + reelsToCome < scene().settings().scattersNeeded) return;
  for (int cell = reel; cell < std::ssize(plate.scatter_pos); cell += dz::reels) {
    // A negative entry marks a cell without a scatter.
    if (plate.scatter_pos[cell] >= 0) shakes_->drop(cell, plate.scatter_pos[cell]);
  }
}

// In auto-spin the lights run on from one lost spin to the next.
void DZ_Effects::hear(BarState state) {
  const bool waits = !scene().bar().isAuto();
  if (state == BarState::GAME_END && waits) light_->start(Light::SLOW);
  if (state != BarState::AFTER_ROLL) return;
  // Takes down the frames that beforeRespin put up, so that each respin shows its own.
  wildLock_->Init();
  const SlotData& plate = scene().spin().slotdata;
  if ((isFree_ ? plate.mainWin : plate.totalWin) > 0) light_->start(Light::BIGWIN);
  else if (waits) light_->start(isFree_ ? Light::FREE : Light::SLOW);
}

// ---- the show

Routine DZ_Effects::jumpBall() {
  const std::vector<int>& balls = scene().spin().slotdata.scatter_pos;
  // Each reel's balls are flown and counted before the next reel's start, and reels without a ball
  // cost no time.
  for (int reel = 0; reel < dz::reels; ++reel) {
    std::vector<Vec2> places;
    for (int cell = reel; cell < std::ssize(balls); cell += dz::reels) {
      if (balls[cell] >= 0) places.push_back(grid().centreOf(cell));
    }
    if (!places.empty()) co_await unLock_->jumpBalls(scene(), std::move(places));
  }
}

std::string DZ_Effects::prizeText(const SlotData::Prize& prize) const {
  const TextTable& texts = scene().gameTexts();
  const std::string sign = signOf(prize.item, texts), win = winText(prize.base_win);
  // Prizes without ways get their own text, which also keeps the division below from dividing by
  // 0.
  if (prize.ways == 0) return texts.format("line_msg02", prize.count, sign, win);
  // The text names the win of one way as well as the sum: 600 over 6 ways reads as 100 each.
  return texts.format("line_msg00", prize.count, sign, winText(prize.base_win / prize.ways), prize.ways, win);
}
