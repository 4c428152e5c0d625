// CJSH's reels: the kit's, and the gold on the last of them. The gold of the plate that has won free games comes back
// with it, and no reel stays locked. A scatter jumps a moment after it lands, and at once after the player's stop.
#pragma once

#include "slot/kit/reels/reel_set.h"
#include "slot_games/cjsh/gold_strip.h"

class CJSH_GameData;
class CJSH_GoldWheel;

class CJSH_RollController : public ReelSet {
public:
  static void describe(ClassTable<CJSH_RollController>& table);

  void Install(SlotScene& scene) override;
  void show(const std::vector<int>& symbols) override;
  void start(const SpinData& spin) override;
  void setFreeLook(bool free) override;

  // The gold at these stops, as in a plate's "gStrip"; none on a reel without a sound one.
  void GoldCallBack(const JSON& gStrip);
  void showAnyGold();  // for a machine without a last plate
  void reelLanded(int reel);
  const std::vector<Ref<CJSH_GoldWheel>>& wheels() const { return wheels_; }

private:
  const CJSH_GameData& data() const;
  Routine jumpLater(int reel);
  void goldLanded(int reel);

  std::vector<Ref<CJSH_GoldWheel>> wheels_;
  SlotScene* slotScene_ = nullptr;            // once the wheels have their reels
  std::vector<GoldRows> savedGoldWheelReel_;  // while free games run
};
