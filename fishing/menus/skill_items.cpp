/*
 * Runs counted buttons: a press sends a request, and its answer starts the cooling animation and
 * takes one off the count. The animation's node doubles as the cooling flag, shown while the
 * button cools and hidden once the animation has finished. The manager hands a configured item to
 * the button for its id and passes over ids that it does not know.
 */
#include "fishing/menus/skill_items.h"

#include <algorithm>

#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "fishing/common/sprite_animation.h"
#include "fishing/scene/fishing_scene_manager.h"
#include "fishing/session/fishing_session.h"

using Skill = FishingSkillItemObject;

void Skill::describe(ClassTable<Skill>& table) {
  table.field("btn", &Skill::btn_).field("label", &Skill::label_).field("colddownAni", &Skill::colddownAni_);
}

void Skill::created() {
  btn_->click.code = [this] { Use(); };
  colddownAni_->onFinish = [this](const std::string&) { colddownAni_->node().hide(); };
}

void Skill::Setup(const std::string& id, int num) {
  id_ = id;
  setCount(num);
  node().show();
}

void Skill::setCount(int num) {
  // A count below 0 is shown as 0 and leaves the button dead, like a used-up one.
  num_ = std::max(num, 0);
  label_->setText(std::to_string(num_));
  btn_->setUsable(num_ > 0);
}

bool Skill::isColddowning() const { return colddownAni_->node().isShown(); }

void Skill::Use() {
  if (isColddowning() || num_ < 1) return;
  fsm().fishingMgr->UseSkillItem(id_, [this](int, const JSON&) {
    colddownAni_->node().show();
    colddownAni_->PlayFirst();
    setCount(num_ - 1);
  });
}

void FishingSkillItemManager::describe(ClassTable<FishingSkillItemManager>& table) {
  table.field("itemIce", &FishingSkillItemManager::itemIce_).field("itemLock", &FishingSkillItemManager::itemLock_);
}

void FishingSkillItemManager::Setup(const JSON& list) {
  for (const auto& [_, item] : list) {
    const std::string& id = item["id"].str();
    if (id == "ICE") itemIce_->Setup(id, item["num"].i());
    if (id == "LOCK") itemLock_->Setup(id, item["num"].i());
  }
}
