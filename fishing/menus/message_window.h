// The game's own message box and question box: the shell's `Window`, which stands on the same node, in the look of the
// sea. They lie above the loading screen and the shell's waiting box.
//
// Each shows one text at a time, and a new one takes the place of the last. Every button closes it.
#pragma once

#include "engine/layouts/component_class.h"

class Window;

class MessageWindow : public Component {
public:
  using Ok = std::function<void()>;
  static void describe(ClassTable<MessageWindow>& table);

  void Open(const std::string& text, Ok okCallback = {});
  // The last message of the game: nothing replaces or follows it, and only its buttons close it.
  void OpenFatal(const std::string& text, Ok okCallback);
  void Close();  // without an answer
  bool isOpen() const { return isOpen_; }

private:
  Window& window() const;
  void hide();

  int order_ = 0;  // of its panel
  bool isOpen_ = false, isFatal_ = false;
};

// Its layout has a cancel button besides.
using ConfirmWindow = MessageWindow;
