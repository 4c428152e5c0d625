// What IG adds to the kit: its coins with their sounds and shows, the two looks of its free games, and the toad that
// comes before some good spins.
//
// Its steps of the win show:
//   spinAdd   in free games of the second kind, the symbols that add spins ring and move
//   ringFree  as the kit's, but without a card
//   circle    the coins begin to shine for the kit's step "scatter"
//   lights    the new coins collect
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/game_effects.h"

class FreeChoice;
class FreeGames;
class IG_DownAniController;
class IG_FreeGame;
class IG_GameData;
class IG_RollingValues;
class IG_SpecialLightController;
class Label;

class IG_Effects : public GameEffects {
public:
  static void describe(ClassTable<IG_Effects>& table);

  // Lays a coin on each cell whose symbol is one.
  void layCoins(const std::vector<int>& symbols, const std::vector<double>& values);

  void Install(SlotScene& scene) override;
  void reset() override;
  std::string pictureOf(int symbol) const override;
  void changePlan(std::vector<ReelStop>& plan, const SpinData& spin) const override;
  Routine beforeRoll() override;
  Routine whileRolling(std::string clip) override;
  void reelLanded(int reel) override;
  std::string prizeText(const SlotData::Prize& prize) const override;
  void freeGamesBegin() override;
  Routine beforeFreeTotal() override;
  void freeGamesEnd() override;

private:
  const IG_GameData& data() const;
  void addSteps();
  Routine spinAdd();
  Routine circle();
  void dimCoins();
  void choiceOpens();
  void closeFreeLook();

  Ref<IG_DownAniController> downAni_;
  Ref<IG_SpecialLightController> lightController_;
  Ref<IG_FreeGame> igFreeGame_;
  Ref<IG_RollingValues> rollingValues_;
  Ref<FreeGames> freeGames_;
  Ref<FreeChoice> choice_;
  Ref<Label> commonScatterWin_lab_;
  Ref<Node> bigRole_;
  std::vector<Ref<Node>> topUpLook_;  // what only free games of the second kind show
  bool locking_ = false;              // those are running
};
