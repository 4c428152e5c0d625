/*
 * Asks one question at a time, going from CLOSE to IDLE to CHOOSE and back. `OpenChooseWindow`
 * keeps callback and owner, sizes the box and fills the rows. A clicked row sends its number
 * through `ChooseIDX` to `answer`, and a player who closes the window gets there too, with the
 * current row. `Close` drops the callback and makes the window ready for the next question.
 */
#include "shell/widgets/choose_object_ui.h"

#include "engine/text/label.h"
#include "engine/widgets/anchor.h"
#include "engine/widgets/button.h"
#include "shell/common/common_manager.h"

void chooseObjectItemUI::describe(ClassTable<chooseObjectItemUI>& table) {
  table.field("focus_obj", &chooseObjectItemUI::focus_obj_)
      .field("haveTip_obj", &chooseObjectItemUI::haveTip_obj_)
      .field("value_lab", &chooseObjectItemUI::value_lab_)
      .field("value2_lab", &chooseObjectItemUI::value2_lab_)
      .field("tip_lab", &chooseObjectItemUI::tip_lab_)
      .field("btnSpriteName", &chooseObjectItemUI::btnSpriteName_)
      .operation("onClickBtn", &chooseObjectItemUI::onClickBtn);
}

void chooseObjectItemUI::Init(int idx, const std::string& showString, const std::string& tipString,
                              std::function<void(int)> callback, bool setFocus) {
  idx_ = idx;
  clickEvent_ = std::move(callback);
  node().setName("choice_" + std::to_string(idx));
  if (!btnSpriteName_.empty()) {
    // With three pictures, rows 0 to 3 take pictures 0, 1, 2 and 0.
    const std::size_t turn = static_cast<std::size_t>(idx) % btnSpriteName_.size();
    node().get<Button>()->setPicture(Button::Normal, btnSpriteName_[turn]);
  }
  focus_obj_->setShown(setFocus);
  // A row without a tip shows its text in `value_lab_`; with one, `value2_lab_` and `tip_lab_` are
  // used instead.
  value_lab_->node().setShown(tipString.empty());
  haveTip_obj_->setShown(!tipString.empty());
  (tipString.empty() ? value_lab_ : value2_lab_)->setText(showString);
  tip_lab_->setText(tipString);
}

void ChooseObjectUI::describe(ClassTable<ChooseObjectUI>& table) {
  table.base<WindowBase>()
      .field("item_obj", &ChooseObjectUI::item_obj_)
      .field("box", &ChooseObjectUI::box_)
      .field("scrollview", &ChooseObjectUI::scrollview_)
      .field("mostRows", &ChooseObjectUI::mostRows_);
}

void ChooseObjectUI::OpenChooseWindow(const Tracked& owner, const Texts& strArray, std::function<void(int)> callback,
                                      int targetIDX, const Texts& tipArray) {
  if (state_ != STATE::CLOSE) return;
  state_ = STATE::IDLE;
  owner_ = owner;
  callback_ = callback ? Hook<void(int)>(std::move(callback)) : nullptr;
  count_ = static_cast<int>(strArray.size());
  targetIDX_ = targetIDX;
  // `fitBox` reads `count_`, so that has to be set by now.
  fitBox();
  Open();
  rows_.fill(*item_obj_, strArray.size(), [&](chooseObjectItemUI& row, int i) {
    const auto place = static_cast<std::size_t>(i);
    const std::string tip = place < tipArray.size() ? tipArray[place] : "";
    row.Init(i, strArray[place], tip, [this](int idx) { ChooseIDX(idx); }, i == targetIDX);
  });
}

// Half a row more tells that the list goes on.
void ChooseObjectUI::fitBox() {
  // With `mostRows_` at 6, ten texts give 6.5 rows and four give 4. An empty list still gets the
  // height of one.
  const float rows = count_ > mostRows_ ? static_cast<float>(mostRows_) + 0.5f : static_cast<float>(count_);
  // What the box needs besides the scroll view, measured anew each time from the present sizes.
  const float margin = box_->size().y - scrollview_->node().size().y;
  box_->setSize({box_->size().x, margin + std::max(rows, 1.0f) * item_obj_->parent()->get<Grid>()->cell.y});
  for (const Node* part : box_->children()) {
    if (auto* anchor = part->get<Anchor>()) anchor->apply();
  }
}

void ChooseObjectUI::ChooseIDX(int idx) {
  // Only clicks are checked for range. Closing passes `targetIDX_` on as it is, so a caller who
  // gave -1 for no current row gets -1 back.
  if (idx >= 0 && idx < count_) answer(idx);
}

void ChooseObjectUI::answer(int idx) {
  if (state_ != STATE::IDLE) return;
  // Leaving IDLE first keeps the callback from being called twice. The window still counts as open
  // during the call, so opening it again from there does nothing.
  state_ = STATE::CHOOSE;
  if (owner_) callback_(idx);
  CloseChooseWindow();
}

void ChooseObjectUI::Close() {
  WindowBase::Close();
  state_ = STATE::CLOSE;
  callback_ = nullptr;
}

ChooseObjectUI& chooseWindow(bool upright) {
  return *common().window<ChooseObjectUI>(upright ? "chooseWindow_p" : "chooseWindow");
}
