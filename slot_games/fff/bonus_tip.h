// While an activity runs for this game and room, a tip tells whether the chosen bet earns its bonus.
//
// It is decided when the player sits down and at each change of the bet, and keeps its look in between. One that was
// decided shortly before the activity's end hides itself then.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"

#include <optional>

class FFF_BonusTip : public Component {
public:
  static void describe(ClassTable<FFF_BonusTip>& table);

  Hook<bool()> CanShowTip;

  void InitBonusTip(const std::string& gameID, int level);
  void CheckBonus(int level);
  void CloseBonusTip() { node().hide(); }

  void step() override;

private:
  Ref<Node> bonusLook_, commonLook_;
  std::string gameID_;
  int activityExpire_ = -1;     // server time
  std::optional<int> timeOut_;  // likewise
};
