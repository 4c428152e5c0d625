// How the windows of this folder take a refusal: each request has a table, with a row for each code.
//
//   constexpr Refusal<BindPhoneUI> refusals[] = {
//       {211, "error211_msg", &BindPhoneUI::OpenPhone},   // follows when the message has been read
//       {0, nullptr, nullptr},                            // all other codes
//   };
//   if (error != 0) return refuse(*this, error, refusals);
//
// A row that neither says nor does anything passes over a server's code. When no server has answered at all, the
// player is asked to try again.
#pragma once

#include "shell/root/global.h"
#include "shell/windows/reaction_table.h"
#include "shell/windows/window_manager.h"

constexpr int tooOften = 206;  // codes by SMS have been asked for

template <class Window>
using Refusal = Reaction<void (Window::*)()>;

template <class Window, std::size_t rows>
void refuse(Window& window, int code, const Refusal<Window> (&table)[rows]) {
  const Refusal<Window>& row = reactionTo<void (Window::*)()>(code, table);
  const auto follow = [&window, then = row.then] {
    if (then) (window.*then)();
  };
  if (row.message) WindowManager::Alert(window, window.texts().message(row.message), follow);
  else if (row.then) follow();
  else if (code < 0) WindowManager::Alert(global().system_lan_json["tryAgain_msg"]);
}
