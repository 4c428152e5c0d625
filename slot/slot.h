// The door of what all slot games share: machine lobby, control bar, double-up, jackpots and their kit.
#pragma once

void registerSlot();
