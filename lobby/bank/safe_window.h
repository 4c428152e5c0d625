// The common window "safeUI": puts gold into the safe and takes it out, in the lobby and in games.
//
// It opens from the VIP level `vipCanSaveGold` on, and only with a balance that the server has told. A deposit needs a
// second password to be set; a withdrawal goes through the security check.
#pragma once

#include "shell/windows/window_base.h"

class Label;
class SafePane;
class Tween;

class LobbySafeUI : public WindowBase {
public:
  static void describe(ClassTable<LobbySafeUI>& table);

  void Open() override { OpenSafeUI(); }
  void Close() override { CloseSafeUI(); }
  void OpenSafeUI();
  void CloseSafeUI();

  void ClickSafe();
  void ClickReceive();
  void CloseSafeOrReceive();  // back to the choice between the two

  void saveGold(std::int64_t amount);
  void receiveGold(std::int64_t amount);

  void created() override;

private:
  using TellSecurity = std::function<void(int code)>;

  void offerVip();
  void showDoor();
  void showPane(SafePane* pane);  // none shows the choice
  void showBalance();
  void received(int error, const TellSecurity& tellSecurity);
  void celebrate(const char* message);

  Ref<SafePane> safe_obj_, receive_obj_;
  Ref<Node> choice_obj_;
  Ref<Label> balance_lab_;
  Ref<Tween> wheel_;
};
