/*
 * Makes the lobby's components, and the window of the safe box, known to the engine by name.
 * Layouts use these strings, as in <JackpotLabel key="power" room="played"/>, so a string can't
 * change without the layouts that contain it, whereas a class can be renamed freely.
 */
#include "lobby/lobby.h"

#include "lobby/activity_bar.h"
#include "lobby/bank/bank_hub.h"
#include "lobby/bank/fans_buttons.h"
#include "lobby/bank/gift_code.h"
#include "lobby/bank/relief_button.h"
#include "lobby/bank/safe_pane.h"
#include "lobby/bank/safe_window.h"
#include "lobby/games/filter_tabs.h"
#include "lobby/games/game_list.h"
#include "lobby/games/other_games.h"
#include "lobby/games/outside_games.h"
#include "lobby/jackpot_label.h"
#include "lobby/lobby_background.h"
#include "lobby/lobby_pages.h"
#include "lobby/lobby_scene.h"
#include "lobby/offer_button.h"
#include "lobby/top_bar/jackpot_ranking.h"
#include "lobby/top_bar/top_menu.h"
#include "lobby/top_bar/top_ui.h"
#include "shell/door.h"

void registerLobby() {
  registerComponent<JackpotLabel>("JackpotLabel");
  // lobbyBackground() looks for this component on the node global().lobbyBG and throws if it isn't
  // there.
  registerComponent<LobbyBackgroundManager>("LobbyBackgroundManager");

  registerComponent<TopUI>("TopUI");
  registerComponent<TopMenu>("TopMenu");
  registerComponent<MoneyCounter>("MoneyCounter");
  registerComponent<topJpSortingUI>("topJpSortingUI");
  registerComponent<topJpSortingGameBtnItemUI>("topJpSortingGameBtnItemUI");

  registerComponent<Lobby>("Lobby");
  registerComponent<LobbyPageManager>("LobbyPageManager");
  registerComponent<LobbyFishGameUI>("LobbyFishGameUI");
  registerComponent<LobbyPvpGameUI>("LobbyPvpGameUI");
  registerComponent<LobbyPackageUI>("LobbyPackageUI");
  registerComponent<LobbyActivityUI>("LobbyActivityUI");
  registerComponent<LobbyFilterUI>("LobbyFilterUI");
  registerComponent<LobbyFilterItemUI>("LobbyFilterItemUI");
  registerComponent<LobbyGameBtnManager>("LobbyGameBtnManager");
  registerComponent<LobbyGameBtnUI>("LobbyGameBtnUI");
  // LobbyOtherGameBtnUI passes its clicks to a LobbyOtherGameUI, so the button is of use only
  // where such a manager exists too.
  registerComponent<LobbyOtherGameUI>("LobbyOtherGameUI");
  registerComponent<LobbyOtherGameBtnUI>("LobbyOtherGameBtnUI");
  registerComponent<OtherGameName>("OtherGameName");
  // This button needs no manager: it asks and enters through the functions of its own source.
  registerComponent<OutsideGameBtn>("OutsideGameBtn");

  registerComponent<LobbyBankUI>("LobbyBankUI");
  registerComponent<LobbyCodePrizeUI>("LobbyCodePrizeUI");
  registerComponent<LobbyFansUI>("LobbyFansUI");
  registerComponent<LobbyReviveUI>("LobbyReviveUI");
  registerComponent<LobbySafeUI>("LobbySafeUI");
  registerComponent<SafePane>("SafePane");
  // The window goes by "safeUI", but its layout is called "safe"; the two strings are not
  // interchangeable.
  registerWindow({.name = "safeUI", .layout = "safe"});
}
