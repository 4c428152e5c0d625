// The way by which the pieces of the blasting board reach each other.
#pragma once

#include "slot/kit/scene/slot_scene.h"
#include "slot_games/bsfk/game_data.h"

class BSFK_BlastPerform;
class BSFK_BonusRotation;
class BSFK_ScaleController;

class BSFK_SSManager : public SlotScene {
public:
  static void describe(ClassTable<BSFK_SSManager>& table);

  Ref<BSFK_BlastPerform> blast;
  Ref<BSFK_BonusRotation> bonusRotation;

  BSFK_GameData& reply() const { return dynamic_cast<BSFK_GameData&>(data()); }
  BSFK_ScaleController& tiles() const;

  // The bonus round always plays at normal speed.
  bool IsGodSpeed() const;
  bool IsNormalSpeed() const;
  double blastSpeed() const { return IsGodSpeed() ? fastSpeed_ : 1; }

protected:
  void afterLobby() override;
  void onReplay(const JSON& record, ReplayDone done) override;

private:
  double fastSpeed_ = 2;
};
