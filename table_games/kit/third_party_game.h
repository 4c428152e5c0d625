// The session with a game's own server: the base of the session class of every live table and of fishing.
//
//   session.gameID = "8001";   session.Init(host, port, token);   session.startConnectGame();
//
// It has a socket of its own, beside the lobby's, and the server's clock. Connecting and reconnecting are one road:
// connect, authenticate, read the session; ten tries, 2 s apart. An important request outlives a lost connection, and
// its caller hears nothing until the server has answered. The socket closes with the main session and with the scene;
// from then on nothing is sent and nobody is answered.
//
// It shows nothing. What it has to tell goes out through hooks; `thirdPartyGameSceneManager::adopt` sets most of them.
#pragma once

#include <optional>
#include <string>

#include "engine/layouts/component_class.h"
#include "session/socket/reconnect_road.h"
#include "table_games/kit/server_clock.h"

class thirdPartyGame : public Component {
public:
  template <class Game> static void describe(ClassTable<Game>&) {}  // a layout has nothing to set

  static constexpr int reconnectMax = 10;     // tries in a row
  static constexpr double reconnectPause = 2;  // seconds between them

  std::string gameID;  // sent with the authentication

  // ---- its life
  void Init(const std::string& host, int port, const std::string& token);
  void startConnectGame();
  // Brings the session back, unless that is under way. Also the answer to `onNoNetwork`.
  void reconnect();
  // Ends the session at the server, which gives up the seat and moves the money back. No reconnect begins then,
  // unless one was under way.
  void startDisconnectGame();
  bool isConnected() const;
  bool isClosed() const { return !isOpen_; }

  // ---- talking
  void Request(const std::string& route, const JSON& data, Completion next) {
    Request(route, data, RequestKind::Important, std::move(next));
  }
  // A side one never brings up the box that asks for patience.
  void Request(const std::string& route, const JSON& data, RequestKind kind, Completion next,
               pomeloBehaviour::Lapse hasLapsed = {});
  // An important request that never brings up the box that asks for patience.
  void RequestUnseen(const std::string& route, const JSON& data, Completion next);
  void Notify(const std::string& route, const JSON& data);
  // Listens to a push until the next connection; see `listenEvent`.
  void On(const std::string& push, std::function<void(const JSON&)> handler);
  // Tells the server that the player is there, and takes its time.
  void Ack();

  // ---- the server's time
  ServerClock clock;
  std::int64_t timestamp() const { return clock.seconds(); }

  // ---- what it tells
  Hook<void(const JSON& session)> onConnectorSuccess;    // the first connection stands
  Hook<void(const JSON& session)> onReconnectorSuccess;  // after that, and whenever a later one stands
  Hook<void()> onReconnectStart;                         // a try begins
  Hook<void()> onReconnectFinish;                        // it has a session; what waits is sent again
  Hook<void()> onRecconectBack;                          // all of that is answered, whatever the codes
  Hook<void()> onDisconnectorSuccess;
  Hook<void(const std::string& reason)> onShowErrorMsg;  // the session can't go on
  Hook<void()> onNoNetwork;                              // it waits for `reconnect`
  Hook<void()> setNormalRequestStart, setImportantRequestStart, setRequestEnd, setRequestAllEnd;

  void destroyed() override { close(); }

protected:
  // Subscribes the game's pushes. Called for each connection, since a new one has no listeners.
  virtual void listenEvent() = 0;

private:
  using Try = ReconnectRoad::Try;

  void login(const Try& attempt);
  void connectSocket(const Try& attempt);
  void socketAuth(const Try& attempt);
  void getSession(const Try& attempt);
  void loginStep(const Try& attempt, const char* route, const JSON& data, const char* failure,
                 std::function<void(const JSON&)> next);
  void refuse(const Try& attempt, const std::string& reason);
  void roadEnded(ReconnectRoad::End how);
  Completion awaited(bool important, Completion next);
  void close();

  Ref<pomeloBehaviour> socket_;
  std::optional<ReconnectRoad> road_;
  std::string connectorHost_, connectorToken_;
  int connectorPort_ = 0;
  std::optional<Try> withoutNetwork_;  // the try that waits for `reconnect`
  std::string refusal_;                // why the server has turned the login down
  int openRequests_ = 0;               // those that the waiting box counts
  bool isOpen_ = false;                // from `Init` until it is closed
  bool hadSession_ = false, isReconnecting_ = false, isEnding_ = false;
};
