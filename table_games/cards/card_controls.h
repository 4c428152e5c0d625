// What the player's presses do at a card table: they change the slip and send it, or tell him why not.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/sound/sound_source.h"
#include "table_games/kit/bet_slip.h"

class CardScene;

class CardControls : public Component {
public:
  static void describe(ClassTable<CardControls>& table);

  void install();
  // The bet that the server holds already when the player sits down.
  void restore(const Bet& running);

  // ---- while betting is open
  void onClickTableBet(int area);  // the chosen chip
  void onClickBetAgain();
  void onClickBetSwitchBankerAndPlayer();
  void onClickBetReleaseTieAndPairs();
  void onClickBetDouble();
  void onClickBetOkEvent() { confirm(); }
  void onClickCancelBetEvent();
  void closeBetting();
  // Whether the bet lies on the table; whether it goes out.
  bool rebet(const Bet& bet);
  bool confirm();

  // Whether the player's VIP level allows a bet at this table. The message leads to the store.
  bool onCheckPlayerCanBet(bool showMsg);

private:
  CardScene& scene() const;
  BetSlip& slip() const;
  double gold() const;

  bool takeWholeBet(BetSlip::Verdict verdict);
  void showPlaced();
  void onBetRefused(BetSlip::Verdict verdict);
  void onBetOkEventCallback(int code, const JSON& reply);
  void clickAutoBtn();
  void clickLuziBtn();

  SoundPtr chipInClip_;
};
