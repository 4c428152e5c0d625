// The monkeys that stand on locked reels until the round is over. One jumps onto his reel as that lands; its child
// "wildBG", the blaze behind him, is lit later and only once.
#pragma once

#include "engine/layouts/component_class.h"

class SBHZ_WildBGAni : public Component {
public:
  static void describe(ClassTable<SBHZ_WildBGAni>& table) { table.field("monkeys", &SBHZ_WildBGAni::monkeys_); }

  void OpenRollStopMonkey(int reel) { monkeys_.at(reel)->show(); }
  bool IsLock(int reel) const { return monkeys_.at(reel)->isShown(); }

  // Lights the blaze of each monkey who has none yet, and tells whether there was one.
  bool Show() {
    bool lit = false;
    for (const auto& monkey : monkeys_) {
      if (!monkey->isShown() || wildBG(*monkey).isShown()) continue;
      wildBG(*monkey).show();
      lit = true;
    }
    return lit;
  }

  void Close() {
    for (const auto& monkey : monkeys_) {
      wildBG(*monkey).hide();
      monkey->hide();
    }
  }

private:
  static Node& wildBG(const Node& monkey) { return *monkey.find("wildBG"); }

  std::vector<Ref<Node>> monkeys_;  // one for each reel
};
