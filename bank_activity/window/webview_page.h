// The common window "activityWebviewUI": the operator's web page about the promotions.
//
// The device's web view covers the window's area. Where there is none, the card that lies in that area is seen: it
// names the host and offers the browser. The greeting then passes over this window.
#pragma once

#include "account/greeting/greeting_window.h"

class Label;

class ActivityWebviewUI : public GreetingWindow {
public:
  static void describe(ClassTable<ActivityWebviewUI>& table);

  // Ignored while it is open. `next` runs once: when it closes, or at once if there is no page.
  void Open(bool fromLogin, Next next);
  void clickBrowser();

  void Open() override { Open(false, {}); }
  void Close() override;
  void greet(Step step, Next next) override;
  // The view goes and comes with the window's holder, and ends with the session.
  void hidden() override;
  void shown() override;

private:
  void openWebview();
  Rect frameOnScreen() const;

  Ref<Node> widget_;
  Ref<Label> host_lab_;
  std::string address_;
  bool isOpen_ = false;  // from the question for the address on
};
