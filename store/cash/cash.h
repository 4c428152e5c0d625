// The components and the window by which gold leaves the wallet.
#pragma once

void registerCashingOut();
