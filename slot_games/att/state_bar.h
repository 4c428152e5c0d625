// The line above the board that tells where the round stands. It has a node for each state, and shows one.
#pragma once

#include "engine/layouts/component_class.h"

class ATT_StateBarController : public Component {
public:
  enum State { None = -1, Idle, Dealt, Small, Big, Taking, Won, Nothing };

  static void describe(ClassTable<ATT_StateBarController>& table) {
    table.field("state", &ATT_StateBarController::state_);
  }

  void SetState(State idx) {
    for (int place = 0; place < std::ssize(state_); ++place) state_[place]->setShown(place == idx);
  }

private:
  std::vector<Ref<Node>> state_;
};
