#include "shell/widgets/reward_slots.h"

#include "engine/text/format.h"
#include "engine/text/label.h"
#include "engine/widgets/grid.h"
#include "session/json/json.h"

namespace {

std::int64_t countOf(const JSON& earn, const std::string& kind) {
  if (earn[kind + "ID"].count() > 0) return earn[kind + "Count"].l();
  std::int64_t sum = 0;
  for (const auto& [name, entry] : earn[kind]) sum += entry["count"].l();
  return sum;
}

}  // namespace

void RewardSlots::describe(ClassTable<RewardSlots>& table) {
  table.field("item_spr", &RewardSlots::item_spr_).field("item_lab", &RewardSlots::item_lab_);
}

RewardSlots::Amounts RewardSlots::amountsOf(const JSON& earn) {
  return {earn["gold"].l(), earn["chip"].l(), earn["gem"].l(), countOf(earn, "item"), countOf(earn, "piece")};
}

void RewardSlots::show(const Amounts& amounts) {
  for (std::size_t kind = 0; kind < amounts.size(); ++kind) {
    item_spr_.at(kind)->setShown(amounts[kind] > 0);
    item_lab_.at(kind)->setText(formatNumber(amounts[kind], "N0"));
  }
  node().get<Grid>()->layOut();
}
