#include "account/startup/after_login.h"

#include "account/login_memory.h"
#include "models/player/user.h"
#include "models/tables/plugin_game.h"
#include "session/facade/qor.h"
#include "session/json/text_of.h"
#include "session/web/web_server.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/common/common_manager.h"
#include "shell/common/store_window.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/root/navigation.h"
#include "shell/scenes/scene_loader.h"
#include "shell/windows/window_manager.h"

#include <charconv>
#include <sstream>

namespace {

// Where the game server holds the player: "1000_2_17" names a game, a room and a machine.
struct Place {
  int locate = 0;  // 0: the lobby; 1: a game; 2: at one of its machines, which plays by itself
  std::string gameID;
  std::optional<int> room, machine;
};

std::optional<int> wholeNumber(std::string_view text) {
  int number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (text.empty() || error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return number;
}

Place readPlace(const JSON& location) {
  std::vector<std::string> parts;
  std::stringstream id(location["id"].str());
  for (std::string part; std::getline(id, part, '_');) parts.push_back(part);
  const auto number = [&](std::size_t part) { return part < parts.size() ? wholeNumber(parts[part]) : std::nullopt; };
  return {location["locate"].i(), parts.empty() ? "" : parts[0], number(1), number(2)};
}

// Fills what stands around all scenes with the player's data.
void LoginSuccessInitEvent(const std::function<void()>& next) {
  global().InstanceTop();
  global().InstallTop();
  global().config.getStoreList([next] {
    auto* store = global().common ? common().window<StoreWindow>("store") : nullptr;
    if (!store) return next();
    store->checkBuyCount([store, next] {
      store->checkStoreState();
      next();
    });
  });
}

SceneLoader::Preload withData(const std::string& scene, const JSON& enterData) {
  return [=](const SceneLoader::Reply& reply) {
    LoginSuccessInitEvent([=] { reply(false, scene, enterData); });
  };
}

void goToLobby() {
  global().haveEnterGame = false;
  SceneLoader::Load(SceneConfig::LOBBY, withData(SceneConfig::LOBBY, {{"isLogin", true}, {"from", 0}}));
}

constexpr int firstTableGame = 2000;

// From a game that holds the player, but can't be entered. What a table game has of his money comes home.
void goToLobbyFrom(const Place& place) {
  const auto showMoney = [] {
    if (auto* top = topBar()) top->refreshMoney();
  };
  if (wholeNumber(place.gameID).value_or(0) >= firstTableGame) {
    pluginGame().bringHome(pluginGame(), place.gameID, showMoney);
  }
  goToLobby();
}

// The same after a message: the game is not open to him, or the server has not answered.
void refuse(const Place& place, const char* message = "noFunction_msg") {
  WindowManager::Alert(*global().QOR, global().system_lan_json[message], [place] { goToLobbyFrom(place); });
}

void askForDownload(const GameInfo& game, const std::function<void()>& next) {
  const float size = global().navigation.checkHaveDownloadedBundle(game.scene);
  if (size <= 0) return next();
  const TextTable& texts = global().system_lan_json;
  const std::string notice = formatText(texts["download_msg"], game.name, size);
  WindowManager::Alert(*global().QOR, notice, texts["download_tip"], next);
}

void loadGame(const std::string& scene, const Place& place, const JSON& enterData) {
  SceneLoader::Load(scene, withData(scene, enterData), [place](bool enters) {
    if (!enters) goToLobbyFrom(place);
  });
}

void go2TargetGameID(const std::string& scene, const Place& place) {
  const JSON enterData{{"isLogin", true},
                       {"isAuto", place.locate == 2},
                       {"gameID", place.gameID},
                       {"macNO", place.locate == 1 ? -1 : *place.machine},
                       {"macStatus", nullptr},
                       {"over300", nullptr}};
  loadGame(scene, place, enterData);
}

void go2TargetPluginGame(const std::string& gid, const Place& place, const std::string& scene) {
  global().QOR->webserver->getGameConnector(*global().QOR, place.gameID, gid, [=](int error, const JSON& reply) {
    if (error != 0) return refuse(place, error < 0 ? "tryAgain_msg" : "noFunction_msg");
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
  if (place.room) session.user->room = *place.room;
  const auto id = wholeNumber(place.gameID);
  const bool isSlot = id && *id < firstTableGame;
  const GameInfo* game =
      isSlot ? session.slot->getGameData(place.gameID) : session.pluginGame->getGameData(place.gameID);
  const bool namesMachine = !isSlot || place.locate == 1 || place.machine;
  if (!game || game->scene.empty() || !namesMachine) return refuse(place);

  global().haveEnterGame = true;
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
  if (login.type == UserService::LOGINTYPE::playNow) {
    profile.superAccount = textOf(login.reply["account"]);
    profile.superPW = textOf(login.reply["password"]);
  } else {
    profile.account = login.account;
    profile.fbid = login.fbid;
  }
  global().updateIdleTime();
}

}  // namespace

void goWherePlayerIs(const WebLogin& login) {
  LoginMemory::logIn();
  fillPlayer(login);
  const Place place = readPlace(global().QOR->user->loginLocation);
  if (place.locate == 0) goToLobby();
  else goToGame(place);
}
