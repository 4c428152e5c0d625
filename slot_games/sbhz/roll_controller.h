// SBHZ's reels: the kit's, each dressed by a `MonkeyFeed`. Without a last plate they stand on the strips that the
// theme names for it.
#pragma once

#include "slot/kit/reels/reel_set.h"
#include "slot_games/sbhz/monkey_feed.h"

class SBHZ_RollController : public ReelSet {
public:
  static void describe(ClassTable<SBHZ_RollController>& table) { table.base<ReelSet>(); }

  void Install(SlotScene& scene) override;
  void show(const std::vector<int>& symbols) override;
  void start(const SpinData& spin) override;

private:
  std::vector<int> initialPlate() const;
  std::string dressOf(int number, int symbol, std::optional<int> row);

  SlotScene* slotScene_ = nullptr;
  std::vector<MonkeyFeed> feeds_;
};
