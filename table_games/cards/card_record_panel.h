// The results of the shoe at a card table: as beads or, after a tap, as counts and shares.
//
// Each child of "rows" counts the wins of one area, in the order of their numbers. Those beyond the game's are hidden.
#pragma once

#include "engine/layouts/component_class.h"
#include "table_games/cards/card_record.h"

class BeadPlate;
class Label;

class CardRecordPanel : public Component {
public:
  static void describe(ClassTable<CardRecordPanel>& table);

  // `isNew`: the last result has just been shown, and may blink.
  void showHistory(int round, const CardHistory& history, bool isNew);
  void targetToIconView() { showView(true); }

private:
  void clickChangeView() { showView(!iconView_->isShown()); }
  void showView(bool isIconView);
  void showCount(Node& row, int area, const CardHistory& history);

  Ref<Node> iconView_, infoView_;
  Ref<BeadPlate> beads_;
  Ref<Label> roundNum_lab_;
  std::vector<Ref<Node>> rows_;
};
