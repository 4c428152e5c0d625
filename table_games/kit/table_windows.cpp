#include "table_games/kit/table_windows.h"

void LastRoundWindow::InitData(const JSON& lastInfo) {
  const std::string money = lastInfo["totalBet"].str() + lastInfo["betInfo"].ToString() + lastInfo["totalWin"].str();
  if (money == shown_) return;
  held_ = money;
  fill(lastInfo);
  haveNewLastInfoData_ = true;
}

void LastRoundWindow::showIfNew() {
  if (!std::exchange(haveNewLastInfoData_, false)) return;
  shown_ = held_;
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
