/*
 * Shows who has won and then what the player is paid, each on a board driven by a named motion.
 * The show methods start the motion with play and pass on the caller's callback when it ends. The
 * open methods, registered as operations, fill the board and make it visible.
 */
#include "table_games/cards/card_boards.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "table_games/cards/card_scene.h"
#include "table_games/cards/card_table.h"
#include "table_games/cards/card_texts.h"
#include "table_games/kit/table_texts.h"

void WinBoard::describe(ClassTable<WinBoard>& table) {
  table.field("board", &WinBoard::board_)
      .field("ribbon", &WinBoard::ribbon_)
      .field("won_lab", &WinBoard::won_lab_)
      .field("playerCount_lab", &WinBoard::playerCount_lab_)
      .field("bankerCount_lab", &WinBoard::bankerCount_lab_)
      .field("marks", &WinBoard::marks_)
      .operation("openWinBoard", &WinBoard::openWinBoard);
}

void WinBoard::showWinData(const CardDeal& deal, Next onWinBoardClose) {
  // Kept because openWinBoard takes no arguments and reads the deal from here.
  deal_ = deal;
  play("winBoard", [this, onWinBoardClose] {
    // The board is gone before the callback can start the next step.
    board_->hide();
    onWinBoardClose();
  });
}

void WinBoard::openWinBoard() {
  const int winner = deal_.result.winner;
  const CardReader& reader = scene().session().reader;
  const std::string name = cardAreaName(node(), winner);
  // A banker win plays "banker_wins". The key lookup throws for a number outside the areas.
  playSound(std::string(CardAreas::key(winner)) + "_wins");
  ribbon_->setPicture("card_ribbon_" + std::to_string(winner));
  // A tie has no winning side, so its name stands alone.
  won_lab_->setText(winner == CardAreas::Tie ? name : cardTexts().format("wins_format", name));
  playerCount_lab_->setText(std::to_string(reader.points(deal_.player)));
  bankerCount_lab_->setText(std::to_string(reader.points(deal_.banker)));
  // The position in marks_ is the area number: winner 2 shows the third mark and hides the others.
  for (int area = 0; const auto& mark : marks_) mark->setShown(area++ == winner);
  board_->show();
  scene().table().showWinners(deal_.result);
}

void WinBoard::stop() {
  // After the base has stopped, the board is hidden here too, as an interrupted motion may not
  // reach its ending.
  ShowStep::stop();
  board_->hide();
}

void CardPayBoard::describe(ClassTable<CardPayBoard>& table) {
  table.field("board", &CardPayBoard::board_)
      .field("paid_lab", &CardPayBoard::paid_lab_)
      .operation("openPayBoard", &CardPayBoard::openPayBoard);
}

void CardPayBoard::showPayData(double totalWin, Next onStartRunTotalWin, Next onPayBoardClose) {
  // Two motions in a row: the end of the first starts the running total and writes the amount, the
  // end of the second closes the board. The callbacks are captured by copy, as they outlive this
  // call.
  play("boardStart", [=, this] {
    onStartRunTotalWin();
    paid_lab_->setText(tableMoney(totalWin));
    play("boardEnd", [this, onPayBoardClose] {
      board_->hide();
      onPayBoardClose();
    });
  });
}

void CardPayBoard::openPayBoard() {
  // Stands until the first motion ends, so the amount of an earlier round is not seen.
  paid_lab_->setText("0");
  playSound("paid");
  board_->show();
}

void CardPayBoard::stop() {
  ShowStep::stop();
  board_->hide();
}
