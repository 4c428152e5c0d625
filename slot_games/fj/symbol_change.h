// Shows FJ's symbol change over the plate: the board turns and throws its firecrackers at the marked cells, they burst,
// and under their smoke the new symbol slides out over each reel that changes. Each cell has a copy of "change_cell".
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/round/plate.h"
#include "slot_games/fj/change_plan.h"

class Sprite;

// The board with a symbol on it: "board_07". An empty one for a symbol that it can't show.
std::string boardPicture(const GameSettings& game, int symbol);

class FJ_SymbolChange : public Component {
public:
  static void describe(ClassTable<FJ_SymbolChange>& table);

  void Install(SlotScene& scene);

  // The cues of the clips "change" and "extension", in order.
  void StarBoardTurn(ChangePlan plan);
  void turnOver();
  void throwBombs();
  void burst();
  void OpenSmoke();
  void StartExtension();
  void ChangeRowItem();
  void ExtensionClear();

  void reset();

private:
  Node& part(int cell, const char* name) const { return *cells_[cell]->find(name); }
  // Shows that part of a cell, and lets it move there from another.
  void send(int from, int cell, const char* name, double seconds) const;
  std::vector<int> changingCells() const;

  Ref<Node> change_cell_;
  Ref<Sprite> board_;
  std::vector<Ref<Node>> joins_;  // smoke between each two reels

  SlotScene* scene_ = nullptr;
  CellGrid grid_;
  std::vector<Ref<Node>> cells_;
  ChangePlan plan_;
};
