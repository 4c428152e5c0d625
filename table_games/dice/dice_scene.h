// The scene of a dice game: it ties session, table and windows together, and takes up entries and syncs.
#pragma once

#include "table_games/dice/dice_session.h"
#include "table_games/kit/table_scene.h"

class DiceTable;
class TableWindows;
class WindowBase;

class DiceScene : public TableScene {
public:
  static void describe(ClassTable<DiceScene>& table);

protected:
  DiceSession& session() const { return static_cast<DiceSession&>(*manager); }

  void install() override;
  void tableEntered(TableSession::Entry entry, const JSON& reply) override;
  void tableLeft() override;
  void synced(int code, const JSON& reply) override;
  void vipChanged(bool mayBetNow) override;
  int returnUiOpenCount() const override;

  // Asked once for each sync: whether its "lastInfo" counts.
  virtual bool takesLastInfo() { return true; }

  Ref<DiceTable> tableManager;
  Ref<TableWindows> uiManager;

private:
  void onClickHistory();
  // With the round record of the same reply.
  void setLastInfo(const JSON& reply, const JSON& record);

  Ref<WindowBase> tableInfoUI_;
};
