// The tabs above the row of cards, as the catalogue lists them. Five and more can be dragged, and an arrow says so.
#pragma once

#include "shell/ui/pooled_list.h"

class Label;
class LobbyGameBtnManager;
class Sprite;

class LobbyFilterItemUI : public Component {
public:
  static void describe(ClassTable<LobbyFilterItemUI>& table);

  // The two keys name pictures, and may be empty. That of the title stands for the text while the tab is not chosen.
  void Init(int i, const std::string& title_str, const std::string& titleSpr_key, const std::string& iconSpr_key,
            std::function<void(int)> clickEvent);
  void checkIsTarget(int i);

private:
  Ref<Node> choose_obj_;
  Ref<Label> title_lab_;
  Ref<Sprite> title_spr_, icon_spr_;
  std::vector<Colour> colours_;  // of the text: chosen, or not
  int idx_ = 0;
};

class LobbyFilterUI : public Component {
public:
  static void describe(ClassTable<LobbyFilterUI>& table);

  void Install();
  void clickFilterEvent(int idx);

private:
  void checkTarget(int idx);

  Ref<LobbyGameBtnManager> manager_;
  Ref<Node> item_obj_, arrow_obj_;
  Ref<ScrollView> scrollview_;
  PooledList<LobbyFilterItemUI> pool_;
  std::vector<Ref<LobbyFilterItemUI>> tabs_;
};
