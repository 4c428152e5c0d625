// The window for a gift code. It shows what the code gave. A guest is asked to bind an account instead.
#pragma once

#include "shell/windows/window_base.h"

class Input;
class RewardSlots;

class LobbyCodePrizeUI : public WindowBase {
public:
  static void describe(ClassTable<LobbyCodePrizeUI>& table);

  void OpenWindow();
  void ClickSendCode();

private:
  void offerBinding();
  void answered(int error, const JSON& reply);
  void showGifts(const JSON& content);

  Ref<Input> input_;
  Ref<Node> ticket_, success_window_;
  Ref<RewardSlots> grid_;
};
