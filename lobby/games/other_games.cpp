/*
 * Leads the player into a game with a server of its own and fetches the wallet back when that
 * fails. The path runs from clickEnterGame over the download question to enter, and from there
 * through SceneLoader to askForEntry, whose reply tells the loader whether to go on. isEntering_
 * is held all that time, so a path that ends in the lobby has to clear it, or no further game
 * could be entered. The two small components at the end show the card and the name of one fixed
 * game.
 */
#include "lobby/games/other_games.h"

#include "engine/text/label.h"
#include "lobby/games/game_card.h"
#include "lobby/games/outside_games.h"
#include "lobby/games/refusals.h"
#include "lobby/top_bar/top_ui.h"
#include "models/player/user.h"
#include "models/tables/plugin_game.h"
#include "shell/root/global.h"
#include "shell/root/navigation.h"
#include "shell/scenes/scene_loader.h"
#include "shell/windows/window_manager.h"

namespace {

constexpr int playedAsSlotGame = 1, notEntered = 2;  // types of the catalogue

const PluginGame::InfoData* openGame(const std::string& gameID) {
  const auto* game = pluginGame().getGameData(gameID);
  return game && !game->scene.empty() && game->state == gameOpen ? game : nullptr;
}

// next runs only after the money is back and the top bar has been refreshed.
void bringMoneyHome(const std::string& gameID, const std::function<void()>& next) {
  pluginGame().bringHome(topUI(), gameID, [next] {
    topUI().refreshMoney();
    next();
  });
}

// Asks the server to let the player in. That moves his wallet, so it comes last, when the game's content is there.
void askForEntry(From from, const std::string& gameID, const SceneLoader::Reply& reply) {
  pluginGame().entryTheme(pluginGame(), gameID, [=](int error) {
    // A positive code is a refusal, and the wallet has not moved. Code 0 goes on if the game is
    // still open. A negative code, or 0 for a game that has since closed, may come after the
    // wallet has moved, so the money is fetched before the loader gets its reply.
    if (error > 0) {
      reply(true, "", nullptr);
      return gameCloseMsg(error);
    }
    const auto* game = error == 0 ? openGame(gameID) : nullptr;
    // The answer may be all that got lost. No other game is entered before the money is back.
    if (!game) {
      return bringMoneyHome(gameID, [reply] {
        reply(true, "", nullptr);
        WindowManager::Alert(global().system_lan_json["tryAgain_msg"]);
      });
    }
    const JSON enterData{{"gid", user().gid},
                         {"gameID", gameID},
                         {"host", game->connectorHost},
                         {"port", game->connectorPort},
                         {"token", game->connectorToken},
                         {"walletWrites", user().walletWrites},
                         {"enterData", JSON{{"from", static_cast<int>(from)}, {"window", ""}}}};
    global().haveEnterGame = true;
    global().navigation.nowGameID = gameID;
    reply(false, game->scene, enterData);
  });
}

}  // namespace

void LobbyOtherGameUI::describe(ClassTable<LobbyOtherGameUI>& table) {
  table.operation("askToEnter", &LobbyOtherGameUI::askToEnter);
}

void LobbyOtherGameUI::askToEnter(const std::string& gameID) {
  const auto* game = pluginGame().getGameData(gameID);
  if (!game) return gameCloseMsg(gameComing);
  askToPlay(*this, game->name, [this, gameID] { clickEnterGame(From::FrontPage, gameID); });
}

void LobbyOtherGameUI::clickEnterGame(From from, const std::string& gameID) {
  if (isEntering_) return;
  const auto* game = openGame(gameID);
  if (!game) return gameCloseMsg(gameComing);
  isEntering_ = true;
  global().navigation.checkSlotGameHaveDownload(game->scene, game->name, [self = Ref(this), from, gameID](bool agreed) {
    // The component may be gone when the question is answered; then nothing more happens. A player
    // who declines ends in giveUp, which frees the lobby for another game.
    if (self) agreed ? self->enter(from, gameID) : self->giveUp();
  });
}

// The catalogue may change while a question or a request is open, so the game is looked up anew after each.
void LobbyOtherGameUI::enter(From from, const std::string& gameID) {
  const auto* game = openGame(gameID);
  if (!game) gameCloseMsg(gameComing);
  // A game that is gone or closed has had its message by now; one of type notEntered ends without
  // any.
  if (!game || game->type == notEntered) return giveUp();
  if (game->type == playedAsSlotGame) {
    // No later step on this path comes back to clear the flag, so it is released before the
    // hand-over. The row guards the way into a slot game with a flag of its own.
    isEntering_ = false;
    return enterAsSlotGame(gameID);
  }
  const auto ask = [from, gameID](const SceneLoader::Reply& reply) { askForEntry(from, gameID, reply); };
  SceneLoader::Load(game->scene, ask, [gameID, self = Ref(this)](bool enters) {
    // If local_game_id still names this game, its entry went through and the wallet has to come
    // home. That does not depend on this component; only giveUp needs it alive.
    if (!enters && pluginGame().local_game_id == gameID) bringMoneyHome(gameID, [] {});  // there was no scene for it
    if (!enters && self) self->giveUp();
  });
  global().navigation.resetCheckGameHaveDownload();
}

void LobbyOtherGameUI::giveUp() {
  global().navigation.resetCheckGameHaveDownload();
  isEntering_ = false;
}

void LobbyOtherGameBtnUI::describe(ClassTable<LobbyOtherGameBtnUI>& table) {
  table.field("gameID", &LobbyOtherGameBtnUI::gameID_).field("manager", &LobbyOtherGameBtnUI::manager_);
}

void LobbyOtherGameBtnUI::shown() {
  const auto card = GameCard::of(gameID_);
  // A descendant with the card must exist, as the result is dereferenced untested. The card is
  // made anew at each showing, and a game without one hides it.
  auto& look = *node().getInDescendants<LobbyGameBtnUI>();
  look.node().setShown(card.has_value());
  if (card) look.InitBtn(*card, [this](const GameCard&) { clickEnterGame(); });
}

void OtherGameName::describe(ClassTable<OtherGameName>& table) { table.field("gameID", &OtherGameName::gameID_); }

void OtherGameName::shown() {
  const auto* game = pluginGame().getGameData(gameID_);
  // An unknown id empties the label, so no earlier text stays.
  node().get<Label>()->setText(game ? game->name : "");
}
