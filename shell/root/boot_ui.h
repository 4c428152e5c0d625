// The boot screen, the first thing a player sees: it plays the logo while the root starts, then goes on to "Auth".
#pragma once

#include "shell/scenes/scene_root.h"

class Label;

class BootUI : public SceneRoot {
public:
  static void describe(ClassTable<BootUI>& table);

  // Called when the root has started, and when the logo has ended. The later call goes on.
  void GlobalDone();
  // Shows what is wrong, in English, and ends the client: without its configuration it can't go on.
  void fail(const std::string& mistake);

  // The root has started long ago when this scene is loaded again.
  Routine Prepare(std::string preScene, JSON arg) override;
  void OnRelease(const std::string&) override {}

private:
  void GoGate();

  Ref<Label> makeDynamicFontLabel_;  // writes signs of the player's language, unseen, so that their fonts are there
  Ref<Label> mistake_lab_;
  int awaited_ = 2;  // calls of `GlobalDone`
};
