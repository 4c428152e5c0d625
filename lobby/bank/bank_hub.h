// The window behind the lobby's bank button: safe, gift code, the player's master and agency, transfers and mail.
//
// It also keeps the red dots of its two small buttons, and that of the bank button, which stands for both.
#pragma once

#include "shell/windows/window_base.h"

class LobbyCodePrizeUI;

class LobbyBankUI : public WindowBase {
public:
  static void describe(ClassTable<LobbyBankUI>& table);

  void Install() override;  // with each lobby
  void OpenBank();

  void ClickSafe();
  void ClickCode();
  void ClickStore();
  void clickMasterData();
  void ClickTran();
  void ClickMail();

private:
  void showRedDots();

  Ref<LobbyCodePrizeUI> codeUI_;
  Ref<Node> buy_tile_, masterData_tile_;
  Ref<Node> bankRed_obj_, tranRed_obj_, mailRed_obj_;
};
