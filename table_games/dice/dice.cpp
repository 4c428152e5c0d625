/*
 * Registers six component classes, each under its own class name, in a single call; a new shared
 * component needs its line here as well.
 */
#include "table_games/dice/dice.h"

#include "table_games/dice/chip_payout.h"
#include "table_games/dice/dice_controls.h"
#include "table_games/dice/dice_shaker.h"
#include "table_games/dice/dice_windows.h"
#include "table_games/dice/pay_board.h"

void registerDice() {
  registerComponent<BetArea>("BetArea");
  registerComponent<PayBoard>("PayBoard");
  registerComponent<ChipPile>("ChipPile");
  registerComponent<DiceControls>("DiceControls");
  registerComponent<DiceShaker>("DiceShaker");
  registerComponent<ThrowRow>("ThrowRow");
}
