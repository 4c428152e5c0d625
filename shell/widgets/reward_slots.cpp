/*
 * Fills a row of slots with amounts and animates them in and out. show sets texts and delays, lays
 * out the row and, given a source, lets the slots jump from it. leave runs the same scale tween
 * backwards, and the end handler set in created then hides the slot.
 */
#include "shell/widgets/reward_slots.h"

#include "engine/motion/tweens.h"
#include "engine/text/format.h"
#include "engine/text/label.h"
#include "engine/widgets/grid.h"
#include "session/json/json.h"
#include "shell/effects/hop.h"

namespace {

constexpr double popGap = 0.12, leaveGap = 0.07;  // seconds
constexpr float jumpHeight = 80;

// A single "itemID" takes precedence and its "itemCount" is the result; otherwise the counts of
// all entries under "item" are added, so 2 and 3 give 5.
std::int64_t countOf(const JSON& earn, const std::string& kind) {
  if (earn[kind + "ID"].count() > 0) return earn[kind + "Count"].l();
  std::int64_t sum = 0;
  for (const auto& [name, entry] : earn[kind]) sum += entry["count"].l();
  return sum;
}

}  // namespace

void RewardSlots::describe(ClassTable<RewardSlots>& table) {
  table.field("item_spr", &RewardSlots::item_spr_)
      .field("item_lab", &RewardSlots::item_lab_)
      .field("source", &RewardSlots::source_)
      .field("wait", &RewardSlots::wait_);
}

void RewardSlots::created() {
  for (const Ref<Node>& slot : item_spr_) {
    TweenScale& pop = *slot->get<TweenScale>();
    // Runs after popping up and after shrinking; a share of 0 means shrunk. It keeps a reference
    // into item_spr_, so that list must not change afterwards.
    pop.end.code = [&slot, &pop] { slot->setShown(pop.share() > 0); };
    TweenFlight& flight = *slot->get<TweenFlight>();
    flight.end.code = [&flight] {
      if (flight.to) hop(*flight.to);
    };
  }
}

RewardSlots::Amounts RewardSlots::amountsOf(const JSON& earn) {
  return {earn["gold"].l(), earn["chip"].l(), earn["gem"].l(), countOf(earn, "item"), countOf(earn, "piece")};
}

void RewardSlots::hidden() {
  for (const Ref<Node>& slot : item_spr_) slot->hide();
}

void RewardSlots::show(const Amounts& amounts) {
  double wait = wait_;
  for (std::size_t kind = 0; kind < amounts.size(); ++kind) {
    // Both lists need an entry for every Kind, in that order, since `at` throws otherwise.
    Node& slot = *item_spr_.at(kind);
    slot.hide();  // it may still be leaving
    slot.get<TweenFlight>()->stop();
    item_lab_.at(kind)->setText(formatNumber(amounts[kind], "N0"));
    if (amounts[kind] <= 0) continue;
    // Only slots that appear use up a gap: with wait_ 0, gold and gems but no chips start at 0 and
    // 0.12.
    slot.get<TweenScale>()->delay = std::exchange(wait, wait + popGap);
    slot.show();
  }
  // Must come before the jumps, which take each slot's x as their goal.
  node().get<Grid>()->layOut();
  if (!source_) return;
  for (const Ref<Node>& slot : item_spr_) jump(*slot);
}

// From the source in an arc to its place in the row.
void RewardSlots::jump(Node& slot) const {
  const TweenScale& pop = *slot.get<TweenScale>();
  const float place = slot.x();
  slot.setX(node().toLocal(source_->worldPosition()).x);
  TweenX& across = TweenX::begin(slot, place, pop.duration);
  TweenY& up = TweenY::begin(slot, slot.y() + jumpHeight, pop.duration);
  // The curve returns to 0, so the slot ends at its own height.
  up.curve = Curve({{0, 0}, {0.5, 1}, {1, 0}});
  across.delay = up.delay = pop.delay;
}

void RewardSlots::leave(Ref<Node> goal) {
  double wait = 0;
  for (const Ref<Node>& slot : item_spr_) {
    if (!slot->isShown()) continue;
    TweenScale& pop = *slot->get<TweenScale>();
    TweenFlight& flight = *slot->get<TweenFlight>();
    pop.delay = flight.delay = wait;
    pop.reverse();
    if (!goal) continue;
    // Three slots leave at 0, 0.07 and 0.14 seconds; without a goal this is not reached and all
    // shrink together.
    wait += leaveGap;
    flight.to = goal;
    flight.restart();
    flight.play();
  }
}
