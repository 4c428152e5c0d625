// The scene of both card games. It holds the parts of the table, which find each other through it, and hands them what
// the session hears. Which game it is follows from the session that its layout brings.
#pragma once

#include "table_games/cards/card_session.h"
#include "table_games/kit/table_scene.h"

class AutoBet;
class CardBetBar;
class CardControls;
class CardLastRound;
class CardRound;
class CardShow;
class CardTable;
class TableWindows;

class CardScene : public TableScene {
public:
  static void describe(ClassTable<CardScene>& table);
  // The scene that a node of its layout belongs to.
  static CardScene& of(const Node& node) { return *node.getInParents<CardScene>(); }

  CardSession& session() const { return *session_; }
  CardRound& round() const { return *round_; }
  CardControls& controls() const { return *controls_; }
  CardTable& table() const { return *table_; }
  CardShow& show() const { return *show_; }
  CardBetBar& bar() const { return *bar_; }
  AutoBet& autoBet() const { return *auto_; }
  TableWindows& windows() const { return *windows_; }

  // The position of a player who sits and has no bet down.
  void restAtTable();
  // The top bar's buttons are off while a bet is played or auto-bet runs.
  void refreshTopButtons();

  // Chips and ranges for the player's VIP level at his table, also if he may only watch.
  BetLimits offer() const;
  // The player's chips and their total, as the slip has them.
  void showOwnBet();
  // Opens the last-round window, if the round is settled.
  void showLastInfo(const CardLastInfo& lastInfo);

private:
  void install() override;
  void tableEntered(TableSession::Entry entry, const JSON& reply) override;
  void tableLeft() override;
  void synced(int code, const JSON& reply) override;
  void vipChanged(bool mayBetNow) override;
  int returnUiOpenCount() const override;

  void onReceiveBetInfo(const CardTableBets& bets);
  void clickLeaveTable() { exitTable(); }

  Ref<CardSession> session_;
  Ref<CardRound> round_;
  Ref<CardControls> controls_;
  Ref<CardTable> table_;
  Ref<CardShow> show_;
  Ref<CardBetBar> bar_;
  Ref<AutoBet> auto_;
  Ref<TableWindows> windows_;
  std::tuple<std::string, int, Cards, Cards> toldRound_;  // of the last-round window: table, number and both hands
  bool isSeated_ = false;  // from `tableEntered` to `tableLeft`, which on the way home comes before the exit's reply
};
