#include "slot/slot.h"

#include "slot/bar/bar.h"
#include "slot/effects/big_win_share_ui.h"
#include "slot/kit/kit.h"

void registerSlot() {
  registerBar();
  registerSlotKit();
  registerComponent<bigWinShareUI>("bigWinShareUI");
}
