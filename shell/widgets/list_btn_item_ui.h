// One tab of a list of pages, with a red dot while its page has something new.
//
//   tabs.fill(*tab_obj, pages.size(), [&](listBtnItemUI& tab, int i) {
//     tab.Init(i, pages[i].title, 0, [this](int idx) { showPage(idx); }, pages[i].isNew);
//     tab.CheckActive(current);
//   });
//
// It does not mark itself when it is pressed: its owner tells all tabs which one is active.
#pragma once

#include "engine/layouts/component_class.h"

class Label;
class Sprite;

class listBtnItemUI : public Component {
public:
  static void describe(ClassTable<listBtnItemUI>& table);

  // `type` is one of the layout's styles; the tab of an activity has style 2.
  void Init(int idx, const std::string& title, int type, std::function<void(int)> click_callback, bool spotOpen = false,
            bool activity = false);
  void ClickBtn();
  void CheckActive(int idx) { SetBtnActive(idx == idx_); }
  void SetBtnActive(bool act) { active_->setShown(act); }
  void SetGameObjectActive(bool act) { node().setShown(act); }

private:
  void setStyle(std::size_t style);

  Ref<Node> active_, spot_obj_;
  Ref<Sprite> active_spr_;
  Ref<Label> title_lab_, active_lab_;
  std::vector<std::string> backgroundNor_str_, backgroundPress_str_, backgroundActive_str_;  // by style
  std::vector<Colour> titleLine_color_;

  int idx_ = 0;
  std::function<void(int)> callback_;
};
