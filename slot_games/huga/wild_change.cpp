/*
 * Repaints winning wilds as the symbol they complete, and paints them back later. `Install` must
 * come first, as it sets the scene and makes one puff for each cell. The changed cells gather over
 * several groups in `haveChangeWild_`, from which `CloseChange` restores them.
 */
#include "slot_games/huga/wild_change.h"

#include "engine/layouts/layout.h"
#include "engine/motion/particles.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/show_clips.h"
#include "slot_games/huga/prize_groups.h"

#include <algorithm>

void HUGA_WildChangeAni::Install(SlotScene& scene) {
  scene_ = &scene;
  const CellGrid grid{node().size(), scene.settings().reels, scene.settings().rows};
  for (int cell = 0; cell < scene.settings().cells(); ++cell) {
    Node& copy = copyOf(*puff_);
    copy.setPosition(grid.centreOf(cell));
    copy.show();
    puffs_.emplace_back(copy);
  }
}

Routine HUGA_WildChangeAni::PlayAni(const Mydict& group) {
  scene_->highlights().close();
  scene_->highlights().showCells({.pos = group.wildpos});
  scene_->sounds().playEffect("change_before");
  // The cue keeps a reference, so the group must outlive the clip.
  std::vector<ShowClips::Cue> cues{{"change", [this, &group] { change(group); }}};
  co_await scene_->clips().play("wildChange", std::move(cues));
}

void HUGA_WildChangeAni::change(const Mydict& group) {
  // `plate` keeps the symbols of all other cells for the repaint, while `changed` has only the new
  // faces, for the highlights.
  std::vector<int> plate = scene_->plate().symbols(), changed(plate.size(), -1);
  for (int cell = 0; cell < std::ssize(plate); ++cell) {
    if (group.wildpos[cell] < 0) continue;
    plate[cell] = changed[cell] = group.winItem;
    // A wild may change again for a later group; listed once, it gets one puff at the end.
    if (std::ranges::count(haveChangeWild_, cell) == 0) haveChangeWild_.push_back(cell);
    puffAt(cell);
  }
  scene_->highlights().close();
  scene_->plate().show(plate);
  scene_->highlights().showCells({.pos = changed});
}

Routine HUGA_WildChangeAni::PlayChangeEnd() {
  scene_->highlights().close();
  if (!haveChangeWild_.empty()) scene_->sounds().playEffect("change_after");
  // The puffs come before `CloseChange`, which empties the list.
  for (const int cell : haveChangeWild_) puffAt(cell);
  CloseChange();
  co_await scene_->clips().play("changeEnd");
}

void HUGA_WildChangeAni::CloseChange() {
  if (haveChangeWild_.empty()) return;
  std::vector<int> plate = scene_->plate().symbols();
  // Only cells that held a wild get into the list, so each goes back to the wild without its old
  // symbol being stored.
  for (const int cell : std::exchange(haveChangeWild_, {})) plate[cell] = scene_->settings().wild;
  scene_->plate().show(plate);
}

void HUGA_WildChangeAni::puffAt(int cell) { puffs_[cell]->get<Particles>()->play(); }
