/*
 * Shows how many free games have been played and how many there are, and swaps this banner with a
 * set of buttons so that one hides while the other shows. `Open` starts the numbers afresh, later
 * wins raise the maximum, and `Close` brings the buttons back.
 */
#include "slot/bar/slot_button_free_ui.h"

#include "engine/text/format.h"
#include "engine/text/label.h"

void SlotButtonFreeUI::describe(ClassTable<SlotButtonFreeUI>& table) {
  using Self = SlotButtonFreeUI;
  table.field("obj", &Self::obj_)
      .field("addCount_obj", &Self::addCount_obj_)
      .field("maxCount_lab", &Self::maxCount_lab_)
      .field("nowCount_lab", &Self::nowCount_lab_)
      .field("addCount_lab", &Self::addCount_lab_)
      .field("disabledBtn_objs", &Self::disabledBtn_objs_)
      .field("add_format", &Self::add_format_)
      .operation("closeAdd", &Self::closeAdd);
}

void SlotButtonFreeUI::Open(int count) {
  if (!obj_) return;
  // An addition still on show would make `addMaxCount` ignore the next one.
  closeAdd();
  setNowCount(0);
  setMaxCount(count);
  setShown(true);
}

void SlotButtonFreeUI::Close() {
  if (obj_) setShown(false);
}

void SlotButtonFreeUI::setShown(bool shown) {
  for (const Ref<Node>& button : disabledBtn_objs_) button->setShown(!shown);
  obj_->setShown(shown);
}

void SlotButtonFreeUI::setNowCount(int count) {
  if (nowCount_lab_) nowCount_lab_->setText(formatNumber(count));
}

void SlotButtonFreeUI::setMaxCount(int count) {
  maxCount_ = count;
  maxCount_lab_->setText(formatNumber(count));
}

void SlotButtonFreeUI::addMaxCount(int added, int newMaximum) {
  // With a maximum of 10, (5, 15) shows the addition and 15; the same report again changes
  // nothing, since 15 is no longer above the maximum.
  if (!obj_ || !obj_->isShown() || addCount_obj_->isShown() || newMaximum <= maxCount_) return;
  addCount_lab_->setText(formatText(add_format_, added));
  setMaxCount(newMaximum);
  addCount_obj_->show();
}

void SlotButtonFreeUI::closeAdd() {
  if (addCount_obj_) addCount_obj_->hide();
}
