// Joins the pieces of the card game to the hooks of kit and bar, and is the way by which they reach each other.
#pragma once

#include "slot/kit/scene/slot_scene.h"
#include "slot_games/fff/game_data.h"

class FFF_BonusTip;
class FFF_PokerController;
class FFF_RemindTipFadeOut;

class FFF_SSManager : public SlotScene {
public:
  static void describe(ClassTable<FFF_SSManager>& table);

  FFF_GameData& reply() const { return dynamic_cast<FFF_GameData&>(data()); }
  FFF_PokerController& pokerAni() const;
  bool isIdle() const { return isIdle_; }  // also while a spin is asked for

protected:
  void beforeBar() override;
  void afterLobby() override;
  void startRound(const JSON& entry) override;
  void onReplay(const JSON& record, ReplayDone done) override;

private:
  void bindTips();

  Ref<FFF_BonusTip> bonusTip_;
  Ref<FFF_RemindTipFadeOut> remindTip_;
  bool isIdle_ = true;
};
