// The small windows of party animal: a table's results as the lobby shows them, the round that was missed, the rules.
#pragma once

#include "shell/ui/pooled_list.h"
#include "table_games/kit/table_windows.h"

class Label;
class paHistoryItemUI;
class partyAnimalSceneManager;

class paUiLobbyTableInfoUI : public WindowBase {
public:
  static void describe(ClassTable<paUiLobbyTableInfoUI>& table);

  void Init(partyAnimalSceneManager& scene, const std::string& tableID);
  // Needs no check for the last table, since `showTable` ignores a number outside the room; the
  // same holds for going back.
  void ClickNextInfo() { showTable(targetIDX_ + 1); }
  void ClickPreInfo() { showTable(targetIDX_ - 1); }
  void clickEnter();

private:
  void showTable(int number);
  // Takes null while the request is under way, then the reply.
  void getTableInfoCallback(const JSON& reply);

  // Set by `Init` before `showTable` asks it for the session.
  Ref<partyAnimalSceneManager> scene_;
  Ref<Label> title_, nonTriple_lab_;
  Ref<Node> loading_obj_, noData_obj_, item_obj_, nextBtn_, prevBtn_;
  // Holds one icon for each record in the reply's list, made after `item_obj_`.
  PooledList<paHistoryItemUI> historiesPool_;
  // The table on display, counted from 0.
  int targetIDX_ = 0;
};

class paUiReconnectWindowUI : public LastRoundWindow {
public:
  static void describe(ClassTable<paUiReconnectWindowUI>& table);

private:
  void fill(const JSON& lastInfo) override;

  Ref<Label> bet_lab_, win_lab_;
  Ref<paHistoryItemUI> hisItem_;
};

// Adds nothing to `WindowBase` but a type of its own to register and look up.
class paUiTableInfoUI : public WindowBase {
public:
  static void describe(ClassTable<paUiTableInfoUI>& table) { table.base<WindowBase>(); }
};
