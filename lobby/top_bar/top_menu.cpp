/*
 * Handles the top bar's buttons, the fold-out menu and the red dots. TopUI calls arrange when the
 * shape or the place changes, and the counts arrive one by one; both end in checkMenuRemind, as
 * the menu's dot depends on the counts and on the shape. Buttons that need an idle game ask
 * isFree, which reads the bar's enabled flag and explains a refusal itself.
 */
#include "lobby/top_bar/top_menu.h"

#include "engine/widgets/button.h"
#include "engine/widgets/grid.h"
#include "session/facade/qor.h"
#include "session/web/web_server.h"
#include "session/web/website.h"
#include "shell/common/common_manager.h"
#include "shell/root/global.h"
#include "shell/root/navigation.h"
#include "shell/root/qor_tool.h"
#include "shell/windows/window_manager.h"

namespace {

TextTable texts() { return global().tool.texts("common", "Top"); }

void setShown(const std::vector<Ref<Node>>& nodes, bool isShown) {
  for (const auto& node : nodes) node->setShown(isShown);
}

}  // namespace

void TopMenu::describe(ClassTable<TopMenu>& table) {
  table.field("menuBg_tween", &TopMenu::menuBg_tween_)
      .field("menuCollider_obj", &TopMenu::menuCollider_obj_)
      .field("entries", &TopMenu::entries_)
      .field("back_btn", &TopMenu::back_btn_)
      .field("uprightOnly", &TopMenu::uprightOnly_)
      .field("inGameOnly", &TopMenu::inGameOnly_)
      .field("mailRemind_obj", &TopMenu::mailRemind_obj_)
      .field("chatRemind_obj", &TopMenu::chatRemind_obj_)
      .field("menuRemind_obj", &TopMenu::menuRemind_obj_)
      .operation("ClickUser", &TopMenu::ClickUser)
      .operation("ClickBuy", &TopMenu::ClickBuy)
      .operation("ClickChat", &TopMenu::ClickChat)
      .operation("ClickMail", &TopMenu::ClickMail)
      .operation("ClickRank", &TopMenu::ClickRank)
      .operation("ClickBack", &TopMenu::ClickBack)
      .operation("ClickHome", &TopMenu::ClickHome)
      .operation("ClickSetting", &TopMenu::ClickSetting)
      .operation("ClickOpenKor_vu", &TopMenu::ClickOpenKor_vu)
      .operation("ClickExit", &TopMenu::ClickExit)
      .operation("ClickMenu", &TopMenu::ClickMenu)
      .operation("MenuEndAni", &TopMenu::MenuEndAni);
}

void TopMenu::arrange(bool isUpright, bool inGame) {
  isUpright_ = isUpright;
  setShown(uprightOnly_, isUpright);
  setShown(inGameOnly_, inGame);
  entries_->layOut();
  Node& box = menuBg_tween_->node();
  // Read after layOut, when the grid has placed the entries now shown. The box adds the grid's
  // offset at the top and again at the bottom: height 300 at y -20 gives 340.
  box.setSize({box.size().x, entries_->node().size().y - 2 * entries_->node().y()});
  checkMenuRemind();
}

void TopMenu::setBackUsable(bool usable) { back_btn_->setUsable(usable); }

// ---- red dots

void TopMenu::onSendMsgNew(int count) {
  sendMsgCount_ = count;
  checkMenuRemind();
}

void TopMenu::onReceiveMsgNew(int count) {
  receiveMsgCount_ = count;
  checkMenuRemind();
}

void TopMenu::onMailNew(int count) {
  mailCount_ = count;
  checkMenuRemind();
}

// The menu's own dot stands for those of its entries.
void TopMenu::checkMenuRemind() {
  const bool hasMail = mailCount_ > 0, hasChat = sendMsgCount_ + receiveMsgCount_ > 0;
  setShown(mailRemind_obj_, hasMail);
  setShown(chatRemind_obj_, hasChat);
  // Chat counts only in the upright shape. With no mail and two pending transfers, the menu has a
  // dot when upright and none when landscape, while the chat dot is shown in both.
  menuRemind_obj_->setShown(hasMail || (hasChat && isUpright_));
}

// ---- the fold

void TopMenu::ClickMenu() {
  // Clicks during the animation are dropped; MenuEndAni lifts the lock, so the tween's end must
  // call it.
  if (std::exchange(menuOpenIsAni_bool_, true)) return;
  // Flipped at the start, so during the motion it names the goal, and MenuEndAni shows or hides by
  // it.
  menuOpen_bool_ = !menuOpen_bool_;
  // The box must be visible for folding as well; MenuEndAni hides it afterwards.
  menuBg_tween_->node().show();
  if (menuOpen_bool_) menuBg_tween_->play();
  else menuBg_tween_->reverse();
}

void TopMenu::MenuEndAni() {
  menuCollider_obj_->setShown(menuOpen_bool_);
  menuBg_tween_->node().setShown(menuOpen_bool_);
  menuOpenIsAni_bool_ = false;
}

// ---- buttons

bool TopMenu::isFree() const {
  if (topBar()->topIsEnabled()) return true;
  const std::string& task = global().navigation.unfinished;
  // An unfinished task named by the navigation takes the place of the general message.
  WindowManager::Prompt(task.empty() ? texts().message("isPlaying_msg") : task, false);
  return false;
}

void TopMenu::ClickUser() { common().OpenUser(); }

void TopMenu::ClickChat() { common().OpenChat(); }

void TopMenu::ClickMail() { common().OpenMail(); }

void TopMenu::ClickRank() { common().OpenRank(); }

void TopMenu::ClickBuy() {
  if (isFree()) common().OpenStore();
}

void TopMenu::ClickBack() {
  if (isFree()) global().navigation.PreviousEvent();
}

// A table may be left for the lobby during a round, a machine may not.
void TopMenu::ClickHome() {
  // The order matters: isFree shows a prompt when it refuses, so it is asked only during MAC_PLAY.
  // The menu is toggled even after a refusal.
  if (global().navigation.state != NOWSTATE::MAC_PLAY || isFree()) global().navigation.HomeEvent();
  ClickMenu();
}

void TopMenu::ClickExit() {
  global().exitQOR();
  ClickMenu();
}

void TopMenu::ClickSetting() {
  // A refusal returns before ClickMenu, so the menu stays as it was.
  if (!isFree()) return;
  common().OpenSetting();
  ClickMenu();
}

void TopMenu::ClickOpenKor_vu() {
  // One request at a time; more clicks are ignored until the answer.
  if (std::exchange(isSigningOn_, true)) return;
  const auto open = [this](int error, const JSON& data) {
    // Cleared on an error too, so that the player can try again.
    isSigningOn_ = false;
    if (error == 0) global().openWebAddress(data["url"].str());
  };
  global().QOR->webserver->getSingleSignOn(*this, global().platform, WebServerResourceURL::official, 0, open);
}
