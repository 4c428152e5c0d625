// The buttons of the top bar, its fold-out menu and their red dots.
//
// Store, settings, back and logout answer that a game is running while the bar's buttons are off. A button in the
// menu folds it; while it folds, it can't be told to fold again.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/motion/tweens.h"

class Button;
class Grid;

class TopMenu : public Component {
public:
  static void describe(ClassTable<TopMenu>& table);

  // What has no room in the upright bar moves into the menu.
  void arrange(bool isUpright, bool inGame);
  void setBackUsable(bool usable);
  bool isOpen() const { return menuOpen_bool_; }

  // ---- red dots: unfinished transfers, requests for one, unread mail
  void onSendMsgNew(int count);
  void onReceiveMsgNew(int count);
  void onMailNew(int count);

  // ---- buttons
  void ClickUser();
  void ClickBuy();
  void ClickChat();
  void ClickMail();
  void ClickRank();
  void ClickBack();
  void ClickHome();
  void ClickSetting();
  void ClickOpenKor_vu();  // the operator's site, without another login
  void ClickExit();
  void ClickMenu();
  void MenuEndAni();

private:
  bool isFree() const;  // else it tells the player so
  void checkMenuRemind();

  Ref<TweenScale> menuBg_tween_;
  Ref<Node> menuCollider_obj_;
  Ref<Grid> entries_;
  Ref<Button> back_btn_;
  std::vector<Ref<Node>> uprightOnly_, inGameOnly_;  // entries
  std::vector<Ref<Node>> mailRemind_obj_, chatRemind_obj_;
  Ref<Node> menuRemind_obj_;

  int sendMsgCount_ = 0, receiveMsgCount_ = 0, mailCount_ = 0;
  bool isUpright_ = false, menuOpen_bool_ = false, menuOpenIsAni_bool_ = false;
  bool isSigningOn_ = false;
};
