// What nearly every window has: its texts, a way to come and go, a mask, the back key and a guard for its request.
//
//   <node name="bindAgency">
//     <bindAgencyUI texts="BindAgency"/>                     <!-- text/LANGUAGE/BindAgency.json of the same bundle -->
//     <include file="window">                                <!-- mask, box, title (the text "title"), close button -->
//       <node name="box" size="720 480">
//         <node name="hint_lab"><Label/><UILabelSwitchLang keyName="hint"/></node>   <!-- from the window's table -->
//
//   void bindAgencyUI::describe(ClassTable<bindAgencyUI>& table) { table.base<WindowBase>().operation("send", …); }
//   void bindAgencyUI::send() {
//     if (isLoading()) return;
//     webserver.bindAgency(*this, gid, code, loading([this](int error, const JSON&) {
//       if (error != 0) return alert("failed_msg");
//       promptSuccess("success_msg", [this] { Close(); });
//     }));
//   }
//
// A class that fills itself overrides `Open` and calls this one. A window opens above those that are open already,
// with a lighter mask; panels inside it take sorting orders from 450 to 459. It serves as a common window
// (shell/door.h) and as one of a scene's own alike.
#pragma once

#include "shell/common/shared_window.h"
#include "shell/root/text_table.h"
#include "session/loading_guard.h"

class WindowBase : public SharedWindow {
public:
  // The fields "texts" and "bundleName" (of a table that lies elsewhere); the operations "Open", "Close" and "back".
  static void describe(ClassTable<WindowBase>& table);

  void Open() override;
  // It counts as closed and takes no touches from now on, while it fades out.
  void Close() override;
  bool isShowing() const override { return !fading_ && SharedWindow::isShowing(); }
  // What the back key and the close button do.
  virtual void back() { Close(); }

  // After `Open`, for a caller that knows better whether another window lies below.
  void setMask(bool isSecondWindow);

  TextTable texts() const;

  // The highest of those that are open and seen; null when there is none.
  static WindowBase* top();

protected:
  // See loading_guard.h.
  bool isLoading() const { return guard_.isLoading(); }
  template <class Function> auto loading(Function answer) { return guard_.until(std::move(answer)); }

  // Message boxes with a "message" of the window's table. What follows ends with the window.
  void alert(std::string_view key, std::function<void()> next = {});
  // `next` runs once: when the prompt has gone, or at once if another box keeps it from being shown.
  void promptSuccess(std::string_view key, std::function<void()> next = {});

private:
  friend class UILabelSwitchLang;
  JSON table() const;
  void rise();
  void hideNow();

  std::string texts_, bundleName_;
  LoadingGuard guard_;
  int level_ = 0;        // how many windows it lies above
  bool fading_ = false;  // out
  Call faded_;
};
