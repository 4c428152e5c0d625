/*
 * Plays a spin by shrinking and growing tiles in place. start() runs play(), which for a new spin
 * shrinks the whole board and grows it again, and for a refill grows back what SetBomb() has
 * collapsed. The flag isCollapsed joins the two halves: whatever shrinks a tile away sets it,
 * SetComboSpr() grows the tiles that carry it, and SetSpr() clears it. Install() must come first,
 * as it makes the tiles and keeps the scene that supplies reply and speed.
 */
#include "slot_games/bsfk/tiles.h"

#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/layouts/layout.h"
#include "engine/motion/tweens.h"
#include "engine/time/clock.h"
#include "engine/time/random.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot_games/bsfk/scene.h"

namespace {

constexpr int kindsAtEntry = 7;

bool CanOpen(int symbol) { return symbol == 0 || bsfk::isBonusItem(symbol) || symbol >= bsfk::apIDX; }

}  // namespace

void BSFK_ScaleController::describe(ClassTable<BSFK_ScaleController>& table) {
  using Self = BSFK_ScaleController;
  table.field("tile", &Self::tile_)
      .field("toSmallCurve", &Self::toSmallCurve_)
      .field("spinToBigCurve", &Self::spinToBigCurve_)
      .field("collectionCurve", &Self::collectionCurve_)
      .field("fastDuration", &Self::fastDuration_)
      .field("comboDuration", &Self::comboDuration_)
      .field("restSeconds", &Self::restSeconds_)
      .field("swollen", &Self::swollen_)
      .field("itemFrames", &Self::itemFrames_)
      .field("mFPS", &Self::mFPS_);
}

void BSFK_ScaleController::Install(SlotScene& scene) {
  scene_ = &dynamic_cast<BSFK_SSManager&>(scene);
  // Tiles are appended in cell order, so an index into tiles_ is the cell number everywhere below.
  for (int cell = 0; cell < bsfk::cells; ++cell) {
    Node& copy = copyOf(*tile_);
    copy.setName("tile_" + std::to_string(cell));
    copy.setPosition(centreOf(cell));
    copy.show();
    tiles_.push_back({copy.get<Sprite>(), copy.find("item")->get<Sprite>()});
  }
  show({});
}

Vec2 BSFK_ScaleController::centreOf(int cell) const {
  return CellGrid{node().size(), bsfk::side, bsfk::side}.centreOf(cell);
}

std::vector<int> BSFK_ScaleController::symbols() const {
  std::vector<int> all;
  for (const Tile& tile : tiles_) all.push_back(tile.symbol);
  return all;
}

void BSFK_ScaleController::show(const std::vector<int>& symbols) {
  // A roll still under way would otherwise go on to resize the tiles and put its own symbols over
  // these.
  stopRoutines();
  for (int cell = 0; cell < bsfk::cells; ++cell) {
    // A list that is not empty must have an entry for each cell.
    SetSpr(cell, symbols.empty() ? engine().random().whole(0, kindsAtEntry) : symbols[cell]);
    scaleTo(cell, 1, 0, {});
  }
}

void BSFK_ScaleController::SetSpr(int cell, int symbol) {
  Tile& tile = tiles_[cell];
  tile.symbol = symbol;
  tile.isCollapsed = false;
  tile.sprite->setPicture(symbolPicture(symbol));
  tile.item->node().setShown(CanOpen(symbol));
}

void BSFK_ScaleController::scaleTo(int cell, float scale, double seconds, const Curve& curve) {
  Node& tile = tiles_[cell].sprite->node();
  tile.get<TweenScale>()->curve = curve;
  TweenScale::begin(tile, Vec3{scale, scale, 1}, seconds);
}

void BSFK_ScaleController::SetBomb(int cell) {
  // The flag makes the next SetComboSpr() grow this tile again; scale 0 alone would leave it
  // unseen.
  tiles_[cell].isCollapsed = true;
  scaleTo(cell, 0, 0, {});
}

// ---- new symbols

void BSFK_ScaleController::start(const SpinData&) { run(play()); }

Routine BSFK_ScaleController::play() {
  const bsfk::Run& current = scene_->reply().currentRun();
  if (current.isRefill) co_await SetComboSpr(current.first_reels);
  else co_await roll();
  // Only normal speed gets this pause; fast and god speed go straight on to atRest().
  if (scene_->IsNormalSpeed()) co_await seconds(restSeconds_);
  atRest();
}

Routine BSFK_ScaleController::roll() {
  scene_->sounds().playSpin();
  for (int cell = 0; cell < bsfk::cells; ++cell) {
    // Marking the whole board makes SetComboSpr() grow each tile, not just those of an earlier
    // blast.
    tiles_[cell].isCollapsed = true;
    scaleTo(cell, 0, fastDuration_, toSmallCurve_);
  }
  co_await seconds(fastDuration_);
  co_await SetComboSpr(scene_->reply().currentRun().first_reels);
}

Routine BSFK_ScaleController::SetComboSpr(std::vector<int> symbols) {
  // With the default values this is 0.3 / 2 = 0.15 seconds at god speed and 0.3 otherwise.
  const double duration = comboDuration_ / scene_->blastSpeed();
  scene_->sounds().playStop("Down");
  for (int cell = 0; cell < bsfk::cells; ++cell) {
    // The flag has to be read before SetSpr(), which clears it. Tiles that did not collapse keep
    // their size and just take their symbol.
    if (tiles_[cell].isCollapsed) scaleTo(cell, 1, duration, spinToBigCurve_);
    SetSpr(cell, symbols[cell]);
  }
  co_await seconds(duration);
}

void BSFK_ScaleController::step() {
  // Without frames the remainder below would divide by zero.
  if (itemFrames_.empty()) return;
  itemTime_ += engine().clock().frameTime();
  // One time serves all tiles, which keeps them in step. At 12 frames a second, 0.5 seconds gives
  // 6, and with 4 frames 6 % 4 picks frame 2.
  const std::string& frame = itemFrames_[static_cast<std::size_t>(itemTime_ * mFPS_) % itemFrames_.size()];
  for (const Tile& tile : tiles_) {
    if (tile.item->node().isShown() && tile.item->picture() != frame) tile.item->setPicture(frame);
  }
}
