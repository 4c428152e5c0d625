/*
 * Tells a new last-round summary from a repeated one by comparing their text, and counts or closes
 * the windows under one node.
 */
#include "table_games/kit/table_windows.h"

void LastRoundWindow::InitData(const JSON& lastInfo) {
  std::string round;
  for (const char* part : {"totalBet", "betInfo", "totalWin", "info"}) round += lastInfo[part].ToString() + " ";
  // Compared with what was shown, not with what is held, so an unopened summary is taken again.
  if (round == shown_) return;
  held_ = round;
  fill(lastInfo);
  haveNewLastInfoData_ = true;
}

void LastRoundWindow::phaseBegins(const JSON& record, int betsTaken) {
  const std::int64_t end = record["expire"].l();
  if (end <= phase_) return;
  phase_ = end;
  // Shown at 3 bets, a summary stays known while the count is 3; a later phase at 4 forgets it.
  if (betsTaken > betsWhenShown_) shown_.clear();
}

void LastRoundWindow::showIfNew(int betsTaken) {
  if (!std::exchange(haveNewLastInfoData_, false)) return;
  shown_ = held_;
  betsWhenShown_ = betsTaken;
  Open();
}

int TableWindows::returnTableUiOpenCount() const {
  return static_cast<int>(std::ranges::count_if(node().children(), [](const Node* child) {
    const auto* one = child->get<WindowBase>();
    return one && one->isShowing();
  }));
}

void TableWindows::closeAllWindow() {
  if (auto* lastRound = window<LastRoundWindow>()) lastRound->cleanLastInfo();
  for (const Node* child : node().children()) {
    if (auto* one = child->get<WindowBase>()) one->Close();
  }
}
