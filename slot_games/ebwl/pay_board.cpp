/*
 * Paints the pay table: payText words a pay, an item shows it with its light, mark and burst, and
 * the controller passes a run's results on to the items. No flags are kept: whether an item is lit
 * or marked is read back from its nodes. So the nodes are switched first and paintPay follows, to
 * choose between the plain and the golden pay.
 */
#include "slot_games/ebwl/pay_board.h"

#include "engine/text/format.h"
#include "engine/text/label.h"

// Item 0 keeps the given format at any size. For another item 1500 becomes "1.5 k", while 999 is
// still written by the format.
std::string payText(int item, double pay, const std::string& format) {
  constexpr double thousand = 1000;
  return item != 0 && pay >= thousand ? formatText("{0:0.####} k", pay / thousand) : formatNumber(pay, format);
}

// ---- one item

void EBWL_PayItem::describe(ClassTable<EBWL_PayItem>& table) {
  using Self = EBWL_PayItem;
  table.field("winLabel", &Self::winLabel_)
      .field("goldWinLabel", &Self::goldWinLabel_)
      .field("doubleLabel", &Self::doubleLabel_)
      .field("frame", &Self::frame_)
      .field("flash", &Self::flash_)
      .field("mark", &Self::mark_)
      .field("markFlash", &Self::markFlash_)
      .field("burst", &Self::burst_)
      .field("doubleStr", &Self::doubleStr_);
}

void EBWL_PayItem::setPay(const std::string& text) {
  winLabel_->setText(text);
  goldWinLabel_->setText(text);
}

void EBWL_PayItem::setLight(Light light) {
  frame_->setShown(light != Light::Off);
  flash_->setShown(light == Light::Flashing);
  paintPay();
}

void EBWL_PayItem::SetDoubleNum(int value) {
  doubleLabel_->setText(formatText(doubleStr_, value));
  mark_->setShown(value != 0);
  // Must follow the change of mark_, since the gold depends on it: after a value of 0 the pay is
  // golden only if the item is lit.
  paintPay();
}

// An item without a mark does not flash, so ShowWin can ask it of each winner.
void EBWL_PayItem::flashMark(bool flashes) { markFlash_->setShown(flashes && mark_->isShown()); }

void EBWL_PayItem::paintPay() {
  const bool isGolden = mark_->isShown() || isLit();
  goldWinLabel_->node().setShown(isGolden);
  winLabel_->node().setShown(!isGolden);
}

// ---- all of them

void EBWL_PayOutObjController::describe(ClassTable<EBWL_PayOutObjController>& table) {
  using Self = EBWL_PayOutObjController;
  table.field("items", &Self::items_)
      .field("highLightSeconds", &Self::highLightSeconds_)
      .field("burstSeconds", &Self::burstSeconds_);
}

void EBWL_PayOutObjController::ResetWinLabelNum(const std::vector<double>& magnification, double lineBet) {
  // The shorter list sets the limit, so a table with fewer pays leaves the remaining items as they
  // were.
  for (int item = 0; item < std::min(std::ssize(items_), std::ssize(magnification)); ++item) {
    items_[item]->setPay(payText(item, magnification[item] * lineBet, SlotGameData::totalwinFormat()));
  }
}

void EBWL_PayOutObjController::SetAllDoubleNum(const ebwl::Marks& marks) {
  for (std::size_t item = 0; item < items_.size(); ++item) items_[item]->SetDoubleNum(marks.at(item));
}

void EBWL_PayOutObjController::ShowWin(ebwl::Items winning) {
  for (std::size_t item = 0; item < items_.size(); ++item) {
    if (!winning.test(item)) continue;
    items_[item]->setLight(EBWL_PayItem::Light::Flashing);
    items_[item]->flashMark(true);
  }
}

void EBWL_PayOutObjController::StillOpen() {
  for (const auto& item : items_) {
    if (item->isLit()) item->setLight(EBWL_PayItem::Light::On);
  }
}

Routine EBWL_PayOutObjController::CheckDifferentToShow(const ebwl::Run& current) {
  for (std::size_t item = 0; item < items_.size(); ++item) {
    if (current.payOutObj.test(item)) items_[item]->flashMark(false);
    items_[item]->setBurst(current.addHaveChange.test(item));
  }
  // The values change under the burst: with the defaults after 0.15 seconds, and the bursts go
  // 0.35 later, at 0.5.
  co_await seconds(highLightSeconds_);
  SetAllDoubleNum(current.addPosAry);
  co_await seconds(burstSeconds_ - highLightSeconds_);
  for (const auto& item : items_) item->setBurst(false);
}

void EBWL_PayOutObjController::Init() {
  for (const auto& item : items_) item->setLight(EBWL_PayItem::Light::Off);
}

void EBWL_PayOutObjController::WaitNextSpinClose() {
  // The marks themselves stay, and keep their pays golden.
  Init();
  for (const auto& item : items_) {
    item->flashMark(false);
    item->setBurst(false);
  }
}
