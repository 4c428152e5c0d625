// The bet window: a small list of the total bet of each level, with a mark where an activity wants that bet. It also
// steps the bet for games with buttons for that; their bar may have no window.
#pragma once

#include "slot/bar/bar_part.h"

class Button;
class Grid;
class Label;
class Tween;

class SlotButtonBetChooser : public BarPart {
public:
  static void describe(ClassTable<SlotButtonBetChooser>& table);

  void Install();  // at each machine
  void openBetWindow();
  void closeBetWindow();
  void close();  // at once
  bool isOpen() const { return isOpen_; }

  void clickChooseBet(int level);
  void ClickAddBet();
  void ClickLessBet();

private:
  void markChosen();
  void lookUpTips();
  void tweenEndEvent();

  Ref<Node> choose_obj_, box_;
  Ref<Tween> choose_tween_;
  Ref<Grid> grid_;
  std::vector<Ref<Button>> betBg_btn_;  // as many as the longest table has levels
  std::vector<Ref<Label>> betValue_lab_;
  std::vector<Ref<Node>> betTip_obj_;
  std::string chooseSpr_str_, noChooseSpr_str_;
  Colour chooseColour_, noChooseColour_;
  float margin_ = 0;  // of the box, above and below the entries

  bool isOpen_ = false;
};
