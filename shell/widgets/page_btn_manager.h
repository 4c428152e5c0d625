// Arrows, dots and "2/10" for the pages of a scroll view.
//
//   strip.InitPageBtn(pages, 0, true, true, centring, [this](int page, auto done) { show(page); done(); });
//
// A press on an arrow or a dot asks the callback to bring that page; when the player drags to another, the strip only
// follows. There are at most six dots, spread evenly over the pages. An arrow glows where there is no other way to go.
#pragma once

#include "shell/ui/pooled_list.h"

class Centring;
class Label;

class PageBtnUI : public Component {
public:
  static void describe(ClassTable<PageBtnUI>& table);

  void Init(int idx, int page, std::function<void(int page)> next);
  void SetCurrent(bool istarget);
  void OnClick() { callback_(target_page); }

  int idx = 0, target_page = 0;

private:
  Ref<Node> current_obj_;
  Hook<void(int)> callback_;
};

class PageBtnManager : public Component {
public:
  using ToPage = std::function<void(int page, std::function<void()> done)>;

  static void describe(ClassTable<PageBtnManager>& table);

  // `btn_bool`: with arrows; `page_bool`: with dots and number. The pages are the children of `myCenterChild`, which
  // may be null. The callback is asked for the first page at once, and never after the centring is gone.
  void InitPageBtn(int totalpage, int first_page, bool btn_bool, bool page_bool, Centring* myCenterChild,
                   ToPage btncallback);
  void closePageBtn();

  void GoToPage(int idx);
  void LeftBtnClick() { GoToPage(now_page_ - 1); }
  void RightBtnClick() { GoToPage(now_page_ + 1); }
  void CenterFinish();
  int now_page() const { return now_page_; }

private:
  void SetBtns(int idx);
  void SetCurrent(int new_page);

  Ref<Node> grid_, btn_obj_, leftPageBtn_obj_, rightPageBtn_obj_, PageLab_obj_;
  Ref<Node> leftShadow_obj_, rightShadow_obj_, leftShine_spr_, rightShine_spr_;
  Ref<Label> targetPage_lab_;

  PooledList<PageBtnUI> btns_pool_;
  std::vector<Ref<PageBtnUI>> dots_;
  std::optional<Ref<Centring>> centerchild_;
  Listening centring_;
  ToPage targetToPage_callback_;
  bool EnableNextButton_ = false;
  int now_page_ = -1, total_pages_ = 0;
};
