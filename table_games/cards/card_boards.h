// The two boards of a result: who has won, and what the player gets.
#pragma once

#include "engine/base/event.h"
#include "table_games/cards/card_record.h"
#include "table_games/cards/show_step.h"

class Label;
class Sprite;

// A ribbon in the winner's colour, with the points of both sides.
class WinBoard : public ShowStep {
public:
  static void describe(ClassTable<WinBoard>& table);

  void showWinData(const CardDeal& deal, Next onWinBoardClose);
  void stop() override;

private:
  void openWinBoard();

  Ref<Node> board_;
  Ref<Sprite> ribbon_;
  Ref<Label> won_lab_, playerCount_lab_, bankerCount_lab_;
  std::vector<Ref<Node>> marks_;  // by winner
  CardDeal deal_;
};

class CardPayBoard : public ShowStep {
public:
  static void describe(ClassTable<CardPayBoard>& table);

  void showPayData(double totalWin, Next onStartRunTotalWin, Next onPayBoardClose);
  void stop() override;

private:
  void openPayBoard();

  Ref<Node> board_;
  Ref<Label> paid_lab_;
};
