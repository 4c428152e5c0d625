// What DZ adds to the kit: a window of three rows that shrinks to show all six in free games, the locks on rows and on
// wild reels, scatters that shake, and the side lights. Its step "jumpBall" of the win show counts the balls.
//
// Under "own" in game.json, "UnlockNum" gives the balls that each closed row needs, from the top.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/bar/bar_state.h"
#include "slot/kit/game_effects.h"
#include "slot/kit/round/plate.h"

class DZ_LightController;
class DZ_UnLockController;
class DZ_WildLockController;
class Drops;
class FreeGames;
class ReelSet;

class DZ_Effects : public GameEffects {
public:
  static void describe(ClassTable<DZ_Effects>& table);

  void Install(SlotScene& scene) override;
  void reset() override;
  std::string pictureOf(int symbol) const override;
  void changePlan(std::vector<ReelStop>& plan, const SpinData& spin) const override;
  Routine beforeRespin() override;
  Routine beforeRoll() override;
  Routine beforeStops() override;
  void reelLanded(int reel) override;
  std::string prizeText(const SlotData::Prize& prize) const override;
  void freeGamesBegin() override;
  void freeGamesEnd() override { setFree(false); }

private:
  CellGrid grid() const;
  int nowColumn() const;
  void setFree(bool free);
  void fitToOpenRows(int closed);
  void countAddedGames();
  void hear(BarState state);
  Routine jumpBall();

  Ref<ReelSet> reels_;
  Ref<FreeGames> freeGames_;
  Ref<DZ_UnLockController> unLock_;
  Ref<DZ_WildLockController> wildLock_;
  Ref<DZ_LightController> light_;
  Ref<Node> showParent_, dimmer_;  // the first holds the plate and all that lies on it
  Vec2 commonRollPos_, freeRollPos_;
  float freeScale_ = 1, freeWidth_ = 0, commonWidth_ = 0;  // the widths before scaling

  Ref<Drops> shakes_;
  bool isFree_ = false;
};
