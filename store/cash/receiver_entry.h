// Asks for the id of a receiver, and looks that player up.
#pragma once

#include "engine/base/event.h"
#include "shell/windows/window_base.h"

class Input;

class cashPlayerUI : public WindowBase {
public:
  static void describe(ClassTable<cashPlayerUI>& table);

  // `found` gets the gid and the sales level on the card that was found.
  void OpenWith(const std::string& target, std::function<void(const std::string& gid, int level)> found);

private:
  void ClickOK();
  void FindCallback(const std::string& gid, int level);

  Ref<Input> gid_input_;
  Hook<void(const std::string&, int)> gidCallback_;
};
