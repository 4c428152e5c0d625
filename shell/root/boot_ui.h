// The boot screen, the first thing a player sees: it plays the logo while the root starts, then goes on to "Auth".
#pragma once

#include "shell/scenes/scene_root.h"

class Label;

class BootUI : public SceneRoot {
public:
  static void describe(ClassTable<BootUI>& table);

  void GlobalDone();  // the root has started
  void logoDone();    // called by the logo's clip
  // Shows what is wrong, in English, and ends the client: without its configuration it can't go on.
  void fail(const std::string& mistake);

  // The root has started long ago when this scene is loaded again.
  Routine Prepare(std::string preScene, JSON arg) override;
  void OnRelease(const std::string&) override {}

private:
  void GoGate();

  Ref<Label> makeDynamicFontLabel_;  // writes signs of the player's language, unseen, so that their fonts are there
  Ref<Label> mistake_lab_;
  bool globalDone_ = false, logoDone_ = false;
};
