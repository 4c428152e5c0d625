// The two skill buttons of the field. They show only when the game's configuration lists them, and using one changes
// nothing in play: it counts down, and cools for a while.
#pragma once

#include "fishing/common/fishing_part.h"

class Button;
class JSON;
class Label;
class UISpriteAnimationMKII;

class FishingSkillItemObject : public FishingPart {
public:
  static void describe(ClassTable<FishingSkillItemObject>& table);

  void Setup(const std::string& id, int num);  // and show it
  void Use();

  void created() override;

private:
  void setCount(int num);
  bool isColddowning() const;

  Ref<Button> btn_;
  Ref<Label> label_;
  Ref<UISpriteAnimationMKII> colddownAni_;
  std::string id_;
  int num_ = 0;
};

class FishingSkillItemManager : public Component {
public:
  static void describe(ClassTable<FishingSkillItemManager>& table);

  void Setup(const JSON& list);  // of {"id", "num"}

private:
  Ref<FishingSkillItemObject> itemIce_, itemLock_;
};
