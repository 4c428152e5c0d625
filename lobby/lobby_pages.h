// The lobby's page, and the small windows that its front column opens.
#pragma once

#include "engine/layouts/component_class.h"
#include "shell/windows/window_base.h"

class AniController;
class Tween;

// Tells the root that the player is in the lobby, where the back key does nothing, and fades the page in.
class LobbyPageManager : public Component {
public:
  static void describe(ClassTable<LobbyPageManager>& table);

  void Install();

private:
  void doSetNowPosition();

  Ref<Tween> tween_;
  std::vector<Ref<AniController>> logos_;
};

// They only open and close; their buttons do the rest.
using LobbyFishGameUI = WindowBase;
using LobbyPvpGameUI = WindowBase;
