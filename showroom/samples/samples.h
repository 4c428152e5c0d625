// The scene "Samples": everything that screens share, to look at and to try, a page for each kind. It is for
// development; ./play --scene Samples opens it.
//
// A new page is a layout in showroom/content/samples and a button in the scene's menu; what it needs of code is a component
// of its own in this folder, named after the page.
#pragma once

#include "shell/root/text_table.h"
#include "shell/scenes/scene_root.h"

class Samples : public SceneRoot {
public:
  static void describe(ClassTable<Samples>& table);

  // ---- for the buttons
  void open(std::string page);
  void show(std::string message);  // a message box, by the name of its button
  void note(std::string text);     // writes what has happened, named by its key in the table of texts
  void go(std::string scene);      // to one that is part of the client
  void leave();

  Routine Prepare(std::string preScene, JSON arg) override;
  void OnRelease(const std::string&) override {}

private:
  Ref<Node> menu_, pages_;
  TextTable texts_;
};
