// The panel that slides out of the top bar and ranks the slot games by their jackpots, room by room. A row leads
// straight into its game and room, from wherever the player is.
#pragma once

#include "engine/motion/tweens.h"
#include "shell/ui/pooled_list.h"
#include "shell/widgets/list_btn_item_ui.h"

class JackpotLabel;

// The slot games of the lobby's first tab that have a jackpot in the room, the largest first.
std::vector<std::string> gamesByJackpot(int room);

using topJpSortingBtnItemUI = listBtnItemUI;  // a room's tab

class topJpSortingGameBtnItemUI : public Component {
public:
  static void describe(ClassTable<topJpSortingGameBtnItemUI>& table);

  void Init(int place, int room, const std::string& gameID, std::function<void()> clickEvent);

private:
  Ref<Sprite> logo_texture_, medal_;
  Ref<Label> place_lab_, name_lab_;
  Ref<JackpotLabel> jp_lab_;
};

class topJpSortingUI : public Component {
public:
  static void describe(ClassTable<topJpSortingUI>& table);

  void Install();
  void OpenView();  // on the room that was shown last, at first the player's; closes it if it is out
  void ClickClose() { setTweenOpen(false); }
  void ClickRoom(int room);
  void ClickGame(const std::string& gameID);
  void onTweenFinish();

private:
  void doClickRoom(int room);
  void setTweenOpen(bool open);
  void GoTargetGame(const std::string& gameID, int room);

  Ref<TweenY> view_tween_;
  Ref<Node> window_, item_obj_, empty_lab_;
  std::vector<Ref<topJpSortingBtnItemUI>> jpBtn_items_;

  PooledList<topJpSortingGameBtnItemUI> pool_;
  int targetRoom_ = -1;
  bool isOpen_ = false;
  bool isLoading_ = false;  // it slides, or a game is being entered
};
