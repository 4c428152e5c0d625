// The bonus round: a second chain of runs inside the vault, where a run without a win is followed by a new roll. A
// board announces it, another tells the win so far; then the plate of the ordinary game is back.
//
// The clips "bonusIn", "bonusNext" and "bonusOut" give the pace.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/round/feature.h"

class BSFK_Main_CheckWin;
class BSFK_SSManager;
class Label;
class Particles;

class BSFK_BonusRound : public Feature {
public:
  static void describe(ClassTable<BSFK_BonusRound>& table);

  void Install(SlotScene& scene) override;
  bool RoundReport::*flag() const override { return &RoundReport::haveBonus; }
  bool isWon() const override;
  bool goesOn() const override;
  Routine goOn() override;
  void reset() override;

private:
  Routine enter();
  Routine leave();
  void announce();
  void begin();
  void showTotal();
  void end();
  void BGAniChange(bool isCommon);

  Ref<BSFK_Main_CheckWin> chain_;
  Ref<Node> cover_, fgCard_, winPlateObj_, mainLook_, freeLook_;
  Ref<Label> totalWinCardLabel_;
  Ref<Particles> transition_;

  BSFK_SSManager* scene_ = nullptr;
  bool running_ = false;
  std::vector<int> saveSpriteName_;
};
