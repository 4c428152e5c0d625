// A table in the list of a card game: its kind, its limits, how many play, and the results of its shoe.
#pragma once

#include "table_games/kit/table_lobby.h"

class BeadPlate;
class Label;

class CardLobbyItem : public TableLobbyItem {
public:
  static void describe(ClassTable<CardLobbyItem>& table);

  void show(const TableInfo& table) override;

private:
  Ref<BeadPlate> beads_;
  Ref<Label> type_lab_, bet_lab_, curPlayer_lab_, bankerCount_lab_, playerCount_lab_, tieCount_lab_;
};
