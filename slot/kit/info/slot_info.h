// The info window of the kit's games. It fills its pages from the pay table in force and from the game's settings, with
// a copy of a template for each symbol that pays ("pay_card"), for what scatters give ("scatter_row") and for each line
// ("line_chart").
// Games that have them also get one for each symbol that pays in the ring ("ring_card") or on the whole plate
// ("plate_card").
#pragma once

#include "models/slots/slot_catalogue.h"
#include "slot/kit/info/slot_game_info_ui.h"

struct GameSettings;

class SlotInfo : public SlotGameInfoUI {
public:
  static void describe(ClassTable<SlotInfo>& table);

  using PayTable = SlotCatalogue::PayTable;
  void drawPages(const GameSettings& game, const PayTable& pays);

private:
  void drawPaytable(const GameSettings& game, const PayTable& pays);
  void drawScatterRows(const GameSettings& game, const PayTable& pays);
  void drawLines(const GameSettings& game);

  Ref<Node> pay_card_, scatter_row_, line_chart_, ring_card_, plate_card_;
};
