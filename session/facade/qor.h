// The session: everything that the client does with its servers goes through the one QOR that exists at a time.
//
// It sends requests over the game socket, logs in, brings a lost session back, keeps the server's time and
// configuration, and makes the services (player, mail, slots and so on), which all refer to it. What it has to show it
// tells the app shell through hooks; one that is not set does nothing.
//
// Each login on the web begins with a new QOR. `QORDestory` ends the old one: nothing that waits for it goes on.
#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "session/completion.h"
#include "session/facade/room_rules.h"
#include "session/facade/socket_login.h"
#include "session/facade/text_filter.h"
#include "session/socket/reconnect_road.h"
#include "session/socket/server_address.h"

class AuthService;
class BankService;
class ChatService;
class GPartyService;
class Http;
class JackpotService;
class MailService;
class PluginGameService;
class Service;
class ServiceTable;
class SlotService;
class StoreService;
class UserService;
class WebServer;

class QOR : public Tracked {
public:
  // The web client serves the whole run; each facade takes it over.
  QOR(std::function<void(const std::string&)> errorMsg, pomeloBehaviour& socket, Http& client,
      const std::string& language, const std::string& quality);
  ~QOR() override;

  // Makes the services in the order of the table.
  void QORInit(const std::string& platform, const std::string& version, const ServiceTable& services);
  void QORDestory();

  const std::string language, quality;
  std::string platform, version;
  const Ref<pomeloBehaviour> socket;
  const std::unique_ptr<WebServer> webserver;
  const RoomRules rooms{*this};
  const TextFilter texts{*this};

  // ---- the services; their classes stand in services.h
  AuthService* auth = nullptr;
  UserService* user = nullptr;
  MailService* mail = nullptr;
  SlotService* slot = nullptr;
  ChatService* chat = nullptr;
  GPartyService* gparty = nullptr;
  JackpotService* jp = nullptr;
  StoreService* store = nullptr;
  BankService* bank = nullptr;
  PluginGameService* pluginGame = nullptr;
  // Any service by its own class; null if there is none.
  template <class T> T* service() const {
    for (const auto& one : services_) {
      if (auto* found = dynamic_cast<T*>(one.get())) return found;
    }
    return nullptr;
  }

  // ---- requests. `owner` is the object that waits: once it is gone, `next` is not called. `next` may be empty. If it
  // throws, the session takes the error road.
  // An important request outlives a lost connection: its caller hears nothing until the server has answered.
  void Request(const Tracked& owner, const std::string& route, const JSON& data, RequestKind kind, Completion next);
  void Request(const Tracked& owner, const std::string& route, const JSON& data, Completion next) {
    Request(owner, route, data, RequestKind::Important, std::move(next));
  }
  void Notify(const std::string& route, const JSON& data) { socket->Notify(route, data); }
  // Listens to a push until the next login, that of a reconnect too, or until the owner is gone.
  void On(const Tracked& owner, const std::string& eventName, std::function<void(const JSON&)> next) {
    socket->On(owner, eventName, std::move(next));
  }
  // Posts to a route of the web API that has no operation of its own in `webserver`.
  void http(const Tracked& owner, const std::string& route, const JSON& body, Completion next);
  // Tells the server that the player is there, and takes its time.
  void Act(std::function<void(int error)> next = {});

  Hook<void(bool important)> startREQ;
  Hook<void()> endREQ;
  Hook<void(bool)> endReqAll;
  // A request has failed while the device has no network. Its caller hears of it after the next `reConnect2Target`.
  Hook<void()> noNetworkEvent;

  // ---- login to the game server
  // What the services do at the end of a login. The handlers run one after another, and each calls `done` once.
  using LoginHandler = std::function<void(const std::string& gid, std::function<void()> done)>;
  std::vector<LoginHandler> onLogin;

  // `next` gets 0 at the end. A failed step of the first login goes to `errorMsg_callback` instead; on a reconnect it
  // gives 2, and a player whom the server finds in another place -1.
  void AuthLogin(bool isReconnect, const std::string& fbid, Completion next,
                 std::function<void(int done, int all)> SetSlider, const std::string& host, int port,
                 const std::string& token);
  // The web API was asked to let the player into a game. He stands in the lobby for some time yet, or for good, but a
  // reconnect may find him there.
  void mayBeIn(const std::string& gameID) { login_.mayHold({1, gameID}); }
  // Logs in again on the web and here, then sends what waits for it.
  void reConnect2Target() { road.go(); }
  Event<> loggedInAgain;  // the wallet is as the server has it now
  ReconnectRoad road;

  bool isLogin = false;    // from the connection on
  bool loginOnce = false;  // a login was completed
  ServerAddress connector;  // used in place of the game server that the web login names; normally none

  // ---- the app shell
  Hook<void(const std::string&)> errorMsg_callback;
  Hook<void()> error_callback;  // the same without a text
  Hook<void()> doubleLogin_callback, disconnect_callback, assetError_event;
  Hook<void(const std::string& message, const std::string& tip)> pushMsg_action;
  Hook<void()> startHeartbeat;
  Event<> onThirdPartyStart, onThirdPartyFinish;  // around a game of an outside provider

  // The window that asks for patience while the session is brought back: the hook opens it and gives what closes it.
  Hook<std::function<void()>(const std::string& text)> openWaitWindow;
  std::string waitNetWork_msg;
  void reconnectWindow();
  void pushReconnectWindow();

  // ---- the server's time, in seconds since 1970
  int timestamp() const { return localTime() + serverJetLag_; }
  void setTimestamp(int serverTime) {
    constexpr int latest = 2'100'000'000;  // whatever a server says, sums of times stay in range
    serverJetLag_ = std::clamp(serverTime, 0, latest) - localTime();
  }
  int timeZoneDelta() const { return timeZoneHours_ * 3600; }
  void setTimeZoneHours(int hours) { timeZoneHours_ = hours; }
  // The same moment as the player's clock shows it; for `formatTime`.
  std::int64_t locationDateTime(std::int64_t timestamp) const { return timestamp + timeZoneDelta(); }
  int locationTimestamp() const { return timestamp() + timeZoneDelta(); }

  // ---- configuration that the servers give
  JSON sysConfig_json = nullptr;   // "roomRule", "roomInfo", "slotGame" and more
  JSON gameInfo_json = nullptr;
  JSON loginJP_json = nullptr;     // the jackpots at the login
  JSON i18n_json = nullptr, gameIntroduce_json = nullptr;
  // Set by the app shell from its tables.
  JSON newbie_json = nullptr, dirty_json = nullptr, lobbyConfig_json = nullptr;

  // Without an answer the old configuration stays.
  void reUpdateSystemConfig(std::function<void()> next);
  void GetInfo(std::function<void(int error)> next);

  Event<const JSON&> updateGameStateAction, updateConfigAction;
  void updateGameState(const JSON& data);
  void updateConfig(const JSON& data) { updateConfigAction(data); }

  // Asked for by services and answered by the app shell, which sets the hooks; without one there is no document.
  using TakeDocument = std::function<void(const JSON&)>;
  using TakePriority = std::function<void(const std::string& channelCode, const JSON&)>;
  using TakeAddresses = std::function<void(const std::vector<std::string>&)>;
  Hook<void(TakeDocument)> updateI18nText_callback, updateGameInfoData_callback;
  Hook<void(TakePriority)> updateLobbyPriority_callback;
  Hook<void(TakeAddresses)> updateWebviewURL_callback;
  void updateI18nData(TakeDocument next);
  void updateGameIntroduceData(TakeDocument next);
  void updateLobbyPriority(TakePriority next);
  void updateWebviewURL(TakeAddresses next);
  // Downloads a file of the activity list; gives its bytes, nothing when there are none.
  Hook<void(const std::string& path, std::function<void(const std::string& bytes)>)> getActivityData_callback;

private:
  void setUpRoad();
  int localTime() const;

  std::vector<std::unique_ptr<Service>> services_;
  SocketLogin login_{*this};
  std::function<void()> loadingAct_;
  int serverJetLag_ = 0;
  int timeZoneHours_ = 0;
};
