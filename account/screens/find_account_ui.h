// A window of the scene "Auth": lists the accounts that are bound to a phone number. One that is copied from the list
// also stands in the login panel.
#pragma once

#include "shell/ui/pooled_list.h"
#include "shell/windows/window_base.h"

class AuthUI;
class ChooseObjectUI;
class Input;
class Label;
class PhoneEntry;

class findAccountItemUI : public Component {
public:
  static void describe(ClassTable<findAccountItemUI>& table);

  // A social login has nothing to copy.
  void Init(const std::string& text, bool isFB, std::function<void(const std::string&)> copy);
  void ClickCopy() { copy_event_(account_); }

private:
  Ref<Node> copy_obj_;
  Ref<Label> account_lab_;
  std::string account_;
  Hook<void(const std::string&)> copy_event_;
};

class findAccountUI : public WindowBase {
public:
  static void describe(ClassTable<findAccountUI>& table);

  // Without a country on offer nothing can be found by phone, and the window doesn't open.
  static bool checkCanFind();
  void Open() override;

  // ---- for the buttons
  void openChoose();
  void ClickNext();
  void ClickPWD();

private:
  void findCallback(int err, const JSON& data);
  void OpenAccount(const JSON& data);
  void CopyEvent(const std::string& account);

  Ref<AuthUI> authUI_;
  Ref<ChooseObjectUI> chooser_;
  Ref<Input> login_account_input_;
  Ref<Node> phone_obj_, account_obj_, item_obj_;
  Ref<PhoneEntry> entry_;
  Ref<Label> phoneMsg_lab_;
  PooledList<findAccountItemUI> rows_;
};
