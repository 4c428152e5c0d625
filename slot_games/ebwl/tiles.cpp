/*
 * Shows the plate as nine tile nodes that keep their cells, and moves them so that tiles seem to
 * fall through the grid. MJMask, shine and turnAway work on the winners, and turnAway notes their
 * cells in posIsNull_. The next start reads that to find where tiles come from, paints the new
 * symbols, lifts the nodes to their sources and lets fall drop them in turn. Once the last has
 * landed, atRest is called.
 */
#include "slot_games/ebwl/tiles.h"

#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/layouts/layout.h"
#include "engine/motion/tweens.h"
#include "engine/time/random.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot_games/ebwl/scene.h"

namespace {

constexpr int firstAtEntry = 2;  // the dearest symbols are not among those of a plate that nobody has played
constexpr Colour lightColor{1, 1, 1};

void moveTo(Node& tile, float y, double seconds, const Curve& curve) {
  tile.get<TweenY>()->curve = curve;
  TweenY::begin(tile, y, seconds);
}

}  // namespace

void EBWL_MJController::describe(ClassTable<EBWL_MJController>& table) {
  using Self = EBWL_MJController;
  table.field("tile", &Self::tile_)
      .field("playIndex", &Self::playIndex_)
      .field("rate", &Self::rate_)
      .field("commonDuration", &Self::commonDuration_)
      .field("fastDuration", &Self::fastDuration_)
      .field("DownCurve", &Self::DownCurve_)
      .field("bufferCurve", &Self::bufferCurve_)
      .field("sink", &Self::sink_)
      .field("blackColor", &Self::blackColor_);
}

void EBWL_MJController::Install(SlotScene& scene) {
  scene_ = &dynamic_cast<EBWL_SSManager&>(scene);
  for (int cell = 0; cell < ebwl::cells; ++cell) {
    Node& copy = copyOf(*tile_);
    copy.setName("tile_" + std::to_string(cell));
    copy.setPosition(CellGrid{node().size(), ebwl::side, ebwl::side}.centreOf(cell));
    copy.show();
    // Only the face is kept; tileAt finds the tile as its parent, so "face" must be a direct child
    // of the template.
    faces_.emplace_back(copy.find("face")->get<Sprite>());
  }
  show({});
}

double EBWL_MJController::Duration() const { return scene_->bar().GodSpeed() ? fastDuration_ : commonDuration_; }

// Cell -1 lies above the grid, out of sight.
float EBWL_MJController::heightOf(int cell) const {
  const CellGrid grid{node().size(), ebwl::side, ebwl::side};
  // In a grid 300 high with cells of 100, cell -1 is at 150 + 100 = 250.
  return cell >= 0 ? grid.centreOf(cell).y : grid.size.y / 2 + grid.cellSize().y;
}

Node& EBWL_MJController::tileAt(int cell) const { return *faces_.at(cell)->node().parent(); }

void EBWL_MJController::show(const std::vector<int>& symbols) {
  // A fall under way must end first, or it would go on moving tiles that are put in place here.
  stopRoutines();
  plate_ = symbols;
  while (std::ssize(plate_) < ebwl::cells) plate_.push_back(engine().random().whole(firstAtEntry, ebwl::symbolKinds));
  posIsNull_.reset();
  ResetMJColor();
  for (int cell = 0; cell < ebwl::cells; ++cell) {
    faces_[cell]->setPicture(symbolPicture(plate_[cell]));
    // Undoes turnAway, which leaves the faces of the winners at width 0.
    TweenScale::begin(faces_[cell]->node(), Vec3{1, 1, 1}, 0);
    tileAt(cell).find("back")->hide();
    moveTo(tileAt(cell), heightOf(cell), 0, {});
  }
}

// ---- falling

// Each cell keeps its node: that goes to where its tile comes from, and waits there for its turn.
void EBWL_MJController::start(const SpinData&) {
  const bool isFirst = scene_->reply().now_times() == 0;
  // Has to come before show, which clears posIsNull_. In the first run all nine cells count as
  // empty, so each source is -1 and the whole plate falls from above.
  const auto sources = ebwl::sourcesAfter(isFirst ? ebwl::Cells().set() : posIsNull_);
  show(scene_->reply().currentRun().reels);
  for (int cell = 0; cell < ebwl::cells; ++cell) moveTo(tileAt(cell), heightOf(sources[cell]), 0, {});
  isDown9_ = true;
  run(fall(sources));
}

Routine EBWL_MJController::fall(std::array<int, ebwl::cells> sources) {
  for (const int cell : playIndex_) {
    co_await seconds(rate_);
    // A tile that stays put still uses up its turn, so the rhythm does not depend on which cells
    // were emptied.
    if (sources.at(cell) != cell) run(drop(cell));
  }
  if (scene_->reply().isLastRun()) co_await scene_->round().showGoodTimeReward();
  // The last drop needs one duration to fall and one to bounce, 0.4 seconds at the common default.
  co_await seconds(2 * Duration());
  atRest();
}

Routine EBWL_MJController::drop(int cell) {
  const double duration = Duration();
  moveTo(tileAt(cell), heightOf(cell) - sink_, duration, DownCurve_);
  co_await seconds(duration);
  // The exchange lets the first landing after a start play the sound and keeps the others silent.
  if (std::exchange(isDown9_, false)) scene_->sounds().playStop(scene_->bar().GodSpeed() ? "GODSPEEDDOWNX9" : "DOWNX9");
  moveTo(tileAt(cell), heightOf(cell), duration, bufferCurve_);
}

// ---- a win

void EBWL_MJController::MJMask(ebwl::Cells winning) {
  for (int cell = 0; cell < ebwl::cells; ++cell) {
    faces_[cell]->setColour(winning[cell] ? lightColor : blackColor_);
    tileAt(cell).find("frame")->setShown(winning[cell]);
  }
}

void EBWL_MJController::ResetMJColor() {
  for (int cell = 0; cell < ebwl::cells; ++cell) {
    faces_[cell]->setColour(lightColor);
    for (const char* part : {"frame", "shine"}) tileAt(cell).find(part)->hide();
  }
}

void EBWL_MJController::shine(ebwl::Cells winning) {
  for (int cell = 0; cell < ebwl::cells; ++cell) tileAt(cell).find("shine")->setShown(winning[cell]);
}

// The face turns to its edge; the back takes over from there, and goes up in petals.
Routine EBWL_MJController::turnAway(ebwl::Cells winning) {
  const double duration = Duration();
  posIsNull_ = winning;
  ResetMJColor();
  for (int cell = 0; cell < ebwl::cells; ++cell) {
    if (winning[cell]) TweenScale::begin(faces_[cell]->node(), Vec3{0, 1, 1}, duration);
  }
  co_await seconds(duration);
  for (int cell = 0; cell < ebwl::cells; ++cell) {
    Node& back = *tileAt(cell).find("back");
    back.getInDescendants<TweenScale>()->duration = 2 * duration;
    back.setShown(winning[cell]);
  }
  // With the default of 0.2 the whole turn takes 0.2 + 0.4 = 0.6 seconds.
  co_await seconds(2 * duration);
}
