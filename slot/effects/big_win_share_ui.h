// Beside a great win: a button that saves the screen into the player's gallery. It is not in the picture itself.
#pragma once

#include "engine/layouts/component_class.h"
#include "shell/effects/win_windows.h"

class bigWinShareUI : public ShareCard {
public:
  static void describe(ClassTable<bigWinShareUI>& table);

  void Open(bool pos, int type, std::int64_t score, int direct) override;
  void Close() override;
  void clickShot();

private:
  Ref<Node> view_, widget_, shot_btn_;
  Ref<Node> tip_;                             // shown while sharing is rewarded
  std::vector<Vec3> view_pos_, view_rotate_;  // level, upright
  std::vector<Vec3> shot_pos_;                // the usual place, and that for games which need this one
  bool isLocked_ = true;                      // it is closed, or a picture is being taken
};
