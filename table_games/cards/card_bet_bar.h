// The controls below a card table, as they are seen. What they do is `CardControls`' matter.
//
// The keys for betting come and go with the betting time, and work only while the player may bet; the chips are there
// only then. The totals and the keys that open windows always stand.
#pragma once

#include <span>

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "table_games/kit/bet.h"

class Button;
class ChipBar;
class Label;

class CardBetBar : public Component {
public:
  static void describe(ClassTable<CardBetBar>& table);

  // At a table entry, with its chips; the first is chosen.
  void reset(std::span<const Amount> chips);
  Hook<void(int index)> onClickBetBtn;

  void openView();
  void closeView();
  void setUsable(bool usable);

  // The repeat key and the double key share a place.
  void switchReBetToDouble() { showDouble(true); }
  void switchDoubleToReBet() { showDouble(false); }
  void clickCloseReBet() { reBetChoose_->hide(); }

  // So do the auto key and the one that stops auto-bet.
  void showAuto(bool isRunning, const std::string& progress);

  void setTotalBet(Amount total);
  void setTotalWin(double total);

private:
  void showDouble(bool isDouble);
  void clickReBetBtn() { reBetChoose_->setShown(!reBetChoose_->isShown()); }

  Ref<Node> keys_, reBetChoose_;
  std::vector<Ref<Button>> btns_;
  Ref<Node> reBet_btn_, double_btn_, auto_btn_, cancelAuto_btn_, autoMsg_;
  Ref<ChipBar> betBtnUI_;
  Ref<Label> totalBet_lab_, totalWin_lab_, autoMsg_lab_;
};
