#include "shell/effects/partical_manager.h"

#include "engine/motion/particles.h"

namespace {

void forEmitters(const Node& set, const std::function<void(Particles&)>& act) {
  if (auto* emitter = set.get<Particles>()) act(*emitter);
  for (const Node* child : set.children()) forEmitters(*child, act);
}

}  // namespace

Ref<ParticalManager> ParticalManager::singleton;

void ParticalManager::describe(ClassTable<ParticalManager>& table) {
  table.field("camera_tran", &ParticalManager::camera_tran)
      .field("rotate", &ParticalManager::rotate)
      .field("ParticalObject_tran", &ParticalManager::ParticalObject_tran)
      .field("winFireWorkSmall_obj", &ParticalManager::winFireWorkSmall_obj)
      .field("coinBig_obj", &ParticalManager::coinBig_obj)
      .field("coinFountain_obj", &ParticalManager::coinFountain_obj)
      .field("dimand_obj", &ParticalManager::dimand_obj)
      .field("star_obj", &ParticalManager::star_obj)
      .field("gem_obj", &ParticalManager::gem_obj);
}

void ParticalManager::open(Sets ParticalManager::* effect, int type, bool restart) {
  if (!singleton) return;
  const auto place = static_cast<std::size_t>(type);
  const Sets& sets = (*singleton).*effect;
  if (place < singleton->rotate.size()) singleton->camera_tran->setAngles(singleton->rotate[place]);
  for (std::size_t i = 0; i < sets.size(); ++i) sets[i]->setShown(i == place);
  if (place >= sets.size()) return;
  forEmitters(*sets[place], [&](Particles& emitter) {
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

void ParticalManager::CloseAll() {
  if (!singleton) return;
  for (Node* set : singleton->ParticalObject_tran->children()) set->hide();
}
