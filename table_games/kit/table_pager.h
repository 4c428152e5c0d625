// The pages of a table's window, turned by a swipe or by two arrows.
//
//   <include name="pager" file="table_pager"><node name="pages"> <node name="rules" size="900 440"/> …
//
// The pages are the shown children of "pages", side by side. The arrows lead round from the last page to the first;
// with `hidesArrowsAtEnds` the first page has only the right one and all others the left. A single page has none.
// With `hidesLeftAtStart` the first page lacks the left one, and the right one always stays.
#pragma once

#include "engine/layouts/component_class.h"

class Centring;

class TablePager : public Component {
public:
  static void describe(ClassTable<TablePager>& table);

  void clickNext() { turn(1); }
  void clickPrev() { turn(-1); }

  void step() override;

private:
  std::vector<Node*> shownPages() const;
  int nowPage() const;
  void turn(int by);

  Ref<Centring> pages_;
  Ref<Node> arrBtnL_, arrBtnR_;
  bool hidesArrowsAtEnds_ = false, hidesLeftAtStart_ = false;
};
