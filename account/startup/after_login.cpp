/*
 * Brings a player who has just logged in to the place where the server holds him.
 * goWherePlayerIs() fills in the player and reads the place; goToGame() checks that it can be
 * entered, and the scene then loads with a preload that readies the shared windows before it
 * replies. A refusal on the way leads to goToLobbyFrom(), which brings the money home before the
 * lobby is entered. The steps are chained by callbacks that hold their own copy of the place, and
 * a step that dropped its `next` would leave the player waiting.
 */
#include "account/startup/after_login.h"

#include "account/login_memory.h"
#include "models/player/user.h"
#include "models/slots/way_home.h"
#include "models/tables/plugin_game.h"
#include "session/facade/location.h"
#include "session/facade/qor.h"
#include "session/web/web_server.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/common/common_manager.h"
#include "shell/common/store_window.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/root/navigation.h"
#include "shell/root/request_wait.h"
#include "shell/root/way_back.h"
#include "shell/scenes/scene_loader.h"
#include "shell/windows/window_manager.h"

#include <charconv>

namespace {

// Where the game server holds the player: "1000_2_17" names a game, a room and a machine.
struct Place {
  int locate = 0;  // 0: the lobby; 1: a game; 2: at one of its machines, which plays by itself
  std::string gameID;
  // Empty is not the same as 0: it means that no whole number was given.
  std::optional<int> room, machine;
};

std::optional<int> wholeNumber(std::string_view text) {
  int number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // from_chars stops at the first sign that is no digit, so the end is checked as well: "17" gives
  // 17, while "17a", an empty text and a number too large for an int give nothing.
  if (text.empty() || error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return number;
}

Place readPlace(const JSON& location) {
  const Location told = Location::read(location);
  // "1000_2_17" becomes the game "1000", room 2 and machine 17. The game stays a text, as the
  // lookups take it.
  return {told.locate, told.part(0), wholeNumber(told.part(1)), wholeNumber(told.part(2))};
}

// Fills what stands around all scenes with the player's data.
void LoginSuccessInitEvent(const std::function<void()>& next) {
  // The top is set up before the store is looked for below.
  global().InstanceTop();
  global().InstallTop();
  global().config.getStoreList([next] {
    auto* store = global().common ? common().window<StoreWindow>("store") : nullptr;
    // A missing store must not hold up the scene, so the chain goes on without it.
    if (!store) return next();
    store->checkBuyCount([store, next] {
      store->checkStoreState();
      next();
    });
  });
}

SceneLoader::Preload withData(const std::string& scene, const JSON& enterData) {
  // The reply is held back until the player's data is in place; the scene gets its enter data with
  // it.
  return [=](const SceneLoader::Reply& reply) {
    LoginSuccessInitEvent([=] { reply(false, scene, enterData); });
  };
}

SceneLoader::Preload toLobby() { return withData(SceneConfig::LOBBY, {{"isLogin", true}, {"from", 0}}); }

void goToLobby() {
  global().haveEnterGame = false;
  SceneLoader::Load(SceneConfig::LOBBY, toLobby());
}

// ---- a game that holds the player, but doesn't let him in

constexpr int firstTableGame = 2000;

void bringMoneyHome(const Place& place, const std::function<void()>& next) {
  const bool isAtMachine = place.locate == 2 && place.room && place.machine;
  // The id decides before the machine does: "2005" goes to the plugin games even with a locate of
  // 2, while "1000_2_17" is brought home from machine 17 in room 2. With a locate of 1 and a lower
  // id there is nothing to fetch. An id that is no number counts as 0.
  if (wholeNumber(place.gameID).value_or(0) >= firstTableGame) pluginGame().bringHome(pluginGame(), place.gameID, next);
  else if (isAtMachine) bringHomeFromMachine(place.gameID, *place.room, *place.machine, next);
  else next();
}

// The lobby waits for the money: what a server does with it later would empty the game that the player enters next.
void goToLobbyFrom(const Place& place) {
  if (SceneLoader::now().loading()) SceneLoader::Dispose();  // the game's scene would never be ready
  global().QOR->road.forget("slotGame.");                    // nor does anybody wait for its answers
  global().QOR->road.reconnectCount = 0;                     // its tries may be used up
  global().haveEnterGame = false;
  // All of this runs as the lobby's preload. The scene is entered by the last call, so the player
  // can't start another game while the money is still on its way.
  SceneLoader::Load(SceneConfig::LOBBY, [place, enter = toLobby()](const SceneLoader::Reply& reply) {
    user().setUserState(UserService::USERSTATE::LOBBY, "");
    bringMoneyHome(place, [=] {
      global().QOR->mayBeIn(place.gameID);
      WayBack::end();
      global().requests.setAllReqDone();  // nobody waits any longer for a server that is silent
      enter(reply);
    });
  });
}

void refuse(const Place& place, const char* message) {
  // The way to the lobby starts when the message has been read.
  WindowManager::Alert(*global().QOR, global().system_lan_json[message], [place] { goToLobbyFrom(place); });
}

// ---- into it

void askForDownload(const GameInfo& game, const std::function<void()>& next) {
  const float size = global().navigation.checkHaveDownloadedBundle(game.scene);
  // With nothing to download there is no notice, and the game loads at once.
  if (size <= 0) return next();
  const TextTable& texts = global().system_lan_json;
  const std::string notice = formatText(texts["download_msg"], game.name, size);
  WindowManager::Alert(*global().QOR, notice, texts["download_tip"], next);
}

void loadGame(const std::string& scene, const Place& place, const JSON& enterData) {
  const auto enter = [place, enter = withData(scene, enterData)](const SceneLoader::Reply& reply) {
    // Until the game's scene stands, room, machine, token or table may be refused, or a server be out of reach.
    WayBack::begin([place] { refuse(place, "noGame_msg"); });
    enter(reply);
  };
  // If the loader reports that the scene isn't entered, the player still has to be brought out of
  // the game, so this takes the same way as a refusal.
  SceneLoader::Load(scene, enter, [place](bool enters) {
    if (!enters) goToLobbyFrom(place);
  });
}

void go2TargetGameID(const std::string& scene, const Place& place) {
  // A player at machine 17 gets isAuto true and macNO 17; one who is only in the game, with a
  // locate of 1, gets false and -1. The machine is read without a check because goToGame() refuses
  // a place that lacks it.
  const JSON enterData{{"isLogin", true},
                       {"isAuto", place.locate == 2},
                       {"gameID", place.gameID},
                       {"macNO", place.locate == 1 ? -1 : *place.machine},
                       {"macStatus", nullptr},
                       {"over300", nullptr}};
  loadGame(scene, place, enterData);
}

void go2TargetPluginGame(const std::string& gid, const Place& place, const std::string& scene) {
  // Host, port and token are part of the enter data, so the connector has to be known before the
  // scene loads.
  global().QOR->webserver->getGameConnector(*global().QOR, place.gameID, gid, [=](int error, const JSON& reply) {
    // Below 0 no server has answered, and trying again may help; a code above 0 is a refusal. Both
    // lead to the lobby.
    if (error != 0) return refuse(place, error < 0 ? "tryAgain_msg" : "noGame_msg");
    const JSON enterData{{"isLogin", true},
                         {"gid", gid},
                         {"gameID", place.gameID},
                         {"host", reply["connectorHost"].str()},
                         {"port", reply["connectorPort"].str()},
                         {"token", reply["token"].str()}};
    loadGame(scene, place, enterData);
  });
}

void goToGame(const Place& place) {
  const QOR& session = *global().QOR;
  // A place without a room leaves the room as it was.
  if (place.room) session.user->room = *place.room;
  const auto id = wholeNumber(place.gameID);
  // 1999 is still a slot game and 2000 is not. An id that is no number is looked up among the
  // plugin games.
  const bool isSlot = id && *id < firstTableGame;
  const GameInfo* game =
      isSlot ? session.slot->getGameData(place.gameID) : session.pluginGame->getGameData(place.gameID);
  // Only a slot game with a locate other than 1 needs a machine. go2TargetGameID() relies on this.
  const bool namesMachine = !isSlot || place.locate == 1 || place.machine;
  if (!game || game->scene.empty() || !namesMachine) return refuse(place, "noFunction_msg");

  // Set only once the place has passed the checks; goToLobbyFrom() takes it back if the game fails
  // later.
  global().haveEnterGame = true;
  // Scene and gid are copied now, because the notice may stay open for long and the pointer to the
  // game need not last.
  askForDownload(*game, [=, scene = game->scene, gid = session.user->gid] {
    if (isSlot) go2TargetGameID(scene, place);
    else go2TargetPluginGame(gid, place, scene);
  });
}

void fillPlayer(const WebLogin& login) {
  const QOR& session = *global().QOR;
  UserService& user = *session.user;
  USERDATA& profile = user.userdata;
  const bool isFacebook = login.type == UserService::LOGINTYPE::FB;
  user.account = isFacebook ? login.fbid : login.account;
  // A guest's account and password come from the server's reply and have fields of their own, so a
  // guest login leaves the remembered account and fbid alone.
  if (login.type == UserService::LOGINTYPE::playNow) {
    profile.superAccount = login.reply["account"].text();
    profile.superPW = login.reply["password"].text();
  } else {
    profile.account = login.account;
    profile.fbid = login.fbid;
  }
  global().updateIdleTime();
}

}  // namespace

void goWherePlayerIs(const WebLogin& login) {
  LoginMemory::logIn();
  // The player is filled in before a way is chosen, since both ways start to load a scene.
  fillPlayer(login);
  const Place place = readPlace(global().QOR->user->loginLocation);
  if (place.locate == 0) goToLobby();
  else goToGame(place);
}
