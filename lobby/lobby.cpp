#include "lobby/lobby.h"

#include "lobby/lobby_ui.h"
#include "lobby/top_ui.h"

void registerLobby() {
  registerComponent<LobbyUI>("LobbyUI");
  registerComponent<TopUI>("TopUI");
}
