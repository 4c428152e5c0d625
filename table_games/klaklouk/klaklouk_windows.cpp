/*
 * Counts how often each symbol fell in the listed rounds and writes the counts to the history
 * window.
 */
#include "table_games/klaklouk/klaklouk_windows.h"

#include "engine/text/label.h"

void KlaKloukHistory::describe(ClassTable<KlaKloukHistory>& table) {
  table.base<HistoryWindow>().field("historyCount_lab", &KlaKloukHistory::historyCount_lab_);
}

void KlaKloukHistory::showCounts(const JSON& data) {
  std::array<int, diceFaces> counts{};
  for (int round = 0; round < maxCount; ++round) {
    const std::optional<DiceThrow> dice = readThrow(data["histories"][round].json());
    if (!dice) continue;
    // Face 4 raises counts[3], and a triple raises one count by 3.
    for (const int face : dice->faces) ++counts[static_cast<std::size_t>(face - 1)];
  }
  for (std::size_t i = 0; i < std::min(counts.size(), historyCount_lab_.size()); ++i) {
    // On a tie each symbol with the highest count is marked.
    writeCount(*historyCount_lab_[i], counts[i], counts[i] == std::ranges::max(counts));
  }
}
