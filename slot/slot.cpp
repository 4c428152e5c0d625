/*
 * Registers the components that the slot games share: four calls cover bar, gamble, jackpots and
 * kit, and the classes of the machine lobby and the big win window are added here by name.
 */
#include "slot/slot.h"

#include "slot/bar/bar.h"
#include "slot/effects/big_win_share_ui.h"
#include "slot/gamble/gamble.h"
#include "slot/jackpots/jackpots.h"
#include "slot/kit/kit.h"
#include "slot/machine_lobby/mac_info_ui.h"
#include "slot/machine_lobby/mac_lobby_ui.h"
#include "slot/machine_lobby/mac_ui.h"

void registerSlot() {
  registerBar();
  registerGamble();
  registerJackpots();
  registerSlotKit();
  registerComponent<MacInfoUI>("MacInfoUI");
  registerComponent<MacLobbyUI>("MacLobbyUI");
  registerComponent<MacManager>("MacManager");
  registerComponent<MacUI>("MacUI");
  registerComponent<bigWinShareUI>("bigWinShareUI");
}
