/*
 * Ties sic bo's session to its windows and gathers the highest stakes per area. `install` fills
 * the fixed-bet lists from the built-in areas at once, then fetched lists replace them one by one
 * if they pass the check. `openFiles_` counts the fetches under way and keeps the game from being
 * entered until it is back at 0.
 */
#include "table_games/sicbo/sicbo_scene.h"

#include "engine/base/owned.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "table_games/dice/dice_controls.h"
#include "table_games/dice/dice_table.h"
#include "table_games/kit/button_bar.h"
#include "table_games/sicbo/sicbo_board.h"
#include "table_games/sicbo/sicbo_windows.h"

void SicboScene::install() {
  DiceScene::install();
  loadFixedBets();
  auto& preview = *uiManager->window<SicboPreview>();
  preview.session = sicbo();
  preview.onClickEnter = [this](const std::string& tableID) { entryTable(tableID); };
  tableManager->controls().bar().on("rank_btn", [this] {
    sicbo().getBetRank([this](const JSON& reply) { uiManager->window<SicboRank>()->open(reply, sicbo().player.gid); });
  });
}

// The built-in lists stand wherever no sound one arrives.
void SicboScene::loadFixedBets() {
  FixedBetLists& lists = sicbo().fixedBets = FixedBetLists(2);
  for (const auto& [unnamed, area] : sicboAreas(node())) {
    lists[0].push_back(area["most"][0].l());
    lists[1].push_back(area["most"][1].l());
  }
  fetch("games/sicbo/tableFixedBetList.json", [this, &lists](const JSON& paths) {
    // An index with fewer paths than there are built-in lists is ignored as a whole.
    if (paths.count() < std::ssize(lists)) return;
    // With five paths, slots 2 to 4 start as copies of list 0, so each has maxima even if its own
    // file brings none.
    lists.resize(static_cast<std::size_t>(paths.count()), std::vector(lists.front()));
    for (std::size_t slot = 0; const auto& [unnamed, path] : paths) {
      // Each callback keeps its own slot number, so the lists may arrive in any order.
      fetch(path.str(), [this, own = slot++](const JSON& list) { takeFixedBets(own, list); });
    }
  });
}

void SicboScene::fetch(const std::string& path, std::function<void(const JSON&)> take) {
  ++openFiles_;
  global().config.getClientDefaultConfig(path, owned(*this, [this, take](const JSON& document) {
    // Must run before the count goes down: the index starts the fetches of its lists in here, and
    // counting down first could let `openFiles_` reach 0 between the two stages.
    take(document);
    --openFiles_;
  }));
}

void SicboScene::takeFixedBets(std::size_t slot, const JSON& list) {
  constexpr Amount largest = 1'000'000'000'000;  // within it their sum can't overflow
  std::vector<Amount> maxima;
  for (const auto& [unnamed, most] : list) {
    // Only whole numbers in plain writing pass: "1.5" differs from its integer written out and is
    // left out. A negative number is raised to 0.
    if (most.str() == std::to_string(most.l())) maxima.push_back(std::clamp<Amount>(most.l(), 0, largest));
  }
  // One entry left out makes the sizes differ, so a list is taken whole or not at all, and the
  // slot keeps what it had.
  if (list.count() == sicboAreaCount && maxima.size() == sicboAreaCount) sicbo().fixedBets[slot] = maxima;
}

void SicboScene::tableTapped(const std::string& tableID) {
  if (const TableInfo* table = sicbo().tables.getTableInfo(tableID)) uiManager->window<SicboPreview>()->open(*table);
}

void SicboScene::tableEntered(TableSession::Entry entry, const JSON& reply) {
  const auto* table = dynamic_cast<const DiceTableInfo*>(sicbo().table());
  // Without dice table info the cast gives null, and the rules window is handed null.
  uiManager->window<SicboRules>()->InitData(table ? table->betRuleJSON : nullptr);
  DiceScene::tableEntered(entry, reply);
}
