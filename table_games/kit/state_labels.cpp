/*
 * Shows one node per state in two groups and blanks one group when the other gets a real state;
 * the countdown is rewritten by step, which a change of the game state also calls at once.
 */
#include "table_games/kit/state_labels.h"

#include "engine/text/label.h"

namespace {

template <class State> void showOnly(const std::vector<Ref<Node>>& nodes, State state) {
  // Blank has the value 2, so with two nodes in the list no index matches and both are hidden.
  for (std::size_t i = 0; i < nodes.size(); ++i) nodes[i]->setShown(i == static_cast<std::size_t>(state));
}

}  // namespace

void StateLabels::describe(ClassTable<StateLabels>& table) {
  table.field("betStates", &StateLabels::betStates_)
      .field("gameStates", &StateLabels::gameStates_)
      .field("waitNextGameTimerLab", &StateLabels::waitNextGameTimerLab_);
}

void StateLabels::setBetState(Bet state) {
  // The two setters call each other only with Blank, which skips this branch and so ends the
  // recursion.
  if (state != Bet::Blank) {
    setGameState(Game::Blank);
    cleanWinState();
  }
  showOnly(betStates_, state);
}

void StateLabels::setGameState(Game state) {
  if (state != Game::Blank) {
    setBetState(Bet::Blank);
    cleanWinState();
  }
  showOnly(gameStates_, state);
  step();
}

void StateLabels::step() {
  if (!waitNextGameTimerLab_ || !waitNextGameTimerLab_->isActive()) return;
  const int seconds = GetWaitTime();
  waitNextGameTimerLab_->setText(seconds < 0 ? "" : std::to_string(seconds));
}
