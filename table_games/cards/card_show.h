// What lies on a card table and how it comes there: cards, chips and the shoe.
//
// `CardRound` starts its four steps, one after the other. Each is played by a `ShowStep` or two, and answers through a
// hook, never inside the call. After `stop` no answer comes.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "table_games/cards/card_record.h"

class CardChips;
class CardPayBoard;
class CardReveal;
class CardScene;
class Sprite;
class WinBoard;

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
  void stop();

  // ---- what lies still
  // No cards, or those of the deal face down.
  void cleanTable(bool keepTwoCardOnTable);
  void setMyGold(const BetSlip& slip);
  void setOtherGold(const CardTableBets& bets);
  void resetTableGold();
  // How full the shoe is; below 0 it is out for the shuffle.
  void setBoxPokerCount(int remaining);

private:
  CardScene& scene() const;

  Ref<CardReveal> reveal_;
  Ref<WinBoard> winBoard_;
  Ref<CardChips> chipShow_;
  Ref<CardPayBoard> payBoard_;
  Ref<Sprite> shoeCards_;
  CardRecord result_;  // from `performanceCheckCard` on
};
