// One session with a game server: requests with answers, notifications and pushes.
//
// The lobby's session hangs on the persistent root, and each table game has one of its own in its scene. Everything it
// has to tell comes once a frame, on the main thread. Each request carries a number, "RID", which is unique in the
// process, so that a server can tell a request that was sent again ("RETRY") from a new one.
//
// A request that gets no usable answer ends with -1. If its kind wants it sent again and there is a `reqRetry`, that
// gets it instead and can do so later; the caller then hears the last answer only.
#pragma once

#include <limits>
#include <map>
#include <memory>
#include <string>
#include <unordered_map>

#include "engine/base/event.h"
#include "engine/nodes/component.h"
#include "session/completion.h"
#include "session/socket/request_kind.h"
#include "session/socket/tls.h"

class PomeloClient;

class pomeloBehaviour : public Component {
public:
  enum class STATE { NONE, CONNECT, DISCONNECT };
  STATE mState = STATE::NONE;

  TlsSettings tls;

  // Sends a request; `answered` is called when the server has answered it, just before the caller hears of it.
  using Sending = std::function<void(std::function<void()> answered)>;
  Hook<void(const std::string& route, const Sending& resend)> reqRetry;
  // The client was closed on purpose: whatever waits for this session is to be forgotten.
  Event<> closed;
  // A caller has thrown on the answer to its request, so whatever it meant to go on with will never come. That is
  // logged with the route, like an exception in a listener to a push.
  Event<> answerFailed;

  // Begins a new session in place of the present one, whose open requests fail. `next` hears true once the server has
  // answered the handshake, and false when the connection fails or is lost, however late.
  void ConnectServer(const std::string& host, int port, std::function<void(bool)> next);
  // Ends the session. Open requests are forgotten without an answer.
  void CloseClient();
  // Hangs up. Open requests fail as if the line had been lost.
  void dropLine();

  // Whether a request makes no sense any more. It is asked each time before the request goes out, also again, and ends
  // the request with a code of its own. The server may have it from an earlier time.
  using Lapse = std::function<bool()>;
  static constexpr int lapsed = std::numeric_limits<int>::min() + 1;
  // The document gets the member "RID". Number 0 stands for a new one. No document is sent as an empty one.
  void Request(int id, const std::string& route, JSON data, RequestKind kind, Completion next, Lapse hasLapsed = {});
  // Ends the open requests whose routes begin so, with a code that no server sends: their callers are to hear nothing
  // more.
  static constexpr int forgotten = std::numeric_limits<int>::min();
  void forget(const std::string& routes);
  // False, with nothing sent, while there is no connection.
  bool Notify(const std::string& route, const JSON& data);
  // Listeners are called in the order in which they came. They belong to the present session: a new one has none.
  // One leaves when its owner is gone.
  void On(const Tracked& owner, const std::string& eventName, std::function<void(const JSON&)> next);

  void created() override;
  void destroyed() override { CloseClient(); }

private:
  struct Req {
    std::string route;
    std::string body;  // kept for sending it again
    RequestKind kind;
    double since;  // game time
    Completion next;
    Lapse hasLapsed;
  };

  void poll();
  Completion guardedAnswer(const std::string& route, Completion next);
  void forgetListeners();
  void push(const std::string& route, const JSON& body);
  void answer(int id, JSON reply);
  void watchSilence();
  void end(int id, int code);
  void giveUp(int id);
  void fail(int id);
  void failOpenRequests();
  void lose(const std::string& reason, const std::function<void(bool)>& next);
  Sending resending(int id, Req request);

  std::shared_ptr<PomeloClient> client_;
  std::map<int, Req> reqlist_;
  std::unordered_map<std::string, Event<const JSON&>> listeners_;
};
