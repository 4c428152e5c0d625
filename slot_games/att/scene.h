// Joins the pieces of ATT to the hooks of kit and bar, and is the way by which they reach each other.
//
// A take counts at a steady pace, on the bar and on the board together. Normal auto-spin waits a moment before it; any
// faster play cuts it short after a fixed time, and never reports "CAN_SKIP_TAKE".
#pragma once

#include "slot/bar/bar_state.h"
#include "slot/kit/poker/poker_scene.h"

class ATT_GambleController;
class ATT_GameData;
class ATT_HoldCard;
class ATT_Main_CheckWin;
class ATT_StateBarController;

class ATT_SSManager : public PokerScene {
public:
  static void describe(ClassTable<ATT_SSManager>& table);

  Ref<ATT_HoldCard> holdCard;
  Ref<ATT_StateBarController> stateBar;
  Ref<ATT_GambleController> gambleController;

  ATT_GameData& reply() const;
  double takeSpeed(double win) const;  // money a second
  void ClickBet();                     // the next level, round and round

  void installGamble(const JSON& entry, Next over) override;
  void playGamble(double win) override;

protected:
  void afterLobby() override;
  void EnterMacEvent(int err, const JSON& data, Completion next) override;

private:
  ATT_Main_CheckWin& checkWin() const;
  void bindBar();
  void GetBonus(const JSON& entry);
  void OnTake(const Hook<void()>& usualTake);
  void hear(BarState state);

  Ref<Node> skipTakeCol_;
  double takeBets_ = 12;     // bets a second
  double longestTake_ = 8;   // seconds
  double normalAutoWait_ = 0.5, fastStopWaitDeltaTime_ = 0.3;
  Call takeWait_;
};
