// The lifebuoy at the lobby's edge: it gives a player who has lost everything a small grant (models/bank/revive.h).
//
// It has no timer. It looks anew with each lobby and whenever the top bar's money changes.
#pragma once

#include "engine/layouts/component_class.h"
#include "session/loading_guard.h"

class Button;

class LobbyReviveUI : public Component {
public:
  static void describe(ClassTable<LobbyReviveUI>& table);

  void Install();
  void Init();
  void ClickRevive();

private:
  enum class Type {
    Due,      // it glows if the player is poor enough
    Waiting,  // for its time; it takes no presses
    UsedUp,
  };
  void setButtonType(Type type);
  void ReviveCallBack(int code, std::int64_t gold, std::int64_t chip);
  void explainRefusal();
  void announce(std::int64_t gold, std::int64_t chip);

  Ref<Button> btn_;
  Ref<Node> canGetAni_obj_;
  bool isWaiting_ = false;
  LoadingGuard guard_;
};
