// The windows of a card table.
#pragma once

#include "shell/windows/window_base.h"
#include "table_games/cards/card_record.h"

class CardHand;
class Grid;
class Label;

// The least and the most that the player may bet on each area, written whenever it comes into view. The two sides share
// a row if they have the same limits, and so do the two pairs. It is the content of the bet-limit window, and a page of
// baccarat's info.
class CardLimits : public Component {
public:
  static void describe(ClassTable<CardLimits>& table);
  void shown() override;

private:
  std::vector<Ref<Node>> rows_;  // one for each area
  Ref<Grid> grid_;
};

// Rules, odds and limits, on pages. The top bar's buttons are off while it is open.
class CardInfoWindow : public WindowBase {
public:
  static void describe(ClassTable<CardInfoWindow>& table) { table.base<WindowBase>(); }
  void Open() override;
  void Close() override;
};

// A settled round that the player has not seen to its end: its cards, his stakes and his win.
class CardLastRound : public WindowBase {
public:
  static void describe(ClassTable<CardLastRound>& table);

  // Fills it and opens it.
  void initData(const CardLastInfo& lastInfo);

private:
  void showDeal(const std::optional<CardDeal>& deal);
  void showStakes(const Bet& bet);

  Ref<Label> round_lab_, winner_lab_, pairs_lab_, totalWin_lab_;
  Ref<CardHand> lastPlayerHand_, lastBankerHand_;
  std::vector<Ref<Node>> stakes_;  // the side, the tie, the two pairs
};
