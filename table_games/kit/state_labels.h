// Tells the player where the round stands. Of its two labels at most one shows something.
//
//   <include name="stateUI" file="table_states"/>
//
// Each state is a node, so a game may dress them as it likes: the children of "betStates" and of "gameStates", in the
// order of the values below.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"

class Label;

class StateLabels : public Component {
public:
  enum class Bet { Open, Placed, Blank };
  enum class Game { Finished, WaitNext, Blank };

  static void describe(ClassTable<StateLabels>& table);

  // A state blanks the other label; `Blank` leaves that alone.
  void setBetState(Bet state);
  void setGameState(Game state);

  Hook<int()> GetWaitTime;    // seconds to the next round, counted while `WaitNext` shows; below 0 none are shown
  Hook<void()> cleanWinState;  // a state is about to be shown: what tells of the last result has to go

  void step() override;

private:
  std::vector<Ref<Node>> betStates_, gameStates_;
  Ref<Label> waitNextGameTimerLab_;
};
