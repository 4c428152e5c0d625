/*
 * Drives a spin from the start of both rings to the rest of the board, then the blinking and pause
 * that follow. Routines change the numbers in `lamps`, and `lateStep` carries them over to the
 * sprites. `playSpin` runs rings, then bowl or train, whose pay is summed in `win`; `finish` comes
 * later as a step of the win show. `show` ends whatever is running and sets the board back.
 */
#include "slot_games/sml/board.h"

#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/time/clock.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/sml/bowl.h"
#include "slot_games/sml/plate_run.h"
#include "slot_games/sml/scene.h"
#include "slot_games/sml/train.h"

#include <algorithm>

namespace {

// Indexed by a lamp's `colour`, so the order matters.
constexpr const char* lightSprName[] = {"slot1020_map_light_red", "slot1020_map_light_yellow",
                                        "slot1020_map_light_blue"};
constexpr int winTunes = 2;

// Clockwise from the top left corner of 9 by 5 tiles, in tiles from their middle.
Vec2 placeOnRing(int lamp) {
  // Lamp 0 gives (-4, 2), 8 gives (4, 2), 12 gives (4, -2) and 20 gives (-4, -2). The left side
  // then climbs, and 23 stands one tile below lamp 0.
  if (lamp <= 8) return {lamp - 4.0f, 2};
  if (lamp <= 12) return {4, 10.0f - lamp};
  if (lamp <= 20) return {16.0f - lamp, -2};
  return {-4, lamp - 22.0f};
}

}  // namespace

void SML_LightManager::describe(ClassTable<SML_LightManager>& table) {
  table.field("plates", &SML_LightManager::plates_)
      .field("widget", &SML_LightManager::widget_)
      .field("path", &SML_LightManager::path_)
      .field("tiles", &SML_LightManager::tiles_);
}

void SML_LightManager::Install(SlotScene& scene) {
  // The cast throws for another game's scene. The lines below already need `game_`.
  game_ = &dynamic_cast<SML_SSManager&>(scene);
  for (const int ring : {0, 1}) plate(ring).Init(*game_, ring);
  layTiles();
  // The step runs without a win too, because auto-spin pauses then as well.
  scene.show().addStep("lamps", {[] { return true; }, [this] { return finish(); }});
}

void SML_LightManager::layTiles() {
  for (int lamp = 0; lamp < Lamps::bridge; ++lamp) {
    Sprite& tile = *tiles_.at(lamp);
    // The quotient by `perRing` is the ring, the remainder the place on it. Each light is laid on
    // its own tile.
    const Vec2 place = placeOnRing(lamp % Lamps::perRing), size = tile.node().size();
    const Vec3 ring = plate(lamp / Lamps::perRing).node().position();
    tile.setPicture(symbolPicture(game_->board.mPathObjNum[lamp]));
    tile.node().setPosition({ring.x + place.x * size.x, ring.y + place.y * size.y});
    path_.at(lamp)->node().setPosition(tile.node().position());
  }
}

void SML_LightManager::lateStep() {
  for (int lamp = 0; lamp < Lamps::count; ++lamp) {
    Sprite& light = *path_.at(lamp);
    light.node().setAlpha(static_cast<float>(lamps[lamp].alpha));
    // The picture is changed just when the colour has changed.
    if (const char* name = lightSprName[lamps[lamp].colour]; light.picture() != name) light.setPicture(name);
  }
}

Vec3 SML_LightManager::placeOf(int lamp) const { return path_.at(lamp)->node().position(); }

std::vector<int> SML_LightManager::symbols() const {
  // A copy is sorted, so `rested_` keeps the order in which the lights came to rest.
  std::vector<int> sorted = rested_;
  std::ranges::sort(sorted);
  return sorted;
}

void SML_LightManager::show(const std::vector<int>&) {
  // First of all, so that no running routine writes into the state that is set back below.
  stopRoutines();
  lamps = {};
  rested_.clear();
  for (const int ring : {0, 1}) plate(ring).ResetStartPos();
  game_->dynamicFrame->Init(game_->board);
  game_->bowl->Init();
  game_->train->Init();
  game_->audioController->StopAll();
  NoShine();
}

// ---- the run

void SML_LightManager::start(const SpinData&) {
  // A stop from the last spin must not hurry this one. The speed is read once, so a change during
  // the run counts from the next spin.
  wasStopped_ = false;
  playsFast_ = game_->bar().FastSpeed();
  win = 0;
  rested_.clear();
  run(playSpin(), Follow::GameTime);
}

Routine SML_LightManager::playSpin() {
  SML_GameData& reply = game_->reply();
  SML_DynamicFrame& frame = *game_->dynamicFrame;
  if (reply.HaveBar() && reply.bomb) {
    frame.BarShine();
    game_->audioController->SetAudioPlayer(false, "BarNotice");
    co_await seconds(game_->board.barNoticeRate);
  }

  lamps.forget();
  lamps.set(Lamps::bridge, false);
  frame.StartMove(reply.dynamicOdds);
  for (const int ring : {0, 1}) plate(ring).StartMove();
  // The rings and the frame move at the same time and may end in any order. Bowl and train must
  // wait for all three.
  co_await until([&] { return plate(0).IsStill() && plate(1).IsStill() && !frame.isMoving(); });

  // The bowl goes first: a reply that has both doesn't run the train.
  if (reply.IsTreasureBowl()) co_await game_->bowl->pay(*game_);
  else if (reply.trainRing()) co_await game_->train->ride(*game_);
  // Read after bowl and train, so that what they add through `SetWin` is counted.
  reply.setBoardWin(win);
  atRest();
}

void SML_LightManager::SetWin(double amount) {
  if (amount == 0) return;
  // Payments of 5 and 3 show 5 and then 8 on the bar.
  win += amount;
  game_->bar().SetTotalWin(win);
}

// ---- after it

Routine SML_LightManager::finish() {
  SlotButtonController& bar = game_->bar();
  if (bar.isAuto()) co_await autoPause();
  // Auto-spin is asked for again, since it may have been ended during the pause. The win is then
  // shown as after a spin by hand.
  if (bar.isAuto() || game_->spin().slotdata.totalWin <= 0) co_return;
  if (bar.CheckWinOverCustomBet(SML_GameData::overBetShowShare)) bar.ShowShareWindow();
  WinEndShow();
}

Routine SML_LightManager::autoPause() {
  const BoardSettings& times = game_->board;
  SlotButtonController& bar = game_->bar();
  const bool isLarge = win > 0 && bar.CheckWinOverCustomBet(SML_GameData::overBetShowShare);
  const bool shares = isLarge && !game_->reply().IsTreasureBowl();
  if (win > 0) WinEndShow();
  if (shares) bar.ShowShareWindow();

  // A share window has its own pause, then any other win, then none.
  const double pause = shares ? times.autoWinOnShareWaitTime : win > 0 ? times.autoWinWaitTime : times.autoNoneWaitTime;
  const double end = engine().clock().gameTime() + pause;
  // Set before the wait, as `OnAutoWinPlaySkip` ends the pause by clearing it.
  autoWait_ = true;
  co_await until([this, end] { return !autoWait_ || engine().clock().gameTime() >= end; });
}

void SML_LightManager::OnStopAuto() {
  // Leaving auto-spin cuts the pause short just when a win is blinking and the run had been
  // stopped early.
  if (blinking_.isRunning() && wasStopped_) OnAutoWinPlaySkip();
}

void SML_LightManager::WinEndShow() {
  // `autoPause` and `finish` may both come here for one win; the second call must not start the
  // tune and the blinking again.
  if (blinking_.isRunning()) return;
  game_->audioController->StopEffect();
  game_->audioController->loopOneOf("win", winTunes);
  game_->bet->WinShow(game_->reply().winNum);
  blinking_ = run(ShineFinalWin(), Follow::GameTime);
}

// Dims the parent of the lights, so the lamps keep their own alpha. It doesn't end by itself;
// `NoShine` stops it through `blinking_`.
Routine SML_LightManager::ShineFinalWin() {
  for (;;) {
    co_await seconds(game_->board.winStillShineRate);
    widget_->setAlpha(Lamps::min);
    co_await seconds(game_->board.winStillShineBlackRate);
    widget_->setAlpha(Lamps::max);
  }
}

void SML_LightManager::NoShine() {
  blinking_.stop();
  // The blinking may have been stopped in its dark half, which would leave the lights dim.
  widget_->setAlpha(Lamps::max);
}
