#include "slot/slot.h"

void registerSlot() {}
