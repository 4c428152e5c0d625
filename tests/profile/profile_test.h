/*
 * Gives the profile tests short ways to read labels and to wait for windows, with a little extra
 * time for them to settle.
 */
#pragma once

#include "engine/text/label.h"
#include "models/player/user.h"
#include "profile/user/user_ui.h"
#include "shell/root/qor_tool.h"
#include "tests/support/player_test.h"

struct ProfileTest : PlayerTest {
  using PlayerTest::PlayerTest;
  ProfileTest() = default;

  void awaitShown(const char* name) {
    await([&] { return shown(name); });
    pass(0.4);
  }
  /* The label must be on show, as the result of the search is used unchecked. */
  std::string textOf(const char* name) { return shown(name)->get<Label>()->text(); }
  void awaitMessage(const std::string& text) {
    await([&] { return message() == text; }, 10);
    pass(0.4);
  }
  void closeMessages() {
    WindowManager::Reset();
    pass(0.5);
  }
  static TextTable texts(const char* table) { return global().tool.texts("common", table); }
};
