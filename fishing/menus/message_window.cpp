/*
 * Guards the shell's window with two flags, so that a fatal text can be neither replaced by Open
 * nor taken away by Close.
 */
#include "fishing/menus/message_window.h"

#include "shell/windows/window.h"

void MessageWindow::describe(ClassTable<MessageWindow>& table) { table.field("order", &MessageWindow::order_); }

Window& MessageWindow::window() const { return *node().get<Window>(); }

void MessageWindow::Open(const std::string& text, Ok okCallback) {
  if (isFatal_) return;
  isOpen_ = true;
  window().Show(order_, text, "", 0, [this, okCallback = std::move(okCallback)](int click) {
    // Hidden before the callback runs, since that may open this same box with a new text.
    hide();
    if (click == 1 && okCallback) okCallback();
  });
}

void MessageWindow::OpenFatal(const std::string& text, Ok okCallback) {
  Open(text, std::move(okCallback));
  isFatal_ = true;
}

void MessageWindow::Close() {
  if (isOpen_ && !isFatal_) hide();
}

void MessageWindow::hide() {
  isOpen_ = false;
  window().Hide();
}
