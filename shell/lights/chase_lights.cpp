/*
 * Collects the lamps and sets their alpha for a given position; derived classes decide when to
 * move on.
 */
#include "shell/lights/chase_lights.h"

#include "shell/ui/small_components.h"

void ChaseLights::describe(ClassTable<ChaseLights>& table) {
  table.field("lamps", &ChaseLights::lamps)
      .field("changeTime_float", &ChaseLights::changeTime_float)
      .field("long_count", &ChaseLights::long_count)
      .field("forward", &ChaseLights::forward);
}

void ChaseLights::created() {
  if (!lamps.empty()) return;
  for (Node* child : node().children()) lamps.push_back(child->childCount() > 0 ? child->child(0) : *child);
}

void ChaseLights::light(int position) const {
  for (int i = 0; i < static_cast<int>(lamps.size()); ++i) {
    // Adding long_count keeps the remainder from going negative. With 8 lamps in a group and
    // position 7, lamp 0 gives 1 and is lit, lamp 2 gives 3 and is not.
    const int behind = long_count > 0 ? (i + long_count - position) % long_count : 3;
    if (Node* lamp = lamps[static_cast<std::size_t>(i)].get()) {
      lamp->setAlpha(behind < 3 ? UIWidgetExtension::maxAlphaNum : unlitAlpha_);
    }
  }
}
