/*
 * Ties each component class to a name for the layouts; four keep their class name, and
 * UITavroEnableRestartTween alone goes by another, `JpTweenReset`.
 */
#include "slot/jackpots/jackpots.h"

#include "shell/ui/small_components.h"
#include "slot/jackpots/jp_black.h"
#include "slot/jackpots/jp_end_board.h"
#include "slot/jackpots/jp_game_manager.h"
#include "slot/jackpots/jp_game_pick.h"

void registerJackpots() {
  registerComponent<JpBlack>("JpBlack");
  registerComponent<JpEndBoard>("JpEndBoard");
  registerComponent<JpGameManager>("JpGameManager");
  registerComponent<JpGamePick>("JpGamePick");
  registerComponent<UITavroEnableRestartTween>("JpTweenReset");
}
