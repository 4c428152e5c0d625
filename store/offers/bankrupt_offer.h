// For a game whose player has run out of money.
#pragma once

// Opens the offer that is made for that, and says whether the player now sees offers. If not, the game tells him.
bool openBankrupt();
