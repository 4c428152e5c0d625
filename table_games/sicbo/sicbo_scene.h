// Sic bo's scene. It fetches the fixed-bet lists before the game is entered, and shows a table's last results before
// the player sits down.
#pragma once

#include "table_games/dice/dice_scene.h"
#include "table_games/sicbo/sicbo_session.h"

class SicboScene : public DiceScene {
public:
  static void describe(ClassTable<SicboScene>& table) { table.base<DiceScene>(); }

private:
  Sicbo& sicbo() const { return static_cast<Sicbo&>(session()); }

  void install() override;
  bool isReadyForEntry() const override { return openFiles_ == 0; }
  void tableTapped(const std::string& tableID) override;
  void tableEntered(TableSession::Entry entry, const JSON& reply) override;

  void loadFixedBets();
  void fetch(const std::string& path, std::function<void(const JSON&)> take);
  void takeFixedBets(std::size_t slot, const JSON& list);

  int openFiles_ = 0;
};
