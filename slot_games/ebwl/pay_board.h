// The pay table beside the tiles. Each item tells what it pays at the present bet, and may carry a mark.
//
// The pay is golden while its item has a mark or wins. A winning item flashes in its frame during the show of its run,
// and stays lit until the next. Its mark flashes on, until a burst gives it a new value or the round ends.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot_games/ebwl/runs.h"

class Label;

class EBWL_PayItem : public Component {
public:
  enum class Light { Off, Flashing, On };
  static void describe(ClassTable<EBWL_PayItem>& table);

  void setPay(const std::string& text);
  void setLight(Light light);
  bool isLit() const { return frame_->isShown(); }
  void SetDoubleNum(int value);  // 0 takes the mark away
  void flashMark(bool flashes);
  void setBurst(bool shown) { burst_->setShown(shown); }

private:
  void paintPay();

  Ref<Label> winLabel_, goldWinLabel_, doubleLabel_;
  Ref<Node> frame_, flash_, mark_, markFlash_, burst_;
  std::string doubleStr_ = "×{0}";
};

class EBWL_PayOutObjController : public Component {
public:
  static void describe(ClassTable<EBWL_PayOutObjController>& table);

  void ResetWinLabelNum(const std::vector<double>& magnification, double lineBet);
  void SetAllDoubleNum(const ebwl::Marks& marks);

  void ShowWin(ebwl::Items winning);
  void StillOpen();
  // Bursts over the items whose marks the run has set; they change in the middle of it.
  Routine CheckDifferentToShow(const ebwl::Run& current);
  void Init();               // no item is lit
  void WaitNextSpinClose();  // and no mark flashes or bursts

private:
  std::vector<Ref<EBWL_PayItem>> items_;
  double highLightSeconds_ = 0.15, burstSeconds_ = 0.5;
};

// What stands beside an item. All but the first count in thousands from 1,000 on.
std::string payText(int item, double pay, const std::string& format);
