#pragma once

// The components of the jackpot overlay.
void registerJackpots();
