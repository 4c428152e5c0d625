#include "slot/slot.h"

#include "slot/bar/bar.h"
#include "slot/effects/big_win_share_ui.h"

void registerSlot() {
  registerBar();
  registerComponent<bigWinShareUI>("bigWinShareUI");
}
