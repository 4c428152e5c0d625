// The client of one game server: connects, shakes hands, stays alive, and carries requests, notifications and pushes.
//
// It works in the background from the moment it is made, but everything it has to tell comes from `poll`, on the thread
// that calls it, in the order in which it arrived. Requests made before the server has answered the handshake are sent
// as soon as it has. When the connection is lost, open requests are dropped without an answer: `lost` tells of it once.
//
// Time comes from the clock: five seconds for the server to answer the handshake; then one heartbeat each interval that
// the server named, and the connection counts as lost when nothing was heard for two of them.
#pragma once

#include <functional>
#include <string>
#include <unordered_map>

#include "engine/base/event.h"
#include "session/socket/connection.h"

class Clock;

class PomeloClient {
public:
  static constexpr double connectTimeout = 5;

  PomeloClient(const Clock& clock, const ServerAddress& server, const TlsSettings& tls);

  Hook<void(const JSON& handshake)> ready;
  Hook<void(const std::string& reason)> lost;
  Hook<void(const std::string& route, const JSON& body)> pushed;

  // Gets the response's body; no document if the request can't be sent or the response can't be read.
  using Answer = std::function<void(const JSON& body)>;
  void request(const std::string& route, std::string body, Answer answer);
  void notify(const std::string& route, std::string body);

  // Whether requests can be made: the connection stands or is on its way.
  bool isOpen() const { return connection_ != nullptr; }
  // Ends the connection, after what was sent. Nothing is told any more.
  void close();

  // Any call made from here may close the client, but not destroy it.
  void poll();
  // Sleeps until there is something to poll for, or that long. For programs that have no frames.
  void wait(double seconds) const {
    if (connection_) connection_->wait(seconds);
  }

private:
  void tell(const Connection::Event& event);
  void welcome(const JSON& handshake);
  void watchTime();
  void lose(const std::string& reason);

  const Clock& clock_;
  std::unique_ptr<Connection> connection_;
  std::uint32_t lastId_ = 0;
  std::unordered_map<std::uint32_t, Answer> answers_;

  bool ready_ = false;
  double since_;         // when the server was last heard, or when connecting began
  double interval_ = 0;  // between heartbeats; 0: none
  double nextHeartbeat_ = 0;
};
