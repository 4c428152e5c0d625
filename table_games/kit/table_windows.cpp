#include "table_games/kit/table_windows.h"

void LastRoundWindow::InitData(const JSON& lastInfo) {
  fill(lastInfo);
  haveNewLastInfoData_ = true;
}

void LastRoundWindow::showIfNew() {
  if (std::exchange(haveNewLastInfoData_, false)) Open();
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
