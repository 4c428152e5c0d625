// The door of the lobby, the top bar and the safe box.
#pragma once

void registerLobby();
