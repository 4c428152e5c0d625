// A window that lies over all scenes and is the same in each: settings, mail, the store.
//
// The rooms below build them, as a rule on `WindowBase`, and name them at their doors; `CommonManager` opens and closes
// them. Unless a class says otherwise, the component stays awake on its own node and shows and hides the node "window"
// below it.
#pragma once

#include "engine/layouts/component_class.h"

class SharedWindow : public Component {
public:
  static void describe(ClassTable<SharedWindow>& table) { table.field("window", &SharedWindow::window); }

  virtual void Install() {}  // with the player's data, once for each session
  virtual void Open() { window->show(); }
  virtual void Close() { window->hide(); }
  virtual bool isShowing() const { return window && window->isShown(); }

  Ref<Node> window;
};

// Asks for the second password, or a code sent by SMS, before something that needs protection. An interface: the
// window derives from it besides its base.
class SecurityWindow {
public:
  virtual ~SecurityWindow() = default;
  // `answer` takes what the server said to the secret, so that the window can ask again.
  using Next = std::function<void(int code, const std::string& secret, std::function<void(int code)> answer)>;
  virtual void OpenSecurityUI(Next next) = 0;
};
