// Party animal: a wheel of four animals in three colours. Whoever bets on the one under the arrow wins.
#pragma once

void registerPartyAnimal();
