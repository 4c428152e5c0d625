// Klaklouk's scene. A sync brings the last round only to a player who has been away from the app.
#pragma once

#include "table_games/dice/dice_scene.h"

class KlaKloukScene : public DiceScene {
public:
  static void describe(ClassTable<KlaKloukScene>& table) { table.base<DiceScene>(); }

  KlaKloukScene() { ways.tableIsRoomType = false; }
  void focusChanged(bool hasFocus) override;

private:
  void install() override;
  void tableEntered(TableSession::Entry entry, const JSON& reply) override;
  bool takesLastInfo() override { return std::exchange(wasAway_, false); }

  JSON gameParameterJson_ = nullptr;  // the thresholds of each table's chips; nothing waits for them
  bool wasAway_ = false;
};
