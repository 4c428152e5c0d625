// A small window that asks for one line: a master's code, or a note (as `activitySingleMasterListEditUI`).
#pragma once

#include "engine/base/event.h"
#include "shell/windows/window_base.h"

class Button;
class Input;

class LineEntry : public WindowBase {
public:
  static void describe(ClassTable<LineEntry>& table);

  // It stays open after its button was pressed, until `take` or the player closes it.
  void ask(const std::string& text, std::function<void(const std::string&)> take);

  void created() override;

private:
  Ref<Input> edit_input_;
  Ref<Button> enter_btn_;
  Hook<void(const std::string&)> take_;
};
