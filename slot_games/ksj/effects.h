// What KSJ adds to the kit: the colours and lights of its scatters, the multiplier, and the texts of its prizes.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/game_effects.h"

class KSJ_GameData;
class KSJ_MultipleController;
class KSJ_ScatterLoop;
class ReelSet;
class Sprite;

class KSJ_Effects : public GameEffects {
public:
  static void describe(ClassTable<KSJ_Effects>& table);

  void Install(SlotScene& scene) override;
  void reset() override;
  void changeStrip(int reel, std::vector<int>& strip) const override;
  Routine beforeRoll() override;
  void reelLanded(int reel) override;
  std::string prizeText(const SlotData::Prize& prize) const override;
  void freeGamesBegin() override;
  void freeGamesEnd() override { reset(); }

private:
  const KSJ_GameData& data() const;
  ReelSet& reels() const;
  void takeColour(int scatter);
  void keepColourSecret();
  void lightScatters(int reel);
  Routine ScatterAni();

  Ref<KSJ_ScatterLoop> scatterAni_;
  Ref<KSJ_MultipleController> multiple_;
  // On the board that tells of free games, and in their look: what takes their colour, and what shows their treasure.
  std::vector<Ref<Sprite>> tinted_, orbs_;
};
