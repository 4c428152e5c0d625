// What both dice games show beside the table: a throw in a row, a table in the list, the history, the last round.
#pragma once

#include "shell/ui/pooled_list.h"
#include "table_games/dice/dice_throw.h"
#include "table_games/kit/table_lobby.h"
#include "table_games/kit/table_windows.h"

class Label;
class Sprite;

// Three dice, with the pictures "face_1" and so on, or "golden_1". Its labels may be left out of the layout.
class ThrowRow : public Component {
public:
  static void describe(ClassTable<ThrowRow>& table);
  // Dice with symbols are shown in their order, dice with pips as they fell.
  void show(const std::optional<DiceThrow>& dice, int number = 0);

private:
  Ref<Node> haveData_obj_, noData_obj_;
  std::vector<Ref<Sprite>> dice_spr_;
  Ref<Label> idx_lab_, count_lab_, type_lab_;
  std::vector<Colour> font_color_;  // by type
};

class DiceLobbyItem : public TableLobbyItem {
public:
  static void describe(ClassTable<DiceLobbyItem>& table);
  void show(const TableInfo& table) override;

protected:
  Ref<Label> name_lab;

private:
  Ref<Label> bet_lab_, player_lab_;
  Ref<Sprite> type_spr_;
  std::vector<std::string> typeSpr_name_;  // by type; they repeat
};

// A page of the last rounds, the newest first, and a page of counts that is the game's own.
class HistoryWindow : public WindowBase {
public:
  static void describe(ClassTable<HistoryWindow>& table);
  void open(const JSON& data);
  void Init(const JSON& data);

protected:
  virtual std::optional<DiceThrow> readThrow(const JSON& round) const = 0;
  virtual void showCounts(const JSON& data) = 0;
  // The largest count of a group stands out.
  void writeCount(Label& label, int count, bool isLargest) const;

  int maxCount = 50;

private:
  Ref<Node> item_obj_;
  Colour countColour_, largestColour_;
  PooledList<ThrowRow> rows_;
};

class DiceLastRound : public LastRoundWindow {
public:
  static void describe(ClassTable<DiceLastRound>& table);

protected:
  void show(const std::optional<DiceThrow>& dice, double totalBet, double totalWin);

private:
  Ref<ThrowRow> dice_;
  Ref<Label> bet_lab_, win_lab_;
};
