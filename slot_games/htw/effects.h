// What HTW adds to the kit: the step "goldDolphins" of the win show, and texts of prizes that name the multiplier.
//
// The step comes in each free game whose multiplier differs from the one shown. Reel by reel, each gold dolphin leaps
// out of its cell and sends a tail of light to the pearl, which counts it; then it rests. Four or more come in a cloud
// of bubbles. Where the dolphins don't add up to the server's multiplier, the pearl takes that one in the end.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/game_effects.h"

class Comet;
class HTW_MultipleController;
class Particles;
class SoundSource;

class HTW_Effects : public GameEffects {
public:
  static void describe(ClassTable<HTW_Effects>& table);

  void Install(SlotScene& scene) override;
  void reset() override;
  void freeGamesBegin() override { reset(); }
  std::string prizeText(const SlotData::Prize& prize) const override;

private:
  bool multiplierChanges() const;
  std::vector<int> goldDolphinCells() const;
  Routine DolphinAni();
  void lightDolphins(const std::vector<int>& cells);
  Routine sendTail(int cell);
  void count(int multiple);
  void BigRoleAni();
  void BubbleClose();
  void CloseAllTailParticle();

  int goldDolphinIDX_ = -1;
  Ref<HTW_MultipleController> multipleController_;
  Ref<Comet> particleController_;
  Ref<Node> dolphinJump_;
  Ref<Particles> bubbleParticle_;
  Ref<SoundSource> bubbleLoop_;
};
