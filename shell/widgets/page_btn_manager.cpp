/*
 * Shows a strip for paging through a list: arrows, at most six dots and a number. InitPageBtn
 * clears the old state, fills the dots and goes to the first page. Presses on arrows and dots meet
 * in GoToPage, which updates the strip and then asks the callback to bring the page. CenterFinish
 * takes the other way: it reads the centred child and updates the strip without asking. Both end
 * in SetBtns, which sets now_page_.
 */
#include "shell/widgets/page_btn_manager.h"

#include "engine/text/format.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "engine/widgets/centring.h"

namespace {

constexpr int mostDots = 6;

void light(Node& shine, bool isLit) { shine.setAlpha(isLit ? 1 : 0.0003f); }

int nearest(double value) { return toWhole<int>(roundHalfToEven(value)); }

}  // namespace

void PageBtnUI::describe(ClassTable<PageBtnUI>& table) {
  table.field("current_obj", &PageBtnUI::current_obj_).operation("OnClick", &PageBtnUI::OnClick);
}

void PageBtnUI::Init(int place, int page, std::function<void(int)> next) {
  idx = place;
  target_page = page;
  callback_ = std::move(next);
  node().setName("page_" + std::to_string(page));
}

// The dot of the current page cannot be pressed.
void PageBtnUI::SetCurrent(bool istarget) {
  current_obj_->setShown(istarget);
  node().get<Button>()->setEnabled(!istarget);
}

void PageBtnManager::describe(ClassTable<PageBtnManager>& table) {
  table.field("grid", &PageBtnManager::grid_)
      .field("btn_obj", &PageBtnManager::btn_obj_)
      .field("leftPageBtn_obj", &PageBtnManager::leftPageBtn_obj_)
      .field("rightPageBtn_obj", &PageBtnManager::rightPageBtn_obj_)
      .field("leftShadow_obj", &PageBtnManager::leftShadow_obj_)
      .field("rightShadow_obj", &PageBtnManager::rightShadow_obj_)
      .field("leftShine_spr", &PageBtnManager::leftShine_spr_)
      .field("rightShine_spr", &PageBtnManager::rightShine_spr_)
      .field("PageLab_obj", &PageBtnManager::PageLab_obj_)
      .field("targetPage_lab", &PageBtnManager::targetPage_lab_)
      .operation("LeftBtnClick", &PageBtnManager::LeftBtnClick)
      .operation("RightBtnClick", &PageBtnManager::RightBtnClick);
}

void PageBtnManager::InitPageBtn(int totalpage, int first_page, bool btn_bool, bool page_bool, Centring* myCenterChild,
                                 ToPage btncallback) {
  // Sets now_page_ back to -1, without which GoToPage would ignore a first page equal to the old
  // one.
  closePageBtn();
  if (myCenterChild) {
    centerchild_ = myCenterChild;
    centring_ = myCenterChild->rests.add(*this, [this] { CenterFinish(); });
  }
  total_pages_ = std::max(totalpage, 0);
  EnableNextButton_ = btn_bool;
  targetToPage_callback_ = std::move(btncallback);

  const int count = std::min(total_pages_, mostDots);
  btns_pool_.fill(*btn_obj_, static_cast<std::size_t>(count), [&](PageBtnUI& dot, int k) {
    // With 10 pages and 6 dots the targets are 0, 2, 3, 5, 7 and 8; up to 6 pages each dot has its
    // own.
    dot.Init(k, nearest(static_cast<double>(k) * total_pages_ / count), [this](int page) { GoToPage(page); });
    dots_.push_back(dot);
  });
  PageLab_obj_->setShown(page_bool && count > 0);
  grid_->setShown(page_bool);
  leftShadow_obj_->show();
  rightShadow_obj_->show();
  GoToPage(first_page);
}

void PageBtnManager::closePageBtn() {
  for (const auto& part : {leftPageBtn_obj_, rightPageBtn_obj_, leftShadow_obj_, rightShadow_obj_}) part->hide();
  PageLab_obj_->hide();
  grid_->hide();
  light(*leftShine_spr_, false);
  light(*rightShine_spr_, false);
  centring_.leave();
  centerchild_.reset();
  targetToPage_callback_ = nullptr;
  dots_.clear();
  now_page_ = -1;
  total_pages_ = 0;
}

void PageBtnManager::GoToPage(int idx) {
  // An empty optional means that no centring was given, and paging goes on; one that holds a dead
  // Ref closes the strip.
  if (centerchild_ && !*centerchild_) return closePageBtn();
  // This also stops the arrows at both ends, and everything after closePageBtn, when total_pages_
  // is 0.
  if (idx < 0 || idx >= total_pages_ || idx == now_page_) return;
  SetBtns(idx);
  // Marks now_page_ rather than idx, so a late answer does not bring back the dot of an older
  // page.
  const auto arrived = [self = Ref(this)] {
    if (self) self->SetCurrent(self->now_page_);
  };
  // Calls a copy, because the callback may close or set up the strip again and so replace the
  // member while it runs.
  if (const ToPage bring = targetToPage_callback_) bring(idx, arrived);
}

// Hidden children, such as a template, are no pages.
void PageBtnManager::CenterFinish() {
  const Node* centred = centerchild_ && *centerchild_ ? (*centerchild_)->centred() : nullptr;
  if (!centred) return;
  int page = 0;
  // With a hidden template at place 0, the child at place 2 is page 1.
  for (int place = 0; place < centred->place(); ++place) page += centred->parent()->child(place).isShown();
  if (page < total_pages_) SetBtns(page);
}

// Expects idx from 0 to total_pages_ - 1; both callers check that.
void PageBtnManager::SetBtns(int idx) {
  now_page_ = idx;
  const int last = total_pages_ - 1;
  const bool hasArrows = EnableNextButton_ && total_pages_ > 1;
  targetPage_lab_->setText(formatText("{0}/{1}", idx + 1, total_pages_));
  leftPageBtn_obj_->setShown(hasArrows && idx > 0);
  rightPageBtn_obj_->setShown(hasArrows && idx < last);
  light(*leftShine_spr_, hasArrows && idx == last);
  light(*rightShine_spr_, hasArrows && idx == 0);
  SetCurrent(idx);
}

void PageBtnManager::SetCurrent(int new_page) {
  const int count = static_cast<int>(dots_.size());
  if (count == 0) return;
  // Page 11 of 12 with 6 dots gives 5.5, which rounds to 6, so the limit brings it back to dot 5.
  const int marked = std::min(nearest(static_cast<double>(count) * new_page / total_pages_), count - 1);
  for (const auto& dot : dots_) dot->SetCurrent(dot->idx == marked);
}
