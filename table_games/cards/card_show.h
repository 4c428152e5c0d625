// What lies on a card table and how it comes there: cards, chips and the shoe.
//
// `CardRound` starts its four steps, one after the other. Each lays its last picture and answers through a hook, never
// inside the call. After `stop` no answer comes.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "table_games/cards/card_record.h"

class CardHand;
class CardScene;
class Sprite;

class CardShow : public Component {
public:
  static void describe(ClassTable<CardShow>& table);

  // ---- the steps
  void playLicensing(int round);  // deals; `round` counts the shoe's results so far
  Hook<void()> onlicensingDone;
  void performanceCheckCard(const CardRecord& result);  // turns the cards of a record that has a deal
  Hook<void()> onWinBoardClose;
  void startGoldPerformance();  // collects and pays the chips
  Hook<void()> onGoldPerformanceDone;
  void showPayData();  // tells the player his win
  Hook<void()> onStartRunTotalWin, onPayBoardClose;

  // Ends the step that runs.
  void stop() { answer_.cancel(); }

  // ---- what lies still
  // No cards, or those of the deal face down.
  void cleanTable(bool keepTwoCardOnTable);
  // The first so many cards of a side face up, with their points.
  void showCardFaceOnTable(int side, int count);
  void setMyGold(const BetSlip& slip);
  void setOtherGold(const CardTableBets& bets);
  void resetTableGold();
  // How full the shoe is; below 0 it is out for the shuffle.
  void setBoxPokerCount(int remaining);

private:
  CardScene& scene() const;
  void answer(std::function<void()> act);

  Ref<CardHand> playerHand_, bankerHand_;
  Ref<Sprite> shoeCards_;
  CardRecord result_;  // from `performanceCheckCard` on
  Call answer_;
};
