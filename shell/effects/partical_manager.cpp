/*
 * Opens and closes the particle sets of the one registered manager. A pointer to member tells
 * open() and close() which effect's list to work on, and `type` picks the set in it. Without a
 * manager the calls do nothing.
 */
#include "shell/effects/partical_manager.h"

#include "engine/motion/particles.h"

namespace {

// Takes the emitter on the node itself first, then goes down through its children at every depth.
void forEmitters(const Node& set, const std::function<void(Particles&)>& act) {
  if (auto* emitter = set.get<Particles>()) act(*emitter);
  for (const Node* child : set.children()) forEmitters(*child, act);
}

}  // namespace

Ref<ParticalManager> ParticalManager::singleton;

void ParticalManager::describe(ClassTable<ParticalManager>& table) {
  table.field("camera_tran", &ParticalManager::camera_tran_)
      .field("rotate", &ParticalManager::rotate_)
      .field("ParticalObject_tran", &ParticalManager::ParticalObject_tran_)
      .field("winFireWorkSmall_obj", &ParticalManager::winFireWorkSmall_obj_)
      .field("coinBig_obj", &ParticalManager::coinBig_obj_)
      .field("coinFountain_obj", &ParticalManager::coinFountain_obj_)
      .field("dimand_obj", &ParticalManager::dimand_obj_)
      .field("star_obj", &ParticalManager::star_obj_)
      .field("gem_obj", &ParticalManager::gem_obj_);
}

void ParticalManager::open(Sets ParticalManager::* effect, int type, bool restart) {
  if (!singleton) return;
  // A negative type becomes a huge index: nothing turns, every set of the effect is hidden, and
  // the function returns. Type 1 with the default angles turns the camera node to 90 degrees and
  // shows the second set.
  const auto place = static_cast<std::size_t>(type);
  const Sets& sets = (*singleton).*effect;
  if (place < singleton->rotate_.size()) singleton->camera_tran_->setAngles(singleton->rotate_[place]);
  for (std::size_t i = 0; i < sets.size(); ++i) sets[i]->setShown(i == place);
  if (place >= sets.size()) return;
  forEmitters(*sets[place], [&](Particles& emitter) {
    // Effects opened with `restart` lose the particles of their last run first; the others go on
    // emitting among those still in the air.
    if (restart) emitter.clear(), emitter.stop();
    emitter.setEmitting(true);
  });
}

void ParticalManager::close(Sets ParticalManager::* effect, bool closeOBJ) {
  if (!singleton) return;
  for (const Ref<Node>& set : (*singleton).*effect) {
    forEmitters(*set, [](Particles& emitter) { emitter.stop(); });
    if (closeOBJ) set->hide();
  }
}

// Works on the children of the holding node, not on the lists, and hides them without stopping
// their emitters.
void ParticalManager::CloseAll() {
  if (!singleton) return;
  for (Node* set : singleton->ParticalObject_tran_->children()) set->hide();
}
