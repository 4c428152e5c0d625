// The bet window: a small list of the total bet of each level, with a mark where an activity wants that bet. It also
// steps the bet for games with buttons for that; their bar may have no window.
#pragma once

#include "shell/ui/pooled_list.h"
#include "slot/bar/bar_part.h"
#include "slot/bar/bet_entry.h"

class ScrollView;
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
  void markEntries();
  void tweenEndEvent();

  Ref<Node> choose_obj_, box_, entry_;
  Ref<Tween> choose_tween_;
  Ref<ScrollView> list_;
  float margin_ = 0;  // of the box, above and below the list
  int mostSeen_ = 8;  // entries; the others are scrolled to

  PooledList<BetEntry> pool_;
  std::vector<Ref<BetEntry>> entries_;  // by bet level
  bool isOpen_ = false;
};
