/*
 * Holds the fish that are in the water and draws them from a pool with one set for each kind.
 * `Deliver` takes a fish out, sets it up on its path and starts it; from then on the fish moves
 * itself and comes back through `OnFishSwimFinish`, whatever ended its swim. The screen's area
 * reports colliders that cross its edge, which are passed on to the fish that own them. Item fish
 * use the searches to find what is around them.
 */
#include "fishing/fish/aquarium.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/motion/overlap.h"
#include "engine/motion/tween.h"
#include "fishing/scene/fishing_scene_manager.h"
#include "fishing/session/fishing_session.h"

void FishingAquarium::describe(ClassTable<FishingAquarium>& table) {
  table.field("fishes", &FishingAquarium::fishes_)
      .field("InScreen", &FishingAquarium::InScreen_)
      .field("tweenShine", &FishingAquarium::tweenShine_);
}

void FishingAquarium::created() {
  // A file that can't be read becomes an empty text, so it ends in the same log message as one
  // that can't be parsed.
  const JSON document = JSON::Parse(engine().content().read("sea.json", node().bundle()).value_or(""));
  if (!document) logError("the chart of the sea can't be read");
  chart = SeaChart(document);
  after(0, [this] { pool_.fill(*fishes_, 4); });
  // Makes the two listeners for the edge. Colliders that belong to no fish are ignored.
  const auto tell = [](bool enters) {
    return [enters](Node& other) {
      if (FishingFish* fish = FishingFish::owning(other)) fish->crossScreenEdge(other, enters);
    };
  };
  InScreen_->entered.add(*this, tell(true));
  InScreen_->left.add(*this, tell(false));
}

FishingFish* FishingAquarium::find(const std::string& id) const {
  const auto found = std::ranges::find(curFishes_, id, &FishingFish::id);
  return found == curFishes_.end() ? nullptr : *found;
}

// With no fish at all, `all_of` is true, so the answer is false.
bool FishingAquarium::hasLiving() const { return !std::ranges::all_of(curFishes_, &FishingFish::isDead); }

void FishingAquarium::Deliver(const FishRecord& record, std::int64_t timestamp) {
  // Begun at 1000 with a duration of 8000, a fish delivered at 9000 or later has already left, and
  // its group is reported without a fish being taken.
  if (timestamp >= record.begin + chart.Speed2Duration(record.type, record.speed)) return reportEscape(record.groupID);
  const SeaChart::Kind* kind = chart.kind(record.fish);
  // An id that is already swimming is dropped, so a record delivered twice doesn't make a second
  // fish.
  FishingFish* fish = kind && !find(record.id) ? pool_.Get(kind->name) : nullptr;
  if (!fish) return;
  fish->id = record.id;
  // Set before `Setup`, which reads the kind's interval for scripted paths.
  fish->kind = *kind;
  // Entered before `Setup`, so that a failure can take the normal way out: `OnSwimFinish` removes
  // the fish from the list and returns it to the pool.
  curFishes_.push_back(fish);
  if (!fish->Setup(record, timestamp)) return fish->OnSwimFinish();
  fish->node().show();
  fish->StartSwim();
}

void FishingAquarium::reportEscape(const std::string& groupID) {
  // During a wave no escapes are queued.
  if (!fsm().game.isWaving) fsm().fishingMgr->queues.addEscape(groupID);
}

void FishingAquarium::OnFishSwimFinish(FishingFish& fish) {
  std::erase(curFishes_, &fish);
  pool_.Recycle(fish);
}

void FishingAquarium::RecycleAll() {
  // Walks the copy that `curFishes` returns, because each `OnSwimFinish` erases from the list
  // itself.
  for (FishingFish* fish : curFishes()) fish->OnSwimFinish();
  if (!tweenShine_) return;
  tweenShine_->stop();
  tweenShine_->node().setAlpha(0);
}

void FishingAquarium::suspendedChanged(bool suspended) {
  if (suspended) return;
  // The clock learns of the time away only with the next frame.
  after(0, [this] {
    // Fish whose time ran out meanwhile leave the list during this loop; the rest jump to where
    // they should be by now.
    for (FishingFish* fish : curFishes()) fish->Sync(fsm().fishingMgr->timestamp(), true);
  });
}

std::vector<FishingFish*> FishingAquarium::FishesInScreen(const FishingFish& target) const {
  std::vector<FishingFish*> found = curFishes_;
  std::erase_if(found, [&](const FishingFish* fish) { return fish == &target || !fish->inScreen(); });
  return found;
}

std::vector<FishingFish*> FishingAquarium::ScanFishes(const FishingFish& target, Vec2 origin, float radius) const {
  std::vector<FishingFish*> found = FishesInScreen(target);
  std::erase_if(found, [&](const FishingFish* fish) {
    // Measured to the fish's node, not to its colliders; a fish at exactly the radius is still
    // included.
    return fish->fishType() == FishType::ITEM || (fish->node().position() - origin).length() > radius;
  });
  for (FishingFish* fish : found) fish->SetRed();
  return found;
}

void FishingAquarium::ShowShine() {
  if (!tweenShine_) return;
  tweenShine_->restart();
  tweenShine_->play();
}
