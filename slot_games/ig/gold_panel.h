// The plaques above the reels in the free games of IG: what the gold coins that won them are worth, and in the second
// kind, what all coins have won so far.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/text/label.h"
#include "slot_games/ig/coins.h"

class IG_FreeGame : public Component {
public:
  static void describe(ClassTable<IG_FreeGame>& table) {
    table.field("fgGoldObj0", &IG_FreeGame::fgGoldObj0_)
        .field("fgGoldObj1", &IG_FreeGame::fgGoldObj1_)
        .field("fgGoldLab0", &IG_FreeGame::fgGoldLab0_)
        .field("fgGreenLab", &IG_FreeGame::fgGreenLab_)
        .field("fgGoldLab", &IG_FreeGame::fgGoldLab_)
        .field("addGoldAni", &IG_FreeGame::addGoldAni_);
  }

  void init(double nowGold, bool locksCoins, const TextTable& texts) {
    gold_ = nowGold;
    for (const auto& label : {fgGoldLab0_, fgGreenLab_, fgGoldLab_}) label->setText(SetScatterNum(gold_, texts));
    fgGoldObj0_->setShown(!locksCoins);
    fgGoldObj1_->setShown(locksCoins);
    addGoldAni_->hide();
  }
  void SetGold(double added, const TextTable& texts) {
    gold_ += added;
    fgGoldLab_->setText(SetScatterNum(gold_, texts));
    addGoldAni_->hide();
    addGoldAni_->show();
  }
  void CloseGoldUI() {
    fgGoldObj0_->hide();
    fgGoldObj1_->hide();
  }

private:
  Ref<Node> fgGoldObj0_, fgGoldObj1_, addGoldAni_;
  Ref<Label> fgGoldLab0_, fgGreenLab_, fgGoldLab_;
  double gold_ = 0;
};
