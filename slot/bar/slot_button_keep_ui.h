// Asks a player who leaves a machine whether to keep it. One whose VIP level may not keep machines is told so instead.
//
// Keeping and leaving put up the bar's loading cover and leave the window open; the scene closes both.
#pragma once

#include "shell/windows/window_base.h"

class Input;
class Label;

class SlotButtonKeepUI : public WindowBase {
public:
  static void describe(ClassTable<SlotButtonKeepUI>& table);

  enum class Result { Keep, Exit, Closed, Pay };
  using Callback = std::function<void(Result result, const std::string& password)>;  // empty, or four signs

  // `keepTime` in seconds; `openType` is that of the bar's `openLoading`. The callback is called once.
  void OpenKeepWindow(int openType, bool canUsePwd, int keepTime, int machine, Callback callback);
  void closeWindow();  // without an answer
  bool haveOpenWindow() const { return isShowing(); }

  // The player keeps the machine in order to bind a phone: the scene opens that window next, and clears this.
  bool openBindPhone = false;

  void ClickKeepMac();
  void ClickExitMac() { leave(Result::Exit, ""); }
  void ClckiCloseBtn() { closeWith(Result::Closed); }
  void ClickPay() { closeWith(Result::Pay); }
  void ClickGoBind();
  void back() override { ClckiCloseBtn(); }

private:
  void leave(Result result, const std::string& password);
  void closeWith(Result result);

  Ref<Node> keepWindow_, noKeepWindow_;  // the two things that the window may hold
  Ref<Node> pwd_obj_, noPwd_obj_, goBind_btn_;
  Ref<Input> pw_input_;
  Ref<Label> noKeepMsg_lab_, mac_lab_, time_lab_;

  Callback callback_;
  Call answering_;
  int openType_ = 0;
};
