// A player in the lobby who fills in the forms of the account's windows.
#pragma once

#include "engine/widgets/button.h"
#include "engine/widgets/input.h"
#include "models/player/setting.h"
#include "models/player/user.h"
#include "tests/support/player_test.h"

class FormsTest : public PlayerTest {
protected:
  explicit FormsTest(std::initializer_list<const char*> orders = {}) : PlayerTest(orders) { pass(1); }

  void press(const char* name) { pass(0.3), tap(name), pass(0.3); }
  // The two buttons of a question.
  void answerLeft() { press("cancel_btn"); }
  void answerRight() { press("ok_btn"); }

  Input& input(const char* name) const { return *shown(name)->get<Input>(); }
  std::string label(const char* name) const { return shown(name)->get<Label>()->text(); }
  static TextTable table(const char* name) { return global().tool.texts("common", name); }
  // Of the alert that is open, which is then closed by its button; empty when there is none.
  std::string readAlert() {
    pass(0.3);
    const std::string said = message();
    if (WindowManager::count() > 0) press("ok_btn");
    return said;
  }

  void refuse(const char* route, int code) { practice.order(JSON{{"do", "refuse"}, {"route", route}, {"code", code}}); }
  void reply(const char* route, int code, const JSON& data) {
    practice.order(JSON{{"do", "reply"}, {"route", route}, {"body", practice::envelope(code, data)}});
  }

  // Goes back to the start, and in again as the device remembers.
  void startAgain() {
    global().uiGoToGate();
    awaitScene(SceneConfig::AUTH);
    awaitPlayer();
    pass(1);
  }
};
